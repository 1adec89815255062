using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Playtest.Balance;

/// <summary>Puts the dynamic difficulty where a player has it who comes to a level by way of the keys.</summary>
public static class UsualPlayer
{
    public static float ControlPointAt(int city, int level) => UsualDifficulty.After(LevelsBehind(city, level));

    public static void SetDifficulty(int city, int level)
    {
        int behind = LevelsBehind(city, level);
        DynamicDifficulty.Instance.BasePoints = UsualDifficulty.BasePointsAfter(behind);
        DynamicDifficulty.Instance.BalancePoints = UsualDifficulty.BalancePointsAfter(behind);
    }

    private static int LevelsBehind(int city, int level) =>
        CDManager.Table<LevelInfoTable>().Rows.Count(row => row.cityId < city && row.subLvl == 1) + level - 1;
}
