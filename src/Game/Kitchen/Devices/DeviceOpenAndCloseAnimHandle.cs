using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>A device's doors, which swing shut while it works.</summary>
public sealed class DeviceOpenAndCloseAnimHandle : Component
{
    private const float SwingSeconds = 0.15f;

    public Node[] Doors { get; set; } = [];

    public bool IsShut { get; private set; }

    public void OpenDeviceDoor() => SetDoor(shut: false);

    public void CloseDeviceDoor() => SetDoor(shut: true);

    public void SetDoor(bool shut)
    {
        if (IsShut == shut)
            return;
        IsShut = shut;
        foreach (var door in Doors)
        {
            Tween.StopAll(door);
            door.Opacity = door.Active ? door.Opacity : 0;
            door.Active = true;
            door.FadeTo(shut ? 1 : 0, SwingSeconds).OnComplete(() => door.Active = shut);
        }
    }
}
