using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>Every level of the cities and of the festival map, and the questions asked about a city's levels as a whole.</summary>
public sealed partial class LevelInfoTable : LevelTable
{
    public const int TableMask = 10000000;
    public const int RestaurantMask = 10000;
    public const int MainLevelMask = 10;
    public const int ActivityLevelTableMask = 11000000;
    public const int ActivityLevelSubLevel = 1;
    public const int TicketsPerCity = 90;

    /// <summary>So many levels of a city open together, with a building, behind a gate that asks for all keys before them.</summary>
    public const int LevelsPerBlock = 10;

    private const int FirstFestivalCity = 71;

    public List<LevelInfo> LevelInfo => Rows;

    public static int MakeLevelID(int restaurant, int mainLevel, int subLevel, ERefreshType refreshType = ERefreshType.ERT_INVALID) =>
        TableMask + restaurant * RestaurantMask + mainLevel * MainLevelMask
        + (Common.CheckIsActivityRegion(restaurant) ? ActivityLevelSubLevel : subLevel);

    /// <summary>The last level of those that open together with this one.</summary>
    public static int BlockEnd(int level) => (level + LevelsPerBlock - 1) / LevelsPerBlock * LevelsPerBlock;

    public static int GetLevelSubID(int id) => id % MainLevelMask;

    public static int FixedSubLevel(int value) => Math.Clamp(value, 1, SubLevelCount);

    public void AddActivityInfoTable(List<LevelInfo>? infoList)
    {
        if (infoList is null)
            return;
        infoList.ForEach(Index);
        InitBranchLevelsList();
    }

    public int GetBrushGroup(int id) => GetLevelInfo(id)?.grindGroup ?? -1;
    public int GetFailureRate(int id) => GetLevelInfo(id)?.failureRate ?? -1;
    public int GetOrderType(int id) => GetLevelOrder(id)?.type ?? -1;
    public int GetOrderNumber(int id) => GetLevelOrder(id)?.num ?? -1;
    public int GetOrderRandBase(int id) => GetLevelOrder(id)?.randBase ?? -1;
    public int GetOrderRandMax(int id) => GetLevelOrder(id)?.randMax ?? -1;
    public List<List<int>> GetOrderFixedOrder(int id) => [.. GetLevelOrder(id)?.fixedOrders ?? []];
    public int GetNeedItem(int id) => GetLevelGoal(id)?.fruit ?? 0;
    public int GetFruittype(int id) => GetLevelGoal(id)?.fruitType ?? 0;
    public int GetCombocount(int id) => GetLevelGoal(id)?.fruitCombo ?? 0;

    public override LevelInfo GetLevelInfo(int city, int level, int subLevel)
    {
        var row = CityLevelInfos[city][level][FixedSubLevel(subLevel) - 1];
        row.levelType = (int)(city < FirstFestivalCity ? LevelType.LT_Normal : LevelType.LT_ActivityMap);
        return row;
    }

    public int GetBrushGroup(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).grindGroup;
    public int GetOrderType(int city, int level, int subLevel) => GetLevelOrder(city, level, subLevel).type;
    public int GetOrderNumber(int city, int level, int subLevel) => GetLevelOrder(city, level, subLevel).num;
    public int GetOrderRandBase(int city, int level, int subLevel) => GetLevelOrder(city, level, subLevel).randBase;
    public int GetOrderRandMax(int city, int level, int subLevel) => GetLevelOrder(city, level, subLevel).randMax;
    public List<List<int>> GetOrderFixedOrder(int city, int level, int subLevel) => GetOrderFixedOrder(GetLevelID(city, level, subLevel));

    public bool IsFirstLevelInRestaurant(int levelId) => firstRestaurantLevelDic.ContainsValue(levelId);

    public override bool IsKeyLevel(int levelId) => Common.CheckIsActivityWorld(GetCityFromTable(levelId)) || base.IsKeyLevel(levelId);

    public int GetRestaurantFromMainLevel(int city, int mainLevel) => SubLevels(city, mainLevel)?[0].region ?? -1;

    public int GetFirstRestaurant(int city) => GetRestaurantFromMainLevel(city, 1);

    /// <summary>A city's restaurants, in the order of their levels.</summary>
    public List<int> GetRestaurants(int city) => [.. MainLevels(city).Select(row => row.region).Distinct()];

    /// <summary>The number of a city's rows, all sub-levels counted.</summary>
    public int GetMaxLevelCount(int city) => LevelInfos.Values.Count(row => row.cityId == city);

    /// <summary>The keys to be had up to a main level: one for each.</summary>
    public int GetCurrenLevelMaxKeys(int city, int level) =>
        CityLevelInfos.TryGetValue(city, out var levels) ? Math.Clamp(level, 1, levels.Count) : -1;

    public int GetCurrentCityMaxKey(int city) => GetCurrenLevelMaxKeys(city, int.MaxValue);

    public int GetCurrenLevelMaxTickets(int level) => GetCurrenLevelMaxKeys(PlayerRuntimeData.PlayerSelectedWorld, level);

    public int GetMaxTickets()
    {
        var furthestCity = PlayerRuntimeData.CanSelectWorld();
        return GetCurrenLevelMaxTickets(PlayerRuntimeData.PlayerMaxLevel(furthestCity)) + TicketsPerCity * (furthestCity - 1);
    }

    /// <summary>How many of the selected city's main levels up to this one still have their key to win.</summary>
    public int GetLeftKeyCount(int maxLevel) => CountLevelsStillPaying(maxLevel, rewards => rewards.goldCard > 0);

    public int GetLeftTicketCount(int maxLevel) => CountLevelsStillPaying(maxLevel, rewards => rewards.star > 0);

    /// <summary>The main levels at which the city's sections start.</summary>
    public List<int>? GetSection(int city)
    {
        if (!CityLevelInfos.TryGetValue(city, out var levels))
            return null;
        return [.. Enumerable.Range(1, levels.Count).Where(level => level == 1 || GroupOf(level) != GroupOf(level - 1))];

        int GroupOf(int level) => levels[level][0].grindGroup;
    }

    /// <summary>The number of the section that holds a main level, from 1.</summary>
    public int GetSectionFromLevel(int city, int level)
    {
        int section = GetSection(city)?.Count(start => start <= level) ?? 0;
        return section > 0 ? section : -1;
    }

    public void GetSectionBeginAndEnd(int city, int section, out int begin, out int end)
    {
        begin = 0;
        end = 0;
        if (GetSection(city) is not { } starts || section < 1 || section > starts.Count)
            return;
        begin = starts[section - 1];
        end = section < starts.Count ? starts[section] - 1 : GetMaxLevelInCity(city);
    }

    /// <summary>Finds a restaurant's first and last main level and answers how many it has.</summary>
    public int GetBeginAndEndLevelFromRestaurant(int city, int restaurant, out int begin, out int end)
    {
        var levels = MainLevels(city).Where(row => row.region == restaurant).Select(row => row.lvl).ToList();
        begin = levels.FirstOrDefault();
        end = levels.Skip(1).LastOrDefault();
        return end - begin + 1;
    }

    /// <summary>The first row of each main level of a city.</summary>
    private IEnumerable<LevelInfo> MainLevels(int city) => CityLevelInfos.GetValueOrDefault(city)?.Values.Select(rows => rows[0]) ?? [];

    private int CountLevelsStillPaying(int maxLevel, Func<Rewards, bool> pays)
    {
        var city = PlayerRuntimeData.PlayerSelectedWorld;
        return Enumerable.Range(1, Math.Max(0, maxLevel)).Count(level =>
        {
            var subLevelsWon = PlayerRuntimeData.GetCityLevelStatus(city, level) - 1;
            return SubLevels(city, level)?.Skip(subLevelsWon).Any(row => pays(row.rewards)) ?? false;
        });
    }
}
