using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Animation;

/// <summary>Lays a short clip over a puppet's present one now and then, each time another of those that it may choose from.</summary>
internal sealed class ClipOverlay(Rig rig)
{
    private readonly Pose[] posesBelow = new Pose[rig.Parts.Length];
    private string[] choices = [];
    private Clip? clip;

    /// <summary>Negative while the clip waits for its play.</summary>
    private float time;

    private bool IsShown => clip is not null && time >= 0;

    /// <summary>A clip that both the old and the new choices have goes on.</summary>
    public void ChooseFrom(string[] names)
    {
        choices = names;
        if (clip is not null && Array.IndexOf(names, clip.Name) >= 0)
            return;
        ChooseClip();
        if (clip is not null)
            time = -Rng.Cosmetic.Between(0, clip.LongestPause);
    }

    public void Advance(float seconds, bool isPlaying)
    {
        if (clip is null || (!isPlaying && !IsShown))
            return;
        time += seconds;
        if (time <= clip.Length)
            return;
        ChooseClip();
        time = -Rng.Cosmetic.Between(clip.ShortestPause, clip.LongestPause);
    }

    public void Sample(Span<Pose> poses)
    {
        if (!IsShown)
            return;
        float share = clip!.Fade > 0 ? Math.Min(time, clip.Length - time) / clip.Fade : 1;
        if (share >= 1)
        {
            clip.Sample(time, poses);
            return;
        }

        poses.CopyTo(posesBelow);
        clip.Sample(time, poses);
        for (int i = 0; i < poses.Length; i++)
            poses[i] = Pose.Blend(posesBelow[i], poses[i], Ease.InOutSine.At(share));
    }

    private void ChooseClip() => clip = choices switch
    {
        [] => null,
        [var only] => rig.Find(only),
        _ => rig.Find(choices[Rng.Cosmetic.Next(choices.Length)]),
    };
}
