using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// Finds the restaurants whose levels no longer play as they did when they were tuned, and has some rows of each played to see whether that
/// matters.
/// </summary>
public sealed class BalanceVerb : IVerb
{
    private const int RowsPerRestaurant = 8;
    private const int FirstPlays = 12;
    private const int SurePlays = 40;

    /// <summary>A row is off if its wins lie farther than this from what the tuner found.</summary>
    private const double MaxDeviation = 0.25;

    public string Name => "balance";

    public string Usage => "[--restaurant N] [--project DIR]";

    public string Summary =>
        "Names the restaurants that play otherwise than when they were tuned, and plays some rows of each; fails on one that is far off.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        using var levels = new PlannedLevels(arguments.Text("--project") ?? ".");
        IReadOnlyList<RestaurantPlan> restaurants =
            arguments.Has("--restaurant") ? [levels.Restaurant(arguments.Number<int>("--restaurant"))] : levels.Restaurants;
        IReadOnlyList<bool> isStale =
            SideBySide.Run(restaurants, restaurant => levels.ComputePrint(restaurant) != restaurant.Tuned.Fingerprint);
        List<RestaurantPlan> stale = [.. restaurants.Where((_, index) => isStale[index])];
        var rows = SideBySide.Run(stale.SelectMany(SomeRows), row => (row.Restaurant, Fault: CheckWins(levels, row)));
        var keys = SideBySide.Run(stale.SelectMany(PlannedLevels.WayToKeysOf, (restaurant, plan) => (Restaurant: restaurant, Plan: plan)),
            key => (key.Restaurant, Fault: CheckWalls(levels, key)));
        var faults = rows.Concat(keys).Where(row => row.Fault is not null).ToLookup(row => row.Restaurant, row => row.Fault);
        foreach (var restaurant in stale)
        {
            output.WriteLine(!faults.Contains(restaurant)
                ? $"restaurant {restaurant.Id} plays otherwise than when it was tuned, and is won as often"
                : $"MISSED restaurant {restaurant.Id} has to be tuned again: {string.Join(", ", faults[restaurant])}");
        }
        int missed = faults.Count;
        return new Verdict(missed == 0,
            $"{stale.Count} of {restaurants.Count} restaurants play otherwise than when they were tuned, {missed} have to be tuned again; "
            + $"{levels.Rehearsals.Count} plays");
    }

    /// <summary>Rows from all over a restaurant, down to its last.</summary>
    private static IEnumerable<(RestaurantPlan Restaurant, RowPlan Plan)> SomeRows(RestaurantPlan restaurant)
    {
        var tuned = restaurant.Rows.Select(row => row.Plan).Where(plan => restaurant.Tuned[plan] is { Plays: > 0 }).ToList();
        int parts = Math.Min(RowsPerRestaurant, tuned.Count);
        return Enumerable.Range(1, parts).Select(part => (restaurant, tuned[(tuned.Count * part / parts) - 1]));
    }

    /// <summary>What is wrong if the row is won far more or less often than the tuner found; else null.</summary>
    private static string? CheckWins(PlannedLevels levels, (RestaurantPlan Restaurant, RowPlan Plan) row)
    {
        TunedRow tuned = row.Restaurant.Tuned[row.Plan]!;
        CookTrial cook = CookTrial.Of(row.Plan.Band);
        RowRecord record = levels.CreateRecord(row.Restaurant, row.Plan);
        record.Play(cook, FirstPlays);
        if (IsOff())
            record.Play(cook, SurePlays - FirstPlays);
        return IsOff() ? $"{row.Plan.Name} is won {record.Rate(cook):P0}, not {tuned.Wins} %" : null;

        bool IsOff() => Math.Abs(record.Rate(cook)!.Value - tuned.Wins / 100.0) > MaxDeviation;
    }

    /// <summary>To whom a row on the way to a key is a wall: the average cook, or slow hands who have kept losing it. Else null.</summary>
    private static string? CheckWalls(PlannedLevels levels, (RestaurantPlan Restaurant, RowPlan Plan) key)
    {
        RowRecord record = levels.CreateRecord(key.Restaurant, key.Plan);
        double usual = key.Restaurant.Tuned[key.Plan]?.Wins / 100.0 ?? key.Plan.AimedWins;
        foreach (CookTrial cook in PlannedLevels.WallTrials)
        {
            if (cook == CookTrial.Helped && !key.Plan.HasMuchEasierTries)
                continue;
            double least = cook == CookTrial.Average ? usual - MaxDeviation : cook.MinFairRate;
            do
                record.Play(cook, times: 1);
            while (record.Rate(cook) <= least && record.Tries(cook) < SurePlays);
            if (record.Rate(cook) <= least)
                return $"the {cook.Name} cook wins {key.Plan.Name} {record.Rate(cook):P0}";
        }
        return null;
    }
}
