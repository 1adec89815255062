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
    private const double MostOff = 0.25;

    public string Name => "balance";

    public string Usage => "[--restaurant N] [--project DIR]";

    public string Summary =>
        "Names the restaurants that play otherwise than when they were tuned, and plays some rows of each; fails on one that is far off.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        using var levels = new PlannedLevels(arguments.Text("--project") ?? ".");
        IReadOnlyList<RestaurantPlan> restaurants =
            arguments.Has("--restaurant") ? [levels.Restaurant(arguments.Number<int>("--restaurant"))] : levels.Restaurants;
        var stale = SideBySide.Run(restaurants, restaurant => (Restaurant: restaurant, Print: levels.PrintOf(restaurant)))
            .Where(one => one.Print != one.Restaurant.Tuned.Print).Select(one => one.Restaurant).ToList();
        var rows = SideBySide.Run(stale.SelectMany(SomeRows), row => (row.Restaurant, row.Plan, Wins: Judge(levels, row)));
        foreach (var restaurant in stale)
        {
            var off = rows.Where(row => row.Restaurant == restaurant && row.Wins is not null).ToList();
            output.WriteLine(off is [] ? $"restaurant {restaurant.Id} plays otherwise than when it was tuned, and is won as often"
                : $"MISSED restaurant {restaurant.Id} has to be tuned again: "
                + string.Join(", ", off.Select(row => $"{row.Plan.Name} is won {row.Wins:P0}, not {restaurant.Tuned[row.Plan]!.Wins} %")));
        }
        int missed = rows.Where(row => row.Wins is not null).DistinctBy(row => row.Restaurant).Count();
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

    /// <summary>How often the row is won now, if that is far from what the tuner found; else null.</summary>
    private static double? Judge(PlannedLevels levels, (RestaurantPlan Restaurant, RowPlan Plan) row)
    {
        TunedRow tuned = row.Restaurant.Tuned[row.Plan]!;
        int plays = 0, wins = 0;
        return IsOffAfter(FirstPlays) && IsOffAfter(SurePlays) ? Rate() : null;

        bool IsOffAfter(int count)
        {
            for (; plays < count; plays++)
                wins += levels.Play(row.Restaurant, row.Plan, plays).Won ? 1 : 0;
            return Math.Abs(Rate() - tuned.Wins / 100.0) > MostOff;
        }

        double Rate() => (double)wins / plays;
    }
}
