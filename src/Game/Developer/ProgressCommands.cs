/*
 * Changes the player's progress directly: passed levels, finished tutorials, upgrades, or a wiped
 * save. JumpLevel and changeToSelectCity share PassUpTo, which writes levels into the selected
 * city and saves, and FinishTutorialsUpTo, which ticks off the optional tutorials met on the way.
 * Both therefore depend on PlayerRuntimeData.PlayerSelectedWorld being set before PassUpTo is
 * called. Festival cities take a path of their own through JumpActivityLevel.
 */
using System.Collections.Immutable;
using Harborbite.City;
using Harborbite.City.LevelSelect;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Events.Festival;
using Harborbite.GoldExchange;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Developer;

/// <summary>The developers' commands that move a player through the game.</summary>
internal static class ProgressCommands
{
    private const int Done = 1;
    /// <summary>
    /// An ingredient's id is this number plus a hundred for each restaurant plus the food's own id:
    /// food 5 of restaurant 2 has 3000205.
    /// </summary>
    private const int FirstIngredientId = 3000000;
    private const int IdsPerRestaurant = 100;
    private const int CityTutorial = 2220;

    private static readonly ImmutableArray<int> firstForcedTutorials = [1004, 1013, 1018, 1035, 1043, 1055];
    internal static readonly ImmutableArray<int> FirstOptionalTutorials = [2004, 2150, 2151, 2152, 2153, 2154, 2190];

    /// <summary>The optional tutorials, each with the level at which a player meets it.</summary>
    internal static readonly ImmutableArray<(int Level, int Id)> TutorialsOnTheWay =
        [(5, 2210), (5, 2211), (7, 2150), (10, 2151), (11, 2135), (11, 2171), (19, 2153), (21, 2170), (26, 2154), (39, 2152), (76, 2155)];

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public static void JumpBeginner() => SkipTutorials(firstForcedTutorials, FirstOptionalTutorials);

    /// <summary>
    /// Unlike JumpBeginner, which uses the fixed lists above, this takes the ids from the tutorial
    /// table.
    /// </summary>
    public static void JumpAllBeginner()
    {
        var table = CDManager.Table<TutorialInfoTable>();
        SkipTutorials(table.GetFirstForceTutorialIDs().Values, table.GetOptionalTutorialIds());
    }

    /// <summary>Passes the levels of the selected city up to this one, and opens its panel on a map.</summary>
    public static void JumpLevel(int level, int? status)
    {
        int city = PlayerRuntimeData.PlayerSelectedWorld;
        int last = Levels.GetMaxLevelInCity(city);
        // A city without levels in the table leaves the player's progress as it is.
        if (last == 0)
            return;
        if (Common.CheckIsActivityWorld(city))
        {
            JumpActivityLevel(city, Math.Min(level, last));
            return;
        }
        // A level below 1 stands for the last one, and a higher one than the city has is cut down:
        // of 40 levels, 0 and 55 both give 40, while 12 stays 12.
        level = level >= 1 ? Math.Min(level, last) : last;
        // Leaving out the status does more than choose LS_Passed2: it also turns on the debug
        // activity, with type 1. A given status turns it off.
        PlayerRuntimeData.DebugActivityEnable = status is null;
        PlayerRuntimeData.DebugActivityType = status is null ? 1 : 0;
        PassUpTo(level, status ?? (int)ELevelStatus.LS_Passed2);
        FinishTutorialsUpTo(level);
        // Progress is already saved here; without the main map in the scene there are no buttons
        // to refresh, and the panel stays closed.
        if (Scenes.Find<MainSceneManager>() is not { } map)
            return;
        for (int button = 1; button <= PlayerRuntimeData.PlayerMaxLevel(); button++)
            map.Path.InitSelBtnLevel(button);
        UIManager.OpenPanel(Common.LevelSelectPanel);
    }

    public static void changeToSelectCity(int city)
    {
        if (!MainSceneManager.CanShow(city))
            return;
        for (int passed = PlayerRuntimeData.GetLastActiveCity(); passed < city; passed++)
        {
            // PassUpTo takes no city, so the selection has to move along with the loop. It is set
            // to the wanted city only afterwards.
            PlayerRuntimeData.PlayerSelectedWorld = passed;
            PassUpTo(Levels.GetMaxLevelInCity(passed), (int)ELevelStatus.LS_Passed3);
        }
        PlayerRuntimeData.PlayerSelectedWorld = city;
        // PassUpTo leaves the last level of the city before selected, so the choice goes back to
        // the first.
        PlayerRuntimeData.PlayerSelectedLevel = 1;
        // The highest possible number lets every entry of TutorialsOnTheWay through, whatever its
        // level.
        FinishTutorialsUpTo(int.MaxValue);
        BeginnerGuideManager.FinshedOptTutorial(CityTutorial);
        Global.JumpSceneAsync(Common.GetCitySceneName(city));
    }

    /// <param name="level">Without one, everything gets its highest.</param>
    public static void UpgradeShopDevice(int restaurant, int? level)
    {
        int selected = PlayerRuntimeData.PlayerSelectedWorld;
        TmSaveData.WorldInfo? city = PlayerRuntimeData.SaveDataRef?.PlayerWorldInfos.Worlds.Find(world => world.ID == selected);
        // Nothing is changed or saved if the selected city or the restaurant is not in the save.
        if (city?.Shops.Find(known => known.ID == restaurant) is not { } shop)
            return;
        int offset = restaurant * IdsPerRestaurant;
        var ingredients = CDManager.Table<IngredientInfoTable>();
        // Without a level, int.MaxValue stands in and the minimum brings it down to the device's
        // top level.
        foreach (var device in shop.Devices)
            device.Level = Math.Min(level ?? int.MaxValue, UpgradeSave.TopDeviceLevel(restaurant, device.ID));
        foreach (var food in shop.Ingredients)
            food.Level = level ?? ingredients.GetMaxLevel(FirstIngredientId + offset + food.ID);
        PlayerRuntimeData.Save();
    }

    public static void cleanSaveData()
    {
        DeviceUpgradePanel.UnlockItemIDs.Clear();
        PlayerRuntimeData.ForbidSaveData = true;
        // The save in memory and its file go before Load runs, so that it does not start from
        // either.
        PlayerRuntimeData.SaveDataRef = null;
        TmFileManager.Instance.DeleteSaveFile();
        TmFileManager.IsLoadedSave = false;
        PlayerRuntimeData.Load(isDebugClean: true);
        PlayerRuntimeData.DelayLoad(reloadConfigData: true, reloadBeginnerGuide: true);
        Global.SetPowerRevTime(0);
        ExchangeLastCityGoldManager.Instance.EndActive();

        // The next start would else bring the old progress back from the cloud.
        Global.FBPFmanager.StartToUpLoadFile(UpLoadReason.ForceUp);
        Global.JumpSceneAsync(Common.GetCitySceneName(1));
    }

    /// <summary>Passes the levels of the festival's map before this one, and opens its panel.</summary>
    private static void JumpActivityLevel(int city, int level)
    {
        // This works only while a festival map exists; elsewhere nothing is recorded.
        if (ActivitySceneManager.instance is not { } map)
            return;
        // The level itself is left unpassed: for level 5, levels 1 to 4 are recorded and 5 is
        // offered to play.
        for (int passed = 1; passed < level; passed++)
            PlayerRuntimeData.UpdateActivityMapMaxLevel(city, passed);
        map.UpdateActivityLevel();
        UIManager.CheckOpenActivityLevelPanel(level);
    }

    private static void PassUpTo(int level, int status)
    {
        PlayerRuntimeData.PlayerKeys(level, IsInc: false);
        PlayerRuntimeData.UnlockNewLevels(LevelInfoTable.BlockEnd(level));
        // Levels up to the highest passed one keep their status. With 7 passed and 10 wanted, 8
        // and 9 are written here and 10 below; with 5 wanted the loop does nothing and only level
        // 5 is rewritten.
        for (int before = PlayerRuntimeData.PlayerPassedMaxLevel() + 1; before < level; before++)
            PlayerRuntimeData.PlayerLevelInfo(before, status, IsForce: true);
        PlayerRuntimeData.PlayerLevelInfo(level, status, IsForce: true);
        PlayerRuntimeData.PlayerSelectedLevel = level;
        PlayerRuntimeData.LastEnterMaxLevel(level);
        PlayerRuntimeData.Save();
    }

    /// <summary>
    /// The bound is inclusive: level 11 finishes six tutorials, among them both of level 11.
    /// </summary>
    private static void FinishTutorialsUpTo(int level)
    {
        foreach ((_, int id) in TutorialsOnTheWay.Where(tutorial => tutorial.Level <= level))
            BeginnerGuideManager.FinshedOptTutorial(id);
    }

    private static void SkipTutorials(IEnumerable<int> forced, IEnumerable<int> optional)
    {
        foreach (int id in forced)
            PlayerRuntimeData.SetBeginnerGuideStatus(id, Done);
        foreach (int id in optional)
            PlayerRuntimeData.SaveOptionalBeginnerGuide(id, Done);
        // The guide is initialised anew only after all ids are marked, so that it starts from the
        // new statuses.
        BeginnerGuideManager.Init(forceInit: true);
        UIManager.ClosePanel(Common.BeginnerGuidePanel);
        PlayerRuntimeData.PlayerLocalName(ProfileSave.AnonymousName, needUp: true);
        Global.RefreshScene();
    }
}
