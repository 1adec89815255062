/*
 * Adds made-up rows to the loaded level table, and one gift package to the daily bonus table. It
 * works on the tables in memory, so they must be loaded first. If the map already has levels,
 * neither table is touched.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Playtest.Maps;

/// <summary>
/// A plain path of 26 levels for the festival's map, as long as its kitchen has none: 1 to 18, and side branches from 8 (19 to 22) and
/// 13 (23 to 26).
/// </summary>
internal static class FestivalPath
{
    private const int Restaurant = (int)EActivityRegionType.Christmas;
    /// <summary>
    /// The side branches begin one past an end: 18 + 1 = 19 and 22 + 1 = 23. The levels they leave
    /// from, 8 and 13, stand as plain numbers in RowOf.
    /// </summary>
    private const int Levels = 26, MainEnd = 18, FirstBranchEnd = 22, Treasure = 8109999;

    private static readonly IReadOnlyList<int> checkPoints = [1, 4, 8, 13], gifts = [6, 11, 16, 20, 24];

    public static void Lay()
    {
        LevelInfoTable table = CDManager.Table<LevelInfoTable>();
        if (table.GetMaxLevelInCity(FestivalWays.Map) > 0)
            return;
        table.AddActivityInfoTable([.. Enumerable.Range(1, Levels).Select(RowOf)]);
        DailyBonusInfoTable packages = CDManager.Table<DailyBonusInfoTable>();
        var tokens = new BonusItem { itemId = Common.ActivityCurrencyArray[0], param = 8 };
        packages.Rows.Add(new DailyBonusInfo { id = Treasure, items = [tokens] });
        packages.MakeDirectory();
    }

    /// <summary>
    /// Level 8 leads to 9 and 19, level 13 to 14 and 23. The ends 18, 22 and 26 lead nowhere;
    /// without that case, 18 would run on into 19, the first branch.
    /// </summary>
    private static LevelInfo RowOf(int level) => new()
    {
        id = IdOf(level),
        region = Restaurant,
        cityId = FestivalWays.Map,
        lvl = level,
        subLvl = 1,
        goals = new Goals { dishes = 10 },
        limits = new Limits { visitors = 10 },
        checkPoint = checkPoints.Contains(level),
        treasureId = gifts.Contains(level) ? Treasure : 0,
        nextId = level switch
        {
            8 => [IdOf(9), IdOf(MainEnd + 1)],
            13 => [IdOf(14), IdOf(FirstBranchEnd + 1)],
            MainEnd or FirstBranchEnd or Levels => [],
            _ => [IdOf(level + 1)],
        },
    };

    private static int IdOf(int level) => LevelInfoTable.MakeLevelID(Restaurant, level, 1);
}
