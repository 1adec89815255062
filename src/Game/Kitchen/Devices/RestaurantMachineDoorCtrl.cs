using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Devices;

/// <summary>A machine's door, with an open and a closed picture for each level. Others open and close it.</summary>
public class RestaurantMachineDoorCtrl : DeviceHandle
{
    public Image? DoorSprite { get; set; }
    public Sprite[] OpenSprs { get; set; } = [];
    public Sprite[] CloseSprs { get; set; } = [];

    public bool IsShut { get; private set; }

    protected internal override bool AwaitsFood => true;

    protected override void Start()
    {
        if (!IsShut)
            OpenDeviceDoor();
    }

    public virtual void OpenDeviceDoor() => Swing(shut: false);

    public virtual void CloseDeviceDoor() => Swing(shut: true);

    protected override void ShowRest() => OpenDeviceDoor();

    private void Swing(bool shut)
    {
        IsShut = shut;
        if (DoorSprite is null)
            return;
        DoorSprite.Sprite = (shut ? CloseSprs : OpenSprs).ElementAtOrDefault(itemLevel - 1);
        DoorSprite.Enabled = DoorSprite.Sprite is not null;
        DoorSprite.SetNativeSize();
    }
}
