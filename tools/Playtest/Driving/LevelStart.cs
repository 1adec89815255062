using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Playtest.Driving;

/// <summary>How far the kitchen of a <see cref="LevelStart"/> is upgraded.</summary>
public enum Upgrades
{
    /// <summary>As the save has it: not at all, for a new player.</summary>
    AsSaved,

    /// <summary>What the game recommends by this level.</summary>
    Recommended,

    Full,
}

/// <summary>A level to play, and the player who enters it: one who has won all the levels before it.</summary>
public sealed record LevelStart(int Level, int SubLevel = 1, int City = 1)
{
    public Upgrades Upgrades { get; init; }

    /// <summary>The restaurant in which it is played, if not its own.</summary>
    public int? Restaurant { get; init; }

    /// <summary>The boosters chosen before the level.</summary>
    public IReadOnlyList<EProp> Boosters { get; init; } = [];

    /// <summary>The row to play in place of the table's.</summary>
    public LevelInfo? Row { get; init; }

    /// <summary>Changes a copy of the level's row, or the save, just before the scene loads.</summary>
    public Action<LevelInfo>? Change { get; init; }

    /// <summary>Readies the loaded save for the level, and answers the name of its scene.</summary>
    internal string Prepare()
    {
        PlayerRuntimeData.PlayerSelectedWorld = City;
        if (Common.CheckIsActivityWorld(City))
            WinWayOnEventMap();
        else
            WinCityLevels();
        PlayerRuntimeData.PlayerSelectedLevel = Level;
        PlayerRuntimeData.LastEnterMaxLevel(Level, City);

        LevelInfo original = Row ?? PlayerRuntimeData.GetLevelInfoFromCityLevel(City, Level, SubLevel)
            ?? throw new ArgumentException($"City {City} has no level {Level}-{SubLevel}.");
        LevelInfo row = CopyOf(original);
        if (Restaurant is { } restaurant && restaurant != row.region)
            MoveTo(restaurant, row);
        PlayerRuntimeData.LevelInfo = row;
        Equip(row.region);
        PropManager.Init();
        foreach (var booster in Boosters)
        {
            PropManager.AddProp((int)booster, 1);
            PropManager.UseProp((int)booster, BoostUsedLocation.LEVEL_START);
        }
        Change?.Invoke(row);
        return Common.GameScenePreName + row.region;
    }

    /// <summary>Has a level played in another restaurant, with the dishes of that one.</summary>
    private static void MoveTo(int restaurant, LevelInfo row)
    {
        row.region = restaurant;
        row.orders.fixedOrders = null;
        row.orders.dishGroupWeight = null;
        PlayerRuntimeData.MakeWorldInfoIfNull(PlayerRuntimeData.GetCityFromRegion(restaurant));
    }

    /// <summary>Gives the restaurant its upgrades.</summary>
    internal void Equip(int shop)
    {
        PlayerRuntimeData.MakeShopInfoIfNull(shop);
        foreach (var device in CDManager.Table<MachineInfoTable>().MachineInfo.Where(row => row.region == shop))
        {
            var number = MachineInfoTable.GetDeviceIDFromTableID(device.id);
            Raise(PlayerRuntimeData.PlayerDeviceLevel(shop, number), device.recomLevels,
                () => PlayerRuntimeData.PlayerUpgradeDevice(shop, number));
        }
        foreach (var food in CDManager.Table<IngredientInfoTable>().IngredientInfo.Where(row => row.region == shop))
        {
            var level = PlayerRuntimeData.PlayerIngredientLevel(shop, food.num);
            Raise(level, food.recomLevels, () => PlayerRuntimeData.PlayerUpgradeIngredient(shop, food.num));
        }
    }

    /// <summary>
    /// The game plays a city's row itself, with the rush, the hints and the gold from combos that a tournament's copy goes without.
    /// </summary>
    private static LevelInfo CopyOf(LevelInfo row)
    {
        var copy = LevelInfo.DeepClone(row);
        copy.hintTextId = row.hintTextId;
        copy.orders.minCombo = row.orders.minCombo;
        copy.orders.maxCombo = row.orders.maxCombo;
        copy.orders.numOfVistors = row.orders.numOfVistors;
        copy.orders.refreshTime = row.orders.refreshTime;
        copy.orders.rushAfter = row.orders.rushAfter;
        return copy;
    }

    private void WinCityLevels()
    {
        var statuses = PlayerRuntimeData.GetLevels(City);
        statuses.AddRange(Enumerable.Repeat(0, Math.Max(0, Level - statuses.Count)));
        for (var i = 0; i < Level - 1; i++)
            statuses[i] = Math.Max(statuses[i], (int)ELevelStatus.LS_Passed1);
        statuses[Level - 1] = SubLevel;

        // The boosters that it introduces would mix with those that are told.
        PlayerRuntimeData.NoteGivenProp(City, Level);
    }

    /// <summary>There the upgrades come with the way. All of them are there at its end.</summary>
    private void WinWayOnEventMap()
    {
        LevelInfoTable table = CDManager.Table<LevelInfoTable>();
        List<LevelInfo> map = [.. table.CityLevelInfos[City].Values.Select(Enumerable.First)];
        PlayerRuntimeData.MakeNewActivityMapInfo(City);
        foreach (LevelInfo level in Upgrades == Upgrades.Full ? map : map.FindAll(LeadsHere))
            PlayerRuntimeData.UpdateActivityMapMaxLevel(City, level.lvl);

        bool LeadsHere(LevelInfo level) => table.GetNextLevelInfo(level).Exists(next => next.lvl == Level || LeadsHere(next));
    }

    private void Raise(int level, List<int> recommendedFrom, Action upgrade)
    {
        var wanted = Upgrades switch
        {
            Upgrades.Full => Common.MaxVaildDeviceLv,
            Upgrades.Recommended => 1 + recommendedFrom.Count(from => from <= Level),
            _ => level,
        };
        for (int current = level; current < wanted; current++)
            upgrade();
    }
}
