/*
 * Keeps one pose per part and recomputes them when Poses is read after Begin or MoveTo has marked
 * them stale. Begin switches the clip and its overlays, MoveTo sets the clip's time, and Advance
 * runs the overlays and the fade. Sample then layers rest, clip, habits and with, and blends the
 * result with the poses kept from before the switch.
 */
using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Animation;

/// <summary>
/// Works out how a puppet's parts stand, and only when somebody looks: the clip, those laid over it, and the cross-fade.
/// </summary>
internal sealed class PuppetPoser(Rig rig)
{
    private readonly Pose[] poses = new Pose[rig.Parts.Length];
    private readonly Pose[] fadingFrom = new Pose[rig.Parts.Length];
    private readonly ClipOverlay with = new(rig);
    private readonly ClipOverlay habits = new(rig);
    private Clip? clip;
    private float time;
    private float fadeSeconds;
    private float fadeLeft;
    private bool isStale = true;

    /// <summary>
    /// The span looks onto the shared array, so a later sampling overwrites what it shows.
    /// </summary>
    public ReadOnlySpan<Pose> Poses
    {
        get
        {
            if (isStale)
                Sample();
            return poses;
        }
    }

    public void Begin(Clip? next, float fade)
    {
        // Must precede the switch: reading the property samples the old clip if stale, including a
        // fade still under way.
        if (fade > 0)
            Poses.CopyTo(fadingFrom);
        clip = next;
        time = 0;
        fadeSeconds = fade;
        fadeLeft = fade;
        isStale = true;
        with.ChooseFrom(next?.With ?? []);
        habits.ChooseFrom(next?.Habits ?? []);
    }

    public void Advance(float seconds, bool isPlaying)
    {
        fadeLeft -= seconds;
        with.Advance(seconds, isPlaying);
        habits.Advance(seconds, isPlaying);
    }

    public void MoveTo(float clipTime)
    {
        time = clipTime;
        isStale = true;
    }

    private void Sample()
    {
        isStale = false;
        for (int i = 0; i < poses.Length; i++)
            poses[i] = rig.Parts[i].Rest;
        clip?.Sample(time, poses);
        habits.Sample(poses);
        with.Sample(poses);
        // Also keeps a fade of 0 from dividing by zero below.
        if (fadeLeft <= 0)
            return;

        // With 0.1 of 0.4 seconds left, the ease is asked at 0.75.
        float share = Ease.InOutSine.At(1 - fadeLeft / fadeSeconds);
        for (int i = 0; i < poses.Length; i++)
            poses[i] = Pose.Blend(fadingFrom[i], poses[i], share);
    }
}
