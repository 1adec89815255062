using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;

namespace Harborbite.Kitchen.Devices;

/// <summary>Plays the puppet of a device or of food, which stands still whenever the level does.</summary>
public sealed class TmProductDBAnimHandle : Component
{
    [Child(".")]
    public Puppet DbAnimation { get; private set; } = null!;

    private float timeScale = 1;

    protected override void Update(float seconds) => DbAnimation.TimeScale = KitchenState.IsHeld ? 0 : timeScale;

    /// <summary>Plays a clip, or the one of its stem; a puppet that has neither goes to rest.</summary>
    /// <param name="playtimes">0 repeats it without end.</param>
    public void PlayDrangonAnimation(string aniname, int playtimes)
    {
        if (DbAnimation.Duration(aniname) is null)
            StopAnim();
        else
            DbAnimation.Play(aniname, playtimes);
    }

    public void StopAnim() => DbAnimation.ToSetupPose();

    public void SetTimeScale(float scale) => timeScale = scale;
}
