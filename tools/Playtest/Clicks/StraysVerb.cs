using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Clicks;

/// <summary>Lets the time run out under a cook's hand, which does not stop at once, in every kitchen.</summary>
public sealed class StraysVerb : IVerb
{
    private const int DefaultLosses = 100;
    private const double MaxBoughtShare = 0.03;
    private const double MaxGivenUpShare = 0.02;

    public string Name => "strays";

    public string Usage => "[--restaurant N] [--losses L] [--seed S]";

    public string Summary =>
        "How often a cook's last clicks, still meant for the kitchen, buy time or give the level up; fails on more than a few.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int losses = arguments.Number<int>("--losses", DefaultLosses);
        int seed = arguments.Number<int>("--seed", 1);
        int wanted = arguments.Number<int>("--restaurant", 0);
        List<LevelStart> levels = Places.ReadList(() =>
            Places.Restaurants().Where(each => wanted == 0 || wanted == each).Select(each => Places.LevelOf(each, progress: 0.5)));
        IReadOnlyList<StrayClicks> found = SideBySide.Run(levels, level => StrayClicks.Count(level, losses, seed));
        foreach (StrayClicks kitchen in found)
            output.WriteLine($"restaurant {kitchen.Restaurant,3}: {kitchen.Bought,4} bought, {kitchen.GaveUp,4} gave up");

        double all = losses * found.Count;
        double bought = found.Sum(kitchen => kitchen.Bought) / all, gaveUp = found.Sum(kitchen => kitchen.GaveUp) / all;
        bool held = bought < MaxBoughtShare && gaveUp < MaxGivenUpShare;
        return new Verdict(held, $"of {all} losses in {found.Count} kitchens, {bought:P1} bought and {gaveUp:P1} gave up");
    }
}
