using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>
/// The glass doors of the cupcake oven. They slide down over the trays, and up again one cook time after the last cake went in.
/// </summary>
public sealed class CupCakeOpenAndCloseAni : RestaurantMachineDoorCtrl
{
    public TmProductDBAnimHandle Doors { get; set; } = null!;

    public void ChangeCloseSkin(bool IsOpen)
    {
        if (IsOpen)
        {
            Interrupt();
        }
        else if (WorkTime > 0)
        {
            CloseDeviceDoor();
            Timer.Start(WorkTime);
        }
    }

    public override void OpenDeviceDoor()
    {
        Doors.ShowAndPlay(IsShut ? "open" : "idle", 1);
        base.OpenDeviceDoor();
    }

    public override void CloseDeviceDoor()
    {
        if (!IsShut)
            Doors.ShowAndPlay("close", 1);
        base.CloseDeviceDoor();
    }

    protected internal override void ShowWork(float seconds) => ChangeCloseSkin(IsOpen: false);
}
