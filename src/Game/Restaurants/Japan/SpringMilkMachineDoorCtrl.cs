using Harborbite.Core.Sound;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Japan;

/// <summary>The milk cooler's door, which is heard as it shuts and as it opens.</summary>
public sealed class SpringMilkMachineDoorCtrl : DeviceOpenAndCloseAnimHandle
{
    public override void OpenDeviceDoor()
    {
        if (IsShut)
            VoiceManager.PlayMachineDoorSound(from: Node);
        base.OpenDeviceDoor();
    }

    public override void CloseDeviceDoor()
    {
        VoiceManager.PlayMachineDoorSound(from: Node);
        base.CloseDeviceDoor();
    }
}
