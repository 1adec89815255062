using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Kitchen.Description;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// What the first upgrades of a new kitchen are worth in its second level. A player buys what is recommended first, and has to feel it.
/// </summary>
public sealed class AdviceVerb : IVerb
{
    private const int UsualTries = 60;

    /// <summary>
    /// The step that is recommended first brings at least this share of the gold that the best one would. In the very first restaurant a
    /// lesson leads to the first upgrade.
    /// </summary>
    private const double LeastUse = 0.5;

    public string Name => "advice";

    public string Usage => "[--restaurant N] [--tries T] [--seed S]";

    public string Summary =>
        "What each device's first upgrade earns an average cook in a new kitchen; fails where one of little use is recommended first.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int tries = arguments.Number<int>("--tries", UsualTries);
        using var rehearsals = new Rehearsals(series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        List<Kitchen> kitchens = Places.Ask(ReadKitchens);
        if (arguments.Has("--restaurant"))
            kitchens = kitchens.FindAll(kitchen => kitchen.Level.region == arguments.Number<int>("--restaurant"));

        IReadOnlyList<List<Worth>> worths = SideBySide.Run(kitchens, kitchen => Rank(kitchen, (devices, number) =>
            rehearsals.Play(kitchen.Level, CookTrial.Bare with { RaisedDevices = devices }, number).Gold, tries));
        var misses = new List<string>();
        foreach ((Kitchen kitchen, List<Worth> ranked) in kitchens.Zip(worths))
        {
            output.WriteLine($"restaurant {kitchen.Level.region}, best first: "
                + string.Join(", ", ranked.Select(each => $"{each.Step.Name} {each.AfterOthers:+0;-0;0}")));
            Worth first = ranked.MinBy(each => (each.Step.From, each.Step.Price, each.Step.Device))!;
            double best = ranked.Max(each => each.Alone);
            if (first.Alone < LeastUse * best && kitchen.Level.region != Band.FirstRestaurant)
                misses.Add($"restaurant {kitchen.Level.region} recommends {first.Step.Name} for {first.Alone:0} gold, not {best:0}");
        }
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"{misses.Count} missed in {rehearsals.Count} plays");
    }

    /// <summary>The steps in the order in which each brings the most, given those before it.</summary>
    /// <param name="play">The gold of a play with these devices raised; the number tells the plays apart.</param>
    private static List<Worth> Rank(Kitchen kitchen, Func<List<int>, int, int> play, int tries)
    {
        double bare = Earned([]);
        Dictionary<Step, double> alone = kitchen.Steps.ToDictionary(step => step, step => Earned([step.Device]) - bare);
        List<Worth> ranked = [];
        double before = bare;
        while (ranked.Count < kitchen.Steps.Count)
        {
            List<int> bought = [.. ranked.Select(each => each.Step.Device)];
            (Step best, double gold) = kitchen.Steps.Where(step => !bought.Contains(step.Device))
                .Select(step => (step, bought is [] ? bare + alone[step] : Earned([.. bought, step.Device]))).MaxBy(each => each.Item2);
            ranked.Add(new Worth(best, alone[best], gold - before));
            before = gold;
        }
        return ranked;

        double Earned(List<int> devices) => Enumerable.Range(0, tries).Average(number => play(devices, number));
    }

    private static IEnumerable<Kitchen> ReadKitchens() =>
        from restaurant in CDManager.Table<LevelInfoTable>().RegionLevelInfos
        let second = restaurant.Value.Find(level => level.lvl == restaurant.Value[0].lvl + 1)
        where second is not null && second.IsCityLevel()
        select new Kitchen(second, [.. KitchenDescription.Of(restaurant.Key).Devices
            .Where(device => device.From <= second.lvl && device.Gold is [_, ..])
            .Select(device => new Step(device.Number, device.Name, device.Recommended[0], device.Gold[0]))]);

    private sealed record Kitchen(LevelInfo Level, List<Step> Steps);

    /// <param name="From">The main level from which it is recommended.</param>
    private sealed record Step(int Device, string Name, int From, int Price);

    /// <summary>The gold that a step brings as the only one, and after the better ones.</summary>
    private sealed record Worth(Step Step, double Alone, double AfterOthers);
}
