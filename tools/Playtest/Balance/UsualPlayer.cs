using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// Where the average cook's own journey has the dynamic difficulty by a level. The journey holds these numbers against its own.
/// </summary>
public static class UsualPlayer
{
    private const float BasePointsPerLevel = 1.15f;
    private const float BalancePointsPerLevel = 10;
    private const float UsualBalancePoints = 21;

    public static float ControlPointAt(int city, int level) =>
        Math.Min(1, (BasePointsAt(city, level) + BalancePointsAt(city, level)) / DynamicDifficulty.MaxPoints);

    public static void SetDifficulty(int city, int level) =>
        (DynamicDifficulty.Instance.BasePoints, DynamicDifficulty.Instance.BalancePoints) = (BasePointsAt(city, level),
            BalancePointsAt(city, level));

    private static float BasePointsAt(int city, int level) => BasePointsPerLevel * LevelsBehind(city, level);

    private static float BalancePointsAt(int city, int level) =>
        Math.Min(UsualBalancePoints, BalancePointsPerLevel * LevelsBehind(city, level));

    private static int LevelsBehind(int city, int level) =>
        CDManager.Table<LevelInfoTable>().Rows.Count(row => row.cityId < city && row.subLvl == 1) + level - 1;
}
