using Harborbite.Core.Gating;

namespace Harborbite.City;

/// <summary>Takes and releases the locks that the map's scenes hold while they play.</summary>
internal static class MapLocks
{
    public const string Building = "Building";
    public const string Gift = "PropFly";
    public const string Lesson = "Lesson";
    public const string WayAboard = "WayAboard";

    public static void Input(string owner, bool locked) => TouchEventsManager.SetEventsEnable(TouchEventsType.Map, owner, enable: !locked);

    public static void InputAndCamera(string owner, bool locked, bool autoReset = true)
    {
        TouchEventsManager.SetEventsEnable(TouchEventsType.Map, owner, enable: !locked, autoReset);
        TouchEventsManager.SetMoveable(TouchEventsType.Map, owner, enable: !locked);
    }
}
