namespace Harborbite.Playtest.Cooking;

/// <summary>How fast and how surely a cook taps.</summary>
/// <param name="MistakeShare">The share of taps that land on something else.</param>
public sealed record CookSkill(string Name, double SecondsPerTap, double MistakeShare = 0)
{
    public static CookSkill Good { get; } = new("good", 0.3);
    public static CookSkill Average { get; } = new("average", 0.45, MistakeShare: 0.05);
    public static CookSkill Slow { get; } = new("slow", 0.8);
    public static IReadOnlyList<CookSkill> All { get; } = [Good, Average, Slow];
}
