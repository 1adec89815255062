using Harborbite.ConfigureTable;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Cooking;

/// <summary>Lets cooks of three skills play every level of a restaurant, to see that it is fair.</summary>
public sealed class CookVerb : IVerb
{
    private const int UsualTries = 5;

    public string Name => "cook";

    public string Usage => "--restaurant N [--tries T] [--levels 24-3,25-3] [--cook good|average|slow|bare] [--plot FILE.png]";

    public string Summary =>
        "Plays every level of a restaurant; fails on a dish not made, a level never won or win rates outside their band.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int restaurant = arguments.Number<int>("--restaurant");
        int tries = arguments.Number<int>("--tries", UsualTries);
        var (levels, dishes) = ReadTables(restaurant);
        if (dishes is [])
            throw new UsageException($"Restaurant {restaurant} has no kitchen.");
        string[]? chosen = arguments.Text("--levels")?.Split(',');
        if (chosen is not null)
        {
            levels = [.. chosen.Select(name => levels.Find(level => CookReport.NameOf(level) == name)
                ?? throw new UsageException($"Restaurant {restaurant} has no level {name}."))];
        }

        string? cook = arguments.Text("--cook");
        var trials = cook is null ? CookTrial.All : [TrialOf(cook)];
        var runs = from level in levels from trial in trials from seed in Enumerable.Range(1, tries) select (level, trial, seed);
        var report =
            new CookReport(SideBySide.Run(runs, run => new CookRun(run.level, run.trial, Play(run.level, run.trial, run.seed))), dishes);
        report.WriteTable(output);
        if (chosen is not null || cook is not null)
            return new Verdict(true, $"{levels.Count} levels tried; the bands are only judged over a whole restaurant and all cooks");

        string plot = arguments.Text("--plot") ?? Path.Combine(Path.GetTempPath(), $"harborbite-cook-{restaurant}.png");
        CookPlot.Save(report, plot);
        output.WriteLine($"plot: {plot}");

        List<string> misses = [.. report.Misses()];
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"{misses.Count} missed; {report.Figures}");
    }

    private static CookTrial TrialOf(string cook) =>
        CookTrial.All.FirstOrDefault(trial => trial.Name == cook) ?? throw new UsageException($"There is no cook {cook}.");

    private static (List<LevelInfo> Levels, List<int> Dishes) ReadTables(int restaurant)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        CDManager.Table<DishInfoTable>().GetFoodsInShop(restaurant, out var dishes);
        return (CDManager.Table<LevelInfoTable>().Rows.FindAll(level => level.region == restaurant), dishes);
    }

    private static Shift Play(LevelInfo level, CookTrial trial, int seed)
    {
        var start = new LevelStart(level.lvl, level.subLvl, level.cityId) { Upgrades = trial.Upgrades };
        using var game = GameDriver.InLevel(start, new DriverOptions { Seed = level.id % 10000 * 1000 + seed });
        return new Cook(game, trial.Skill).Play();
    }
}
