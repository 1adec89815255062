using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

// The status of every main level, and which of them can be seen, selected and played. A city of -1 means the selected one.
public static partial class PlayerRuntimeData
{
    internal const int LevelLocked = 0;
    internal const int LevelOpen = 1;
    internal const int LevelOneStar = 2;
    internal const int LevelTwoStars = 3;
    internal const int LevelFinished = 4;

    /// <summary>The map shows levels in blocks, each opened by keys.</summary>
    private const int LevelButtonsPerCity = 100;

    // The best progress travels to the leaderboard as one number: city, main level and stars.
    internal const int PackedCityShift = 12;
    internal const int PackedLevelShift = 4;

    /// <summary>The restaurant that has three stars in every level and whose poster and reward are still to come, or 0.</summary>
    public static int sCongratulateRestaurant
    {
        get => SaveDataRef?.CongratulateRestaurant ?? 0;
        set => ChangeAndSave(SaveDataRef, record => record.CongratulateRestaurant = value == 0 ? null : value);
    }

    public static ref int PlayerBlueBtnLevel => ref Selection.BlueButtonLevel;

    /// <summary>The selected main level, or -1. A level that the selected city does not have is not taken.</summary>
    public static int PlayerSelectedLevel
    {
        get => Selection.Level;
        set
        {
            if (IsVaildLevel(value))
                Selection.Level = value;
        }
    }

    /// <summary>The level to play: the one that was set, else the next sub-level of the selected main level.</summary>
    public static LevelInfo? LevelInfo
    {
        get
        {
            if (Selection.LevelInfo is { } chosen)
                return chosen;
            int subLevel = IsOnEventMap ? 0 : Math.Min(PlayerLevelInfo(PlayerSelectedLevel), Common.PerLevelMaxStatus);
            return GetLevelInfoFromCityLevel(PlayerSelectedWorld, PlayerSelectedLevel, subLevel);
        }
        set => Selection.LevelInfo = value;
    }

    /// <summary>The restaurant of <see cref="LevelInfo"/>, or -1.</summary>
    public static int LevelRegion => LevelInfo?.region ?? -1;

    private static SelectionState Selection => Session.Get<SelectionState>();

    internal static IEventMap EventMap => FeatureList.Of<IEventMap>().Single();

    /// <summary>
    /// Sets the level to play to what it is now. One that no panel has chosen is looked up by its stars, and would turn into the next one
    /// as it is won.
    /// </summary>
    public static LevelInfo? SettleLevel()
    {
        Selection.LevelInfo = LevelInfo;
        return Selection.LevelInfo;
    }

    public static bool IsVaildLevel(int level) => level >= 1 && level <= AllLevels.GetMaxLevelInCity(PlayerSelectedWorld);

    public static LevelInfo? GetLevelInfoFromCityLevel(int city, int level, int subLvl)
    {
        int restaurant = GetRegionId(city, level);
        return restaurant > 0 ? AllLevels.GetLevelInfo(LevelInfoTable.MakeLevelID(restaurant, level, subLvl)) : null;
    }

    /// <summary>The restaurant of a main level, or -1.</summary>
    public static int GetRegionId(int cityId, int level) => AllLevels.GetRestaurantFromMainLevel(cityId, level);

    /// <summary>The status of a main level of the selected city: 0 locked, 1 open, 2 to 4 passed; -1 when it has none.</summary>
    public static int PlayerLevelInfo(int Level) => IsOnEventMap ? LevelOpen : StatusOf(PlayerSelectedWorld, Level) ?? -1;

    public static int GetCityLevelStatus(int level) => PlayerLevelInfo(level);

    /// <summary>The status of a main level of any city; one that is not reached yet counts as locked.</summary>
    public static int PlayerLevelInfoByCity(int cityId, int level)
    {
        if (level < 1 && City(cityId) is not null)
            return -1;
        return StatusOf(cityId, level) ?? LevelLocked;
    }

    public static int GetCityLevelStatus(int city, int level) => PlayerLevelInfoByCity(city, level);

    public static List<int> GetLevels(int cityId) => City(cityId)?.Levels ?? [];

    public static int GetLevelsCount(int cityId) => City(cityId)?.Levels.Count ?? 0;

    /// <summary>Raises a level of the selected city by one step (any status, when forced) and opens the next; the caller saves.</summary>
    public static void PlayerLevelInfo(int Level, int Status, bool IsForce = false)
    {
        if (StatusOf(PlayerSelectedWorld, Level) is not { } current)
            return;
        MarkDirty();
        if (Status is >= LevelLocked and <= LevelFinished && (IsForce || Status == current + 1))
            GetLevels(PlayerSelectedWorld)[Level - 1] = Status;
        NewLevelUsable();
    }

    public static void AddNewLevels(int cityId, int status) => City(cityId)?.Levels.Add(status);

    /// <summary>Opens the main level after the highest passed one, if it is on the map.</summary>
    public static void NewLevelUsable(int cityId = -1)
    {
        cityId = OrSelected(cityId);
        var next = PlayerPassedMaxLevel(cityId) + 1;
        if (StatusOf(cityId, next) == LevelLocked && next <= AllLevels.GetMaxLevelInCity(cityId))
            GetLevels(cityId)[next - 1] = LevelOpen;
    }

    /// <summary>Puts the main levels up to <paramref name="newLevel"/> on the map, locked but for the next one to play.</summary>
    public static void UnlockNewLevels(int newLevel, int cityId = -1)
    {
        Log.Info($"UnlockNewLevels {newLevel}");
        if (City(OrSelected(cityId)) is not { } city || city.Levels.Count >= newLevel)
            return;
        PadTo(city.Levels, newLevel);
        NewLevelUsable(city.ID);
        Save();
    }

    /// <summary>Puts every main level on the map that the city's keys have opened.</summary>
    public static void UnlockNewWatchMaxLevels(int cityId = -1)
    {
        if (City(OrSelected(cityId)) is { } city)
            UnlockNewLevels(Math.Min(AllLevels.GetMaxLevelInCity(city.ID), PlayerCanWatchMaxLevel(city.ID)), city.ID);
    }

    /// <summary>How many main levels are on the map.</summary>
    public static int PlayerMaxLevel(int cityId = -1) => GetLevelsCount(OrSelected(cityId));

    /// <summary>The highest passed main level, or 0.</summary>
    public static int PlayerPassedMaxLevel(int cityId = -1) =>
        SaveDataRef is null ? -1 : HighestPassed(City(OrSelected(cityId))?.Levels);

    /// <summary>The highest main level that is not locked, or -1.</summary>
    public static int PlayerLastChooseMaxLevel(int cityId = -1)
    {
        int index = City(OrSelected(cityId))?.Levels.FindLastIndex(status => status > LevelLocked) ?? -1;
        return index >= 0 ? index + 1 : -1;
    }

    /// <summary>
    /// The highest main level with a star left to win that no campaign locks; with <paramref name="canMaxLevel"/> any open one.
    /// </summary>
    public static int PlayerCanSelectedMaxLevel(int cityId = -1, bool canMaxLevel = false)
    {
        if (SaveDataRef is null)
            return -1;
        if (canMaxLevel)
            return Math.Max(PlayerLastChooseMaxLevel(cityId), 0);

        cityId = OrSelected(cityId);
        var lockedFrom = CampaignLock.FirstLevel(out _);
        for (var level = GetLevelsCount(cityId); level >= 1; level--)
        {
            int status = StatusOf(cityId, level) ?? LevelLocked;
            bool hasStarLeft = status is > LevelLocked and < LevelFinished;
            if (hasStarLeft && (lockedFrom == -1 || LevelID(cityId, level, status) < lockedFrom))
                return level;
        }
        return 0;
    }

    /// <summary>The id of the next sub-level of <see cref="PlayerCanSelectedMaxLevel"/>, or -1.</summary>
    public static int GetMaxCanSelectLevelID()
    {
        var level = PlayerCanSelectedMaxLevel();
        return LevelID(PlayerSelectedWorld, level, PlayerLevelInfo(level));
    }

    /// <summary>The highest main level that the city's keys show on the map.</summary>
    public static int PlayerCanWatchMaxLevel(int cityId = -1)
    {
        if (SaveDataRef is null)
            return -1;
        if (City(OrSelected(cityId)) is not { } city)
            return LevelInfoTable.LevelsPerBlock;
        if (city.Keys == AllLevels.GetCurrentCityMaxKey(city.ID))
            return Math.Max(AllLevels.GetMaxLevelInCity(city.ID), LevelInfoTable.LevelsPerBlock);

        var highestGate = 0;
        foreach (var row in AllLevels.LevelInfo)
        {
            if (row.cityId == city.ID && row.goldCardsNeeded != 0 && row.goldCardsNeeded <= city.Keys)
                highestGate = Math.Max(highestGate, row.lvl);
        }
        return highestGate - highestGate % LevelInfoTable.LevelsPerBlock + LevelInfoTable.LevelsPerBlock;
    }

    public static int LastEnterMaxLevel() => LastEnterMaxLevelByWorld(PlayerSelectedWorld);

    public static int LastEnterMaxLevelByWorld(int cityId) =>
        Common.CheckIsActivityWorld(cityId) ? EventMap.ReachedLevel(cityId) : City(cityId)?.LastEnterMaxLevel ?? -1;

    /// <summary>Notes that a main level was entered.</summary>
    public static void LastEnterMaxLevel(int enterLevel, int cityId = -1)
    {
        if (City(OrSelected(cityId)) is { } city)
            city.LastEnterMaxLevel = Math.Max(city.LastEnterMaxLevel, enterLevel);
    }

    public static int LastPassedMaxLevel() => LastPassedMaxLevelByWorld(PlayerSelectedWorld);

    public static int LastPassedMaxLevelByWorld(int cityId) =>
        Common.CheckIsActivityWorld(cityId) ? EventMap.PassedLevel(cityId) : City(cityId)?.LastPassedMaxLevel ?? -1;

    /// <summary>Notes that a main level of the selected city was passed.</summary>
    public static void LastPassedMaxLevel(int passedLevel)
    {
        if (City(PlayerSelectedWorld) is { } city)
            city.LastPassedMaxLevel = Math.Max(city.LastPassedMaxLevel, passedLevel);
    }

    public static int GetPassedMaxLevelFromServerData(int cityId = -1) => PassedMaxLevelIn(ServerData, OrSelected(cityId));

    public static int PassedMaxLevelIn(TmSaveData.TableItem? record, int cityId) =>
        CityOf(record, cityId) is { } city ? HighestPassed(city.Levels) : -1;

    /// <summary>The furthest passed level, as <see cref="PackLevel"/> writes it.</summary>
    public static int PlayerRealPassedMaxLevelInCity()
    {
        for (var city = CanSelectWorld(); city >= 1; city--)
        {
            int level = PlayerPassedMaxLevel(city);
            if (level > 0)
                return PackLevel(city, level, PlayerLevelInfoByCity(city, level) - 1);
        }
        return PackLevel(1, 1, 1);
    }

    /// <summary>A level as one number: city × 4096 + main level × 16 + stars.</summary>
    public static int PackLevel(int city, int level, int stars) => (city << PackedCityShift) + (level << PackedLevelShift) + stars;

    /// <summary>A number of <see cref="PackLevel"/> as the player reads it: "London 12-2".</summary>
    public static string PlayerStatisticsMaxLevelToString(int MaxLevel) =>
        $"{LanguageManager.Instance.GetCityName((MaxLevel >> PackedCityShift) & 0xF)} "
        + $"{(MaxLevel >> PackedLevelShift) & 0xFF}-{MaxLevel & 0xF}";

    public static int PlayerGetTotalStars() => SumOverCities(city => StarsIn(city));

    /// <summary>Whether every level of a restaurant of the selected city has all three stars.</summary>
    public static bool IsPassedAllDiffFromRestautant(int restaurant) =>
        RestaurantReaches(PlayerSelectedWorld, restaurant, LevelFinished);

    /// <summary>Whether every level of a restaurant of any city is passed.</summary>
    public static bool isPassedLevelInShopId(int Shopid) => RestaurantReaches(GetCityFromRegion(Shopid), Shopid, LevelOneStar);

    /// <summary>Notes the newest level button shown, as city × 100 + level.</summary>
    public static void SetLevelShow(int newLvId)
    {
        if (SaveDataRef is not { } record)
            return;
        int newest = record.BtnShowLevels == 0 ? LevelButtonsPerCity + 1 : record.BtnShowLevels;
        record.BtnShowLevels = Math.Max(newest, newLvId);
    }

    /// <summary>The newest level button shown; 0 when it lies in a later city.</summary>
    public static int GetLevelShowId(int cityId = -1)
    {
        if (SaveDataRef is not { BtnShowLevels: var newest })
            return -1;
        return OrSelected(cityId) < newest / LevelButtonsPerCity ? 0 : newest;
    }

    private static int StarsIn(TmSaveData.WorldInfo city) => city.Levels.Sum(status => Math.Max(status - 1, 0));

    private static int? StatusOf(int cityId, int level) =>
        City(cityId) is { } city && level >= 1 && level <= city.Levels.Count ? city.Levels[level - 1] : null;

    private static int LevelID(int cityId, int level, int status) =>
        GetLevelInfoFromCityLevel(cityId, level, LevelInfoTable.FixedSubLevel(status))?.id ?? -1;

    private static int HighestPassed(List<int>? levels)
    {
        int lastIndex = levels?.FindLastIndex(status => status > LevelOpen) ?? -1;
        return lastIndex + 1;
    }

    private static bool RestaurantReaches(int city, int restaurant, int status) =>
        AllLevels.GetBeginAndEndLevelFromRestaurant(city, restaurant, out var first, out var last) > 0
        && AllLevelsReach(city, first, last, status);

    internal static bool AllLevelsReach(int city, int first, int last, int status)
    {
        for (var level = first; level <= last; level++)
        {
            if (PlayerLevelInfoByCity(city, level) < status)
                return false;
        }
        return true;
    }

    private sealed class SelectionState
    {
        public int World;
        public int Level = -1;
        public int BlueButtonLevel;
        public LevelInfo? LevelInfo;

        /// <summary>Forgets what was selected in another save.</summary>
        public void Clear()
        {
            World = 0;
            Level = -1;
            BlueButtonLevel = 0;
            LevelInfo = null;
        }
    }
}
