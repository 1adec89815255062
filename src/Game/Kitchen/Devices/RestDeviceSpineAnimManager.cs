using Harborbite.Engine.Animation;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>A device whose still picture fades while a puppet plays over it.</summary>
public sealed class RestDeviceSpineAnimManager : DeviceHandle
{
    private const float FadeSeconds = 0.2f;

    public TmProductDBAnimHandle skeletonAnimation { get; set; } = null!;
    public Node? DeviceBaseSprite { get; set; }
    public string WorkAnimName { get; set; } = "work";
    public string IdleAnimName { get; set; } = "idle";

    private Tween? fade;

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        fade?.IsPaused = KitchenState.IsHeld;
    }

    public void PlayWorkAnimation(int DeviceLevel, bool isloop) => PlaySpineAnimation(WorkAnimName + DeviceLevel, isloop);

    public void PlayIdleAnimation(int DeviceLevel, bool isloop) => PlaySpineAnimation(IdleAnimName + DeviceLevel, isloop);

    public void PlaySpineAnimation(string aniname, bool isloop)
    {
        ClearSpineAnimation();
        skeletonAnimation.ShowAndPlay(aniname, isloop ? Puppet.Endless : 1);
        HideOrShowDeviceBaseSprite(isHide: true);
    }

    public void StopAnimation()
    {
        ClearSpineAnimation();
        HideOrShowDeviceBaseSprite(isHide: false);
    }

    public void ClearSpineAnimation() => skeletonAnimation.DbAnimation.ToSetupPose();

    public void HideOrShowDeviceBaseSprite(bool isHide)
    {
        fade?.Stop();
        fade = DeviceBaseSprite?.FadeTo(isHide ? 0 : 1, FadeSeconds);
    }

    protected internal override void ShowWork(float seconds)
    {
        PlayWorkAnimation(itemLevel, isloop: true);
        Timer.Start(seconds);
    }

    protected override void ShowRest() => StopAnimation();
}
