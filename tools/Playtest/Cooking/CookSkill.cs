namespace Harborbite.Playtest.Cooking;

/// <summary>How fast and how surely a cook works the mouse.</summary>
/// <param name="Slowness">His times, as a multiple of the average cook's.</param>
/// <param name="SlipShare">The share of his clicks that go wide.</param>
public sealed record CookSkill(string Name, double Slowness, double SlipShare = 0)
{
    public static CookSkill Good { get; } = new("good", 0.7, SlipShare: 0.02);
    public static CookSkill Average { get; } = new("average", 1, SlipShare: 0.05);
    public static CookSkill Slow { get; } = new("slow", 1.4, SlipShare: 0.05);

    /// <summary>Nobody is like this: only the kitchen holds him up.</summary>
    public static CookSkill Perfect { get; } = new("perfect", 0.1) { StretchesCombos = true };

    public static IReadOnlyList<CookSkill> All { get; } = [Good, Average, Slow];

    /// <summary>
    /// Whether he waits with each dish of a combo until its time has nearly run out, if gold is what counts. Others are slow enough for
    /// long combos by themselves.
    /// </summary>
    public bool StretchesCombos { get; init; }

    /// <summary>How long it takes him to take in a new order, or that a click has gone wide.</summary>
    public double NoticeSeconds => Slowness * 0.6;

    /// <summary>A usual click, for thinking ahead.</summary>
    public double SecondsPerTap => ClickSeconds(distance: 400, width: 160);

    /// <summary>The time to bring the pointer to a target and click: longer the farther and the smaller it is.</summary>
    public double ClickSeconds(double distance, double width) => Slowness * (0.23 + 0.17 * Math.Log2(1 + distance / width));
}
