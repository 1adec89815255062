using Harborbite.Engine.Animation;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The shaker on the cocktail bar, which dances while a glass fills and then settles.</summary>
public sealed class CockTailAniCtrl : DeviceHandle
{
    public TmProductDBAnimHandle Shaker { get; set; } = null!;

    public void PlayRunningAnim() => PlayRunningAnim(WorkTime);

    /// <summary>A further glass makes the dance longer, and does not begin it anew.</summary>
    public void PlayRunningAnim(float seconds)
    {
        if (!IsWorking)
            Shaker.ShowAndPlay($"work{itemLevel}", Puppet.Endless);
        Timer.Start(seconds);
    }

    public void RealEnd()
    {
        Timer.Stop();
        Shaker.PlayDrangonAnimation($"idle{itemLevel}", 1);
    }

    protected internal override void ShowWork(float seconds) => PlayRunningAnim(seconds);

    protected override void ShowRest() => RealEnd();
}
