using System.Diagnostics;
using Harborbite.ConfigureTable;
using Harborbite.Content;
using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>Tunes a restaurant's rows. The recipe is read from the project, so only a change of the kitchen needs a build first.</summary>
public sealed class TuneVerb : IVerb
{
    public string Name => "tune";

    public string Usage => "--restaurant N [--again all|24-3,25-1|TimedGold] [--project DIR]";

    public string Summary =>
        "Finds the hardness of every row that has none, and writes it into the city; fails on a row that cannot reach its band.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        RestaurantPlan restaurant = Read(arguments.Text("--project") ?? ".", arguments.Number<int>("--restaurant"));
        Menu menu = Places.Read(() => new Menu(
            CDManager.Table<DishInfoTable>().DishInfos.Values,
            CDManager.Table<IngredientInfoTable>().IngredientInfos.Values,
            restaurant.Id));
        using var rehearsals = new Rehearsals(series: Name);
        var tuner = new Tuner(restaurant, (plan, hardness, number) =>
            rehearsals.Play(new LevelMaker(plan, menu, hardness).Make(), CookTrial.Of(plan.Band), number));
        if (arguments.Text("--again") is { } again)
            tuner.Reopen(LevelNames.Choose([.. restaurant.Rows.Select(row => row.Plan)], plan => plan.Name, again, plan => $"{plan.Goal}"));

        var (done, waiting, clock) = (0, tuner.Waiting.Count, Stopwatch.StartNew());
        var findings = tuner.Run(found => output.WriteLine($"{++done,3}/{waiting} {clock.Elapsed:mm\\:ss}  {Describe(found)}"));
        List<Finding> missed = [.. findings.Where(finding => finding.Trouble is not null)];
        missed.ForEach(finding => output.WriteLine($"MISSED {finding.Plan.Name} ({finding.Plan.Band.Name}) is {finding.Trouble}"));
        return new Verdict(missed is [],
            $"{done} rows tuned, {missed.Count} missed; {rehearsals.Count} plays in {clock.Elapsed.TotalSeconds:0} s, "
            + $"{Environment.CpuUsage.TotalTime.TotalSeconds:0} s of processor time");
    }

    private static RestaurantPlan Read(string project, int id)
    {
        var build = new ContentBuild(project, cacheFolder: Path.GetTempPath());
        List<RestaurantPlan> restaurants = CityLevels.Read(build);
        if (build.Faults is [var fault, ..])
            throw new UsageException($"{fault}");
        return restaurants.Find(restaurant => restaurant.Id == id)
            ?? throw new UsageException($"No city in {build.PathOf("cities")} has levels for restaurant {id}.");
    }

    private static string Describe(Finding found) =>
        $"{found.Plan.Name,5} {found.Plan.Goal,-12}{found.Plan.Prohibition,-8}{found.Plan.Band.Name,-15}"
        + $"hardness {found.Tuned.Hardness,5:0.00}, wins {found.Tuned.Wins} % for {found.Plan.AimedWins:P0}, {found.Tuned.Plays} plays";
}
