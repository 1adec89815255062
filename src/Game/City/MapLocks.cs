using Harborbite.Core.Gating;

namespace Harborbite.City;

/// <summary>Takes and releases the locks that the map's scenes hold while they play.</summary>
internal static class MapLocks
{
    public static void Input(Component owner, bool locked) =>
        TouchEventsManager.SetEventsEnable(TouchEventsType.Map, owner, enable: !locked);

    public static void InputAndCamera(Component owner, bool locked, bool autoReset = true)
    {
        TouchEventsManager.SetEventsEnable(TouchEventsType.Map, owner, enable: !locked, autoReset);
        TouchEventsManager.SetMoveable(TouchEventsType.Map, owner, enable: !locked);
    }
}
