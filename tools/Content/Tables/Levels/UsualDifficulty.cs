using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// Where a player who is after the keys has the dynamic difficulty, by the number of levels behind him. Rows are tuned for him; the journey
/// holds these numbers against its own.
/// </summary>
public static class UsualDifficulty
{
    private const float BasePointsPerLevel = 1.15f;
    private const float BalancePointsPerLevel = 10;
    private const float UsualBalancePoints = 21;

    public static float BasePointsAfter(int levels) => BasePointsPerLevel * levels;

    public static float BalancePointsAfter(int levels) => Math.Min(UsualBalancePoints, BalancePointsPerLevel * levels);

    public static float After(int levels) =>
        Math.Min(1, (BasePointsAfter(levels) + BalancePointsAfter(levels)) / DynamicDifficulty.MaxPoints);
}
