using Harborbite.Engine.Animation;

namespace Harborbite.UI.Figures;

/// <summary>Loops one of a list of a skeleton's clips, and switches to another at random or on request.</summary>
public class SpineAnimHandle : Component
{
    /// <summary>A glow of fire that goes out with the first clip and is lit with the second.</summary>
    private const string FireGlow = "huoguang";

    private const float FirstStep = 0.01f;

    public bool IsRandomPlay { get; set; }

    /// <summary>The seconds between two random switches.</summary>
    public float GapTime { get; set; }

    [NamesClip]
    public string[] AnimNames { get; set; } = [];

    public int AnimIndex { get; private set; }

    protected override void Start()
    {
        if (IsRandomPlay)
            Run(PlayAtRandom());
    }

    public void SwitchAnimation(int idx)
    {
        if (idx < 0 || idx >= AnimNames.Length)
            return;
        AnimIndex = idx;
        if (idx <= 1)
            Node.Find(FireGlow)?.Active = idx == 1;
        if (Node.Get<Puppet>() is not { } skeleton)
            return;
        skeleton.ToSetupPose();
        skeleton.Play(AnimNames[idx], Puppet.Endless);
        skeleton.Advance(FirstStep);
    }

    public void SwitchNextAnimation() => SwitchAnimation(AnimIndex + 1 < AnimNames.Length ? AnimIndex + 1 : 0);

    private IEnumerator<Wait> PlayAtRandom()
    {
        while (IsRandomPlay)
        {
            SwitchAnimation(Rng.Cosmetic.Next(AnimNames.Length));
            yield return Wait.Seconds(GapTime);
        }
    }
}
