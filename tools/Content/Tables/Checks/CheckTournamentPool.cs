using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Checks;

/// <summary>
/// The tournament finds enough hard levels to draw from, one with diamonds to open with, and one that it can stretch into a challenge:
/// there every customer has to be kept for up to five minutes, at a somewhat gentler pace than that level's.
/// </summary>
public sealed class CheckTournamentPool : TableCheck
{
    private const int FirstRestaurant = TournamentLevelGenerator.MinRegion;
    private const int AboveLevel = TournamentLevelGenerator.MinRegionLevel;
    private const int AboveFailureRate = TournamentLevelGenerator.MinLevelFailureRate;
    private const int LevelsNeeded = TournamentLevelGenerator.HardLevelPerRegion;
    private const int MinSecondsToHoldOut = TournamentLevelGenerator.ChallengeLevelTimeMin;

    protected override void Check()
    {
        foreach (var restaurant in CityLevels.Where(row => row.region >= FirstRestaurant).GroupBy(row => row.region))
        {
            var pool = restaurant.Where(row => row is { lvl: > AboveLevel, failureRate: > AboveFailureRate }).ToList();
            Require(pool.Count >= LevelsNeeded && pool.Exists(row => row.rewards.diamond > 0), restaurant.First(),
                $"the tournament needs {LevelsNeeded} rows of this restaurant above level {AboveLevel} "
                + $"with a failureRate above {AboveFailureRate}, some with diamonds");
            if (pool.MaxBy(row => row.failureRate) is { } hardest)
            {
                Require(hardest.goals.time >= MinSecondsToHoldOut, hardest, "the tournament's challenges come from the first of the "
                    + $"restaurant's hardest rows above level {AboveLevel}: let it ask to hold out for {MinSecondsToHoldOut} s or more");
            }
        }
    }
}
