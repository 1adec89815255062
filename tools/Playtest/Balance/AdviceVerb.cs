using Harborbite.City.Upgrades;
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
    private const int DefaultTries = 60;

    /// <summary>
    /// The step that is recommended first brings at least this share of the gold that the best one would. In the very first restaurant a
    /// lesson leads to the first upgrade.
    /// </summary>
    private const double MinUseShare = 0.5;

    public string Name => "advice";

    public string Usage => "[--restaurant N] [--tries T] [--seed S]";

    public string Summary =>
        "What each device's first upgrade earns an average cook in a new kitchen; fails where one of little use is recommended first.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int tries = arguments.Number<int>("--tries", DefaultTries);
        using var rehearsals = new Rehearsals(series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        List<LevelInfo> levels = Places.ReadList(SecondLevels);
        if (arguments.Has("--restaurant"))
            levels = levels.FindAll(level => level.region == arguments.Number<int>("--restaurant"));

        IReadOnlyList<Kitchen> kitchens = SideBySide.Run(levels, Visit);
        IReadOnlyList<List<Worth>> worths = SideBySide.Run(kitchens, kitchen => Rank(kitchen, rehearsals, tries));
        var misses = new List<string>();
        foreach ((Kitchen kitchen, List<Worth> ranked) in kitchens.Zip(worths))
        {
            output.WriteLine($"restaurant {kitchen.Level.region}, best first: "
                + string.Join(", ", ranked.Select(each => $"{kitchen.NameOf(each.Device)} {each.AfterOthers:+0;-0;0}")));
            Worth first = ranked.Find(each => each.Device == kitchen.RecommendedFirst)!;
            double best = ranked.Max(each => each.Alone);
            if (first.Alone < MinUseShare * best && kitchen.Level.region != Band.FirstRestaurant)
                misses.Add($"{kitchen.Level.region} recommends {kitchen.NameOf(first.Device)} for {first.Alone:0} gold, not {best:0}");
        }
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"{misses.Count} missed in {rehearsals.Count} plays");
    }

    /// <summary>The devices in the order in which a step for each brings the most, given those before it.</summary>
    private static List<Worth> Rank(Kitchen kitchen, Rehearsals rehearsals, int tries)
    {
        double bareGold = AverageGold([]);
        Dictionary<int, double> goldAlone = kitchen.Devices.ToDictionary(device => device, device => AverageGold([device]));
        List<Worth> ranked = [];
        List<int> bought = [];
        double goldBefore = bareGold;
        while (bought.Count < kitchen.Devices.Count)
        {
            Dictionary<int, double> goldWith = bought is []
                ? goldAlone
                : kitchen.Devices.Except(bought).ToDictionary(device => device, device => AverageGold([.. bought, device]));
            (int best, double gold) = goldWith.MaxBy(each => each.Value);
            ranked.Add(new Worth(best, goldAlone[best] - bareGold, gold - goldBefore));
            bought.Add(best);
            goldBefore = gold;
        }
        return ranked;

        double AverageGold(List<int> devices)
        {
            CookTrial trial = CookTrial.Bare with { RaisedDevices = devices };
            return Enumerable.Range(0, tries).Average(number => rehearsals.Play(kitchen.Level, trial, number).Gold);
        }
    }

    /// <summary>The second level of each restaurant.</summary>
    private static IEnumerable<LevelInfo> SecondLevels() =>
        CDManager.Table<LevelInfoTable>().RegionLevelInfos.Values
            .Select(levels => levels.Find(level => level.lvl == levels[0].lvl + 1)).OfType<LevelInfo>().Where(level => level.IsCityLevel());

    /// <summary>The kitchen as a player finds it who comes to the level and has bought nothing.</summary>
    private static Kitchen Visit(LevelInfo level)
    {
        using var game = GameDriver.InLevel(new LevelStart(level.lvl, City: level.cityId));
        List<Upgrade> devices = Upgrade.DevicesOf(level.region).FindAll(device => !device.IsLocked && !device.IsAtMax);
        int recommendedFirst = devices[UpgradeAdvice.GetRecomentItemIndex(devices)].Number;
        return new Kitchen(level, [.. devices.Select(device => device.Number)], recommendedFirst, KitchenDescription.Of(level.region));
    }

    /// <param name="Devices">The numbers of those that can be raised.</param>
    private sealed record Kitchen(LevelInfo Level, List<int> Devices, int RecommendedFirst, KitchenDescription Description)
    {
        public string NameOf(int device) => Description.Device(device).Name;
    }

    /// <summary>The gold that a step for a device brings as the only one, and after the better ones.</summary>
    private sealed record Worth(int Device, double Alone, double AfterOthers);
}
