using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.UI.Figures;

namespace Harborbite.City.Decorations;

/// <summary>A decoration that plays the clips of its object's puppet.</summary>
public abstract class PuppetDecoration : Component
{
    protected SpineAnimCtrl Figure => field ??= Node.GetOrAdd<SpineAnimCtrl>();
}

/// <summary>Plays one clip after another, each picked by weight.</summary>
public sealed class MapSpineAnimCtrl : PuppetDecoration
{
    /// <summary>Pairs of a clip's number and its weight: "0 3, 1 1".</summary>
    public AnimWeight[] AnimWeightList { get; set; } = [];

    protected override void Start() => Run(PlayNextAnim());

    private IEnumerator<Wait> PlayNextAnim()
    {
        while (GetIndexFormWeight() is { } index)
        {
            Figure.PlaySpineAnim(index, isLoop: false);
            yield return Wait.Seconds(Figure.GetDuration(index));
        }
    }

    private int? GetIndexFormWeight()
    {
        float rest = Rng.Cosmetic.NextSingle() * AnimWeightList.Sum(static entry => entry.weight);
        foreach (AnimWeight entry in AnimWeightList)
        {
            rest -= entry.weight;
            if (rest < 0)
                return entry.index;
        }

        return null;
    }

    /// <summary>A clip's number and its share in the draw.</summary>
    public readonly record struct AnimWeight(int index, float weight = 0.5f)
    {
        public static AnimWeight Parse(string text, IFormatProvider? provider = null) => Values.Numbers(text) switch
        {
            [var index] => new((int)index),
            [var index, var weight] => new((int)index, weight),
            _ => throw new FormatException("expected a clip's number and its weight"),
        };
    }
}

/// <summary>Plays the clips that it is told to.</summary>
public sealed class MapSpineAnimFixedPlay : PuppetDecoration
{
    public bool Loop { get; set; }

    public void PlaySpineAnimByIndex(int index) => Figure.PlaySpineAnim(index, Loop, updateAnim: true);

    public void PlaySpineAnimByAnimName(string name) => Figure.PlaySpineAnim(name, Loop, updateAnim: true);
}

/// <summary>Loops one of its first three clips.</summary>
public sealed class MunichFountainAnimCtrl : PuppetDecoration
{
    private const int Patterns = 3;

    protected override void Start() => Figure.PlaySpineAnim(Rng.Cosmetic.Next(Patterns), isLoop: true);
}

/// <summary>Jumps now and then, to the left or to the right.</summary>
public sealed class JapanMapGoldFishAnimCtrl : PuppetDecoration
{
    private const float Spread = 2;

    public float IntervalTime { get; set; } = 15;

    protected override void Start() => Run(Jump());

    private IEnumerator<Wait> Jump()
    {
        while (true)
        {
            Figure.PlaySpineAnim(0, isLoop: false, updateAnim: true);
            Node.Scale = Node.Scale with { X = float.CopySign(Node.Scale.X, Rng.Cosmetic.Between(-1, 1)) };
            yield return Wait.Seconds(IntervalTime + Rng.Cosmetic.Between(-Spread, Spread));
        }
    }
}

/// <summary>Begins to loop a clip after a delay.</summary>
public sealed class ParisMapBridgeAnimDelayPlay : PuppetDecoration
{
    public string AnimName { get; set; } = "animation";

    public float DelayPlayTime { get; set; } = 1;

    protected override void Start() => this.CallWhileShown(DelayPlayTime, () => Figure.PlaySpineAnim(AnimName, isLoop: true));
}

/// <summary>Loops its first clip from a random moment, so that a row of trees does not sway in step.</summary>
public sealed class HawaiiTreeSpineAnimCtrl : PuppetDecoration
{
    protected override void Start()
    {
        Figure.PlaySpineAnim(0, isLoop: true);
        Figure.AdvancePlay(Rng.Cosmetic.Between(0, Figure.GetDuration(0)));
    }
}

/// <summary>Plays a clip of its object from a random moment.</summary>
public sealed class ParisMapLightAnimRandomPlay : Component
{
    public string AnimName { get; set; } = "paris-light";

    protected override void Start() => Node.Get<ClipPlayer>()?.Play(AnimName, Rng.Cosmetic.NextSingle());
}

/// <summary>Sets its clips' switch "play" a random moment after it is shown.</summary>
public sealed class TreeActionAni : Component
{
    private float delay;

    protected override void Created() => delay = Rng.Cosmetic.NextSingle();

    protected override void Activated() => After(delay, () => Node.Get<ClipPlayer>()?.SetBool("play", true));
}
