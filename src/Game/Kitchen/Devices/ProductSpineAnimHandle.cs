using Harborbite.Engine.Animation;

namespace Harborbite.Kitchen.Devices;

/// <summary>A puppet's player that cuts from clip to clip without a fade, and rests in the pose of the drawing.</summary>
public sealed class ProductSpineAnimHandle : TmProductDBAnimHandle
{
    private const float FirstPoseSeconds = 0.01f;

    /// <param name="playtimes">1 plays it once; any other number repeats it without end.</param>
    public override void PlayDrangonAnimation(string aniname, int playtimes)
    {
        StopAnim();
        DbAnimation.Play(aniname, playtimes == 1 ? 1 : Puppet.Endless);
        DbAnimation.Advance(FirstPoseSeconds);
    }

    public override void StopAnim() => DbAnimation.ToSetupPose();
}
