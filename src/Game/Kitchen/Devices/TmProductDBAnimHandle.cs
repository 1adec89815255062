using Harborbite.Engine.Animation;

namespace Harborbite.Kitchen.Devices;

/// <summary>Plays the puppet of a device or of food, which stands still whenever the level does.</summary>
public class TmProductDBAnimHandle : Component
{
    public Puppet DbAnimation => field ??= Node.Require<Puppet>();

    private float timeScale = 1;
    private bool followsPause = true;

    protected override void Update(float seconds) => DbAnimation.TimeScale = followsPause && KitchenState.IsHeld ? 0 : timeScale;

    /// <summary>Plays a clip, or the one of its stem; a puppet that has neither goes to rest.</summary>
    /// <param name="playtimes">0 repeats it without end.</param>
    public virtual void PlayDrangonAnimation(string aniname, int playtimes)
    {
        if (!DbAnimation.Play(aniname, playtimes))
            DbAnimation.ToSetupPose();
    }

    /// <summary>Shows the object, which then takes its level's look, and plays a clip from its first pose.</summary>
    public void ShowAndPlay(string aniname, int playtimes)
    {
        Node.Active = true;
        PlayDrangonAnimation(aniname, playtimes);
        DbAnimation.Advance(0);
    }

    /// <summary>Plays a clip by how far something has come, and not by the clock: <see cref="ShowShare"/> moves it on.</summary>
    public void PlayByShare(string aniname)
    {
        PlayDrangonAnimation(aniname, 1);
        StopAnim();
        ShowShare(0);
    }

    public void ShowShare(float share)
    {
        DbAnimation.Position = share * (DbAnimation.Current?.Length ?? 0);
        DbAnimation.Advance(0);
    }

    /// <summary>Holds the pose.</summary>
    public virtual void StopAnim() => DbAnimation.Stop();

    public void SetTimeScale(float scale) => timeScale = scale;

    /// <summary>Lets it follow the level's pause again.</summary>
    public void SetPauseListen() => followsPause = true;

    /// <summary>Stops it; what it plays afterwards goes on through pauses.</summary>
    public void DelPauseListen()
    {
        StopAnim();
        followsPause = false;
    }
}
