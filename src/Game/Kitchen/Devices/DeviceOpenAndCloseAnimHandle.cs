using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>A door that is shut while its device works, and opens again by itself.</summary>
public class DeviceOpenAndCloseAnimHandle : RestaurantMachineDoorCtrl
{
    private const float FadeSeconds = 0.15f;

    /// <summary>What fades in as it shuts: a pane, or the ingredient that is seen behind it.</summary>
    public Node[] ShutParts { get; set; } = [];

    /// <summary>Shown while it is shut, unless <see cref="ExtraGoCtrl"/> says otherwise.</summary>
    public Node? ExtraGo { get; set; }

    /// <summary>The effect of its work, which builds up and dies away.</summary>
    public Particles? MakePS { get; set; }

    public override void OpenDeviceDoor()
    {
        ShowShutParts(false);
        base.OpenDeviceDoor();
    }

    public override void CloseDeviceDoor()
    {
        ShowShutParts(true);
        base.CloseDeviceDoor();
    }

    /// <param name="autoOpen">It opens again after the device's cook time.</param>
    public void CloseDeviceDoor(bool autoOpen) => CloseDeviceDoor(WorkTime, autoOpen);

    public void CloseDeviceDoor(float seconds, bool autoOpen)
    {
        if (autoOpen && !CheckWorkTime(seconds))
            return;
        if (autoOpen)
            Timer.Start(seconds);
        else
            Timer.Stop();
        CloseDeviceDoor();
    }

    public void MakePSCtrl(bool isPlay)
    {
        if (!isPlay || MakePS is null)
        {
            MakePS?.Stop();
            return;
        }
        MakePS.Node.Active = true;
        MakePS.Prewarm = false;
        MakePS.Play();
    }

    public void ExtraGoCtrl(bool isActive) => ExtraGo?.Active = isActive;

    protected internal override void ShowWork(float seconds)
    {
        CloseDeviceDoor(seconds, autoOpen: true);
        MakePSCtrl(true);
    }

    protected override void ShowRest()
    {
        OpenDeviceDoor();
        MakePSCtrl(false);
    }

    private void ShowShutParts(bool shut)
    {
        ExtraGoCtrl(shut);
        if (IsShut == shut)
            return;
        foreach (var part in ShutParts)
        {
            Tween.StopAll(part);
            part.Opacity = part.Active ? part.Opacity : 0;
            part.Active = true;
            part.FadeTo(shut ? 1 : 0, FadeSeconds).OnComplete(() => part.Active = shut);
        }
    }
}
