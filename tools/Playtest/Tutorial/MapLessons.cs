/*
 * Brings a player to where a lesson of the map, the world or the yacht can open. A table leads
 * from the lesson's trigger to a way of playing, which BringAbout runs with the lesson's
 * parameter; Includes answers from the same table. The ways set up progress directly and leave the
 * last act to the driver, so that the game's own trigger does the opening. Lessons.MeetLesson
 * marks the other lessons as done before and waits for this one afterwards.
 */
using System.Collections.Frozen;
using Harborbite.City;
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.GoldExchange;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;
using static Harborbite.ConfigureTable.TriggerType;

namespace Harborbite.Playtest.Tutorial;

/// <summary>What a new player does to meet a lesson of the map, with the levels on the way counted as won.</summary>
public static class MapLessons
{
    /// <summary>
    /// A building's number has its city in the hundreds, so 203 / 100 gives city 2.
    /// </summary>
    private const int EarlyLevel = 4, LevelBeforeLandmark = 20, BuildingsPerCity = 100;

    /// <summary>The panels of the map and the world whose opening is reported. All others belong to levels.</summary>
    private const int NewCity = 2, DiamondsForGold = 13;

    private const int WithCat = 4;

    /// <summary>For each trigger, the way to it; the number is the step's parameter.</summary>
    private static readonly FrozenDictionary<TriggerType, Action<GameDriver, int>> ways =
        new Dictionary<TriggerType, Action<GameDriver, int>>
        {
            [FirstUnlockProp] = (game, booster) => Open(game, CDManager.Table<BoosterInfoTable>().GetUsableMinLevel(booster)),
            [SelectLevelPanle] = TakeGift,
            [SelectLevel2and3] = (game, _) => ChooseWonLevel(game),
            [FindKey] = MissKey,
            [ReduceEnergyInMap] = (game, _) => LoseAndLeave(game),
            [CanUnlockBuilding] = (game, _) => Win(game, city: 1, LevelBeforeLandmark),
            [CityPassed] = FinishCity,
            [UnlockNewCity] = ArriveAfter,
            [LevelUsable] = Open,
            [FirstExchangePanel] = (game, _) => OfferExchange(game, city: 2),
            [EnterPanel] = OpenPanel,
            [FirstBeginYacht] = AwaitShip,
            [TicketCount] = GiveTickets,
            [EnterHomeScene] = BoardYacht,
            [FirstTigerMachine] = (game, _) => game.EnterYacht(),
            [UnlockYachtItem] = PlacePiece,
            [ShipChangeTier] = (game, _) => ChangeDeck(game),
            [UnlockBuilding] = (game, building) => OpenFirstRestaurant(game, building / BuildingsPerCity),
        }.ToFrozenDictionary();

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    /// <summary>
    /// Decides between this class and LevelLessons. Both have EnterPanel lessons, so there the
    /// parameter counts as well: 13 belongs here, while 4, a level's timer, does not.
    /// </summary>
    public static bool Includes(TutorialInfo lesson) =>
        ways.ContainsKey((TriggerType)lesson.trigger)
        && (lesson.trigger != (int)EnterPanel || (lesson.triggerParameter is NewCity or DiamondsForGold));

    /// <summary>
    /// Only for lessons that Includes accepts; a trigger without an entry throws.
    /// </summary>
    public static void BringAbout(GameDriver game, TutorialInfo lesson) => ways[(TriggerType)lesson.trigger](game, lesson.triggerParameter);

    /// <summary>
    /// Lets Lessons.KnowThoseOf tell which lessons lie behind a player. The parameter is read
    /// according to the trigger, as a booster, level, city or building: UnlockNewCity with 1 gives
    /// city 2.
    /// </summary>
    public static int FirstCityOf(TutorialInfo lesson) => ((TriggerType)lesson.trigger, lesson.triggerParameter) switch
    {
        (FirstUnlockProp, var booster) => Levels.GetLevelInfo(CDManager.Table<BoosterInfoTable>().GetUsableMinLevel(booster))!.cityId,
        (SelectLevelPanle or FindKey or LevelUsable or FirstBeginYacht, var level) => Levels.GetLevelInfo(level)!.cityId,
        (UnlockNewCity, var cityBefore) => cityBefore + 1,
        (UnlockBuilding, var building) => building / BuildingsPerCity,
        (FirstExchangePanel, _) or (EnterPanel, NewCity) => 2,
        _ => 1,
    };

    /// <summary>Onto the map of a player who has taken every gift and seen every offer up to this level.</summary>
    private static void ComeTo(GameDriver game, int city, int level)
    {
        // One key for each level before this one, so the player stands at the given level without
        // having won it.
        game.EnterCity(city, keys: level - 1);
        // An exchange that could open by itself is begun here, before its panel can get in the way
        // of later taps.
        if (ExchangeLastCityGoldManager.Instance.CanAutoOpenPanel(city))
            ExchangeLastCityGoldManager.Instance.BeginActiveByCityID(city);
        for (int before = 1; before <= level; before++)
            PlayerRuntimeData.NoteGivenProp(city, before);
    }

    private static void Win(GameDriver game, int city, int level)
    {
        ComeTo(game, city, level);
        game.ReturnFromWin(level);
    }

    private static void Open(GameDriver game, int levelId)
    {
        LevelInfo level = Levels.GetLevelInfo(levelId)!;
        // Wins the level before, so that the wanted one becomes playable on the return. For level
        // 8 the player comes with 6 keys and returns as the winner of level 7.
        Win(game, level.cityId, level.lvl - 1);
    }

    /// <summary>The level's panel opens by itself after the gift.</summary>
    private static void TakeGift(GameDriver game, int levelId)
    {
        Open(game, levelId);
        LevelInfo level = Levels.GetLevelInfo(levelId)!;
        // The gift is still there because ComeTo noted those up to the level before only.
        TapOnMap(game, $"{LevelBtn.NameOf(level.cityId, level.lvl)}/SelBtnProp/PropBtn");
    }

    private static void ChooseWonLevel(GameDriver game)
    {
        // Arrives one level further on, with four keys, so that level 4 is already won when it is
        // tapped.
        ComeTo(game, city: 1, EarlyLevel + 1);
        TapOnMap(game, LevelBtn.NameOf(1, EarlyLevel));
    }

    /// <summary>Wins the last level before a building, and has left an earlier one before its key.</summary>
    private static void MissKey(GameDriver game, int levelId)
    {
        LevelInfo last = Levels.GetLevelInfo(levelId)!;
        ComeTo(game, last.cityId, last.lvl);
        // Takes the nearest earlier level whose key comes after its first sublevel, since only
        // such a level can be passed once and still lack its key. Throws if there is none.
        int missed = Enumerable.Range(1, last.lvl - 1).Last(level => Levels.GetRewardGoldenCardSubLevel(last.cityId, level) > 1);
        PlayerRuntimeData.GetLevels(last.cityId)[missed - 1] = (int)ELevelStatus.LS_Passed1;
        // Keeps the number of keys in step with the level set back above: before level 10 the
        // player has 9 keys, and now 8. Both must be done before the return, which shows the map
        // with the gap.
        PlayerRuntimeData.PlayerKeys(-1);
        game.ReturnFromWin(last.lvl);
    }

    private static void LoseAndLeave(GameDriver game)
    {
        ComeTo(game, city: 1, EarlyLevel);
        // With a time limit of 1 the level is lost without any cooking. The two panels that follow
        // are then left in the order in which they appear.
        game.EnterLevel(new LevelStart(EarlyLevel) { Change = level => level.limits.timer = 1 });
        game.TapWhenReady($"{Common.WaitFinishPanel}/BG/CloseBtn");
        game.TapWhenReady($"{Common.GameFailPanel}/BG/LevelSelectInfo/LevelSelectExitBtn");
    }

    private static void FinishCity(GameDriver game, int city)
    {
        // The city's highest number of keys serves as the number of its last level.
        Win(game, city, Levels.GetCurrentCityMaxKey(city));
        game.TapWhenReady(Common.CityPassRewardPanel);
    }

    private static void ArriveAfter(GameDriver game, int cityBefore)
    {
        // The festival has a map of its own that is entered directly, not by a tap on the world
        // map.
        if (cityBefore + 1 == FestivalWays.Map)
            game.EnterFestival();
        else
            SailTo(game, cityBefore + 1);
    }

    private static void SailTo(GameDriver game, int city)
    {
        // Starts in the city before with all its keys, so that the next one can be entered: for
        // city 2, all keys of city 1.
        game.EnterWorldMap(keys: Levels.GetCurrentCityMaxKey(city - 1), city: city - 1);
        game.TapWhenReady($"City{city}");
    }

    /// <summary>The ship comes in from the sea.</summary>
    private static void AwaitShip(GameDriver game, int levelId)
    {
        int before = Levels.GetLevelInfo(levelId)!.lvl - 1;
        ComeTo(game, city: 1, before);
        // Set between arrival and return, so that the map finds it at 0 when the win brings the
        // player back.
        PlayerRuntimeData.ShipShopType(0);
        game.ReturnFromWin(before);
    }

    private static void GiveTickets(GameDriver game, int tickets)
    {
        ComeTo(game, city: 1, EarlyLevel);
        // Given before the return, so that the map is entered again with the tickets in hand.
        PlayerRuntimeData.PlayerTickets(tickets);
        game.ReturnFromWin(EarlyLevel);
    }

    private static void BoardYacht(GameDriver game, int occasion)
    {
        if (occasion == WithCat)
        {
            // Added before boarding, so that the player already owns them when the yacht opens.
            foreach (int item in (int[])[101401, 101501])
                PropManager.AddProp(item, 1);
        }
        game.EnterYacht();
    }

    private static void PlacePiece(GameDriver game, int piece)
    {
        TaskInfoTable tasks = CDManager.Table<TaskInfoTable>();
        // The index is also the number of tasks ahead: a piece whose task has index 3 is reached
        // with 3 tasks before it.
        int before = tasks.Rows.FindIndex(task => tasks.WorkOf(task.id) == (ETaskActionType.TAT_ActivateItem, piece));
        game.EnterYacht(before, tickets: 100);
        game.TapWhenReady("LeftPanel/TaskBtn");
        game.TapWhenReady("PayBtn");
        game.TapWhenReady($"{Common.HomeItemSkinDialog}/BG/OkBtn");

        // The gifts of the tasks before it come as well.
        game.TapAndSettle(Common.RewardsPanel);
        game.TapWhenReady(Common.RewardsPanel);
    }

    private static void ChangeDeck(GameDriver game)
    {
        game.EnterYacht();
        game.TapWhenReady("LeftPanel/FloorBtn");
    }

    private static void OpenPanel(GameDriver game, int panel)
    {
        if (panel == NewCity)
        {
            game.EnterWorldMap(keys: Levels.GetCurrentCityMaxKey(1));
            return;
        }
        // Includes lets only two panels through, so this is DiamondsForGold. Without gold but with
        // 100 diamonds, the tap on the gold upgrade leads to the offer to pay the other way.
        ComeTo(game, city: 1, EarlyLevel);
        PlayerRuntimeData.PlayerGolds(0, IsInc: false);
        PlayerRuntimeData.PlayerDiamons(100);
        UIManager.OpenPanel($"{Common.DeviceUpgradePanel}1");
        game.TapWhenReady("DeviceGroup/Device_1");
        game.TapWhenReady($"{Common.EnterUpgradePanel}/BG/GoldUpgradeBtn");
    }

    /// <summary>The exchange is offered on the map of a new city, after its welcome.</summary>
    private static void OfferExchange(GameDriver game, int city)
    {
        // Sails instead of using ComeTo, which would begin the exchange itself and so use up the
        // offer that is wanted here.
        SailTo(game, city);
        game.WaitForQuietMap();
    }

    private static void OpenFirstRestaurant(GameDriver game, int city)
    {
        SailTo(game, city);
        // On arrival the city's own lesson comes first and has to be followed to its end. Then the
        // exchange panel has to be closed before the building can be tapped.
        game.WaitUntil(() => BeginnerGuideManager.IsTutorialOpening);
        game.FollowTutorial();
        game.TapWhenReady($"{Common.LastCityGoldExchangePanel}/BG/CloseBtn");
        OpenBuilding(game);
    }

    private static void OpenBuilding(GameDriver game)
    {
        TapOnMap(game, "Quset");
        game.TapWhenReady(Common.BuildingRewardsPanel);
    }

    private static void TapOnMap(GameDriver game, string path)
    {
        // The node must exist before the view can be moved to it, and the map must be quiet before
        // that, so that nothing else moves the view or covers the node at the tap.
        game.WaitFor(path);
        game.WaitForQuietMap();
        game.LookAt(path);
        game.TapWhenReady(path);
    }
}
