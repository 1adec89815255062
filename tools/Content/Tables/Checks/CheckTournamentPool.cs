namespace Harborbite.Content.Tables.Checks;

/// <summary>The tournament finds enough hard levels to draw from, and one with diamonds to open with.</summary>
public sealed class CheckTournamentPool : TableCheck
{
    private const int FirstRestaurant = 5;
    private const int AboveLevel = 20;
    private const int AboveFailureRate = 45;
    private const int LevelsNeeded = 10;

    protected override void Check()
    {
        foreach (var restaurant in CityLevels.Where(row => row.region >= FirstRestaurant).GroupBy(row => row.region))
        {
            var pool = restaurant.Where(row => row is { lvl: > AboveLevel, failureRate: > AboveFailureRate }).ToList();
            Require(pool.Count >= LevelsNeeded && pool.Exists(row => row.rewards.diamond > 0), restaurant.First(),
                $"the tournament needs {LevelsNeeded} rows of this restaurant above level {AboveLevel} "
                + $"with a failureRate above {AboveFailureRate}, some with diamonds");
        }
    }
}
