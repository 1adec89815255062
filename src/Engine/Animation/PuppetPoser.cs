using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Animation;

/// <summary>
/// Works out how a puppet's parts stand, and only when somebody looks: the clip, the one laid over it, and the cross-fade.
/// </summary>
internal sealed class PuppetPoser(Rig rig)
{
    private readonly Pose[] poses = new Pose[rig.Parts.Length];
    private readonly Pose[] fadingFrom = new Pose[rig.Parts.Length];
    private Clip? clip;
    private float time;
    private float fadeSeconds;
    private float fadeLeft;
    private Clip? overlay;

    /// <summary>Negative while the overlay waits for its next play.</summary>
    private float overlayTime;
    private bool isStale = true;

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
        if (fade > 0)
            Poses.CopyTo(fadingFrom);
        (clip, time, fadeSeconds, fadeLeft, isStale) = (next, 0, fade, fade, true);

        Clip? nextOverlay = rig.Find(next?.With);
        if (nextOverlay is not null && !ReferenceEquals(nextOverlay, overlay))
            overlayTime = -Rng.Looks.Between(nextOverlay.Length, nextOverlay.LongestPause);
        overlay = nextOverlay;
    }

    public void Advance(float seconds, bool isPlaying)
    {
        fadeLeft -= seconds;
        if (overlay is null || (!isPlaying && overlayTime < 0))
            return;
        overlayTime += seconds;
        if (overlayTime > overlay.Length)
            overlayTime = -Rng.Looks.Between(overlay.ShortestPause, overlay.LongestPause);
    }

    public void MoveTo(float clipTime) => (time, isStale) = (clipTime, true);

    private void Sample()
    {
        isStale = false;
        for (int i = 0; i < poses.Length; i++)
            poses[i] = rig.Parts[i].Rest;
        clip?.Sample(time, poses);
        if (overlayTime >= 0)
            overlay?.Sample(overlayTime, poses);
        for (int i = 0; i < poses.Length && fadeLeft > 0; i++)
            poses[i] = Pose.Blend(fadingFrom[i], poses[i], Ease.InOutSine.At(1 - fadeLeft / fadeSeconds));
    }
}
