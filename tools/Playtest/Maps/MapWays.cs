using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.City.Ship;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Engagement;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts onto a city's map, for tests and pictures that are not about the levels on the way there.</summary>
public static class MapWays
{
    /// <summary>They cut the ribbon of a restaurant or landmark that can be opened.</summary>
    public const string Scissors = "Quset";

    private const float WholeMap = 17;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    /// <summary>The last level's prizes have landed, the ship lies still, the camera rests and the player may click.</summary>
    public static bool IsMapQuiet => ShipMoveManager.Instance is { IsStart: false } && MainSceneManager.instance!.Entry.AreWinningsShown
        && !Global.IsCityCameraMoving && !Global.IsCityCameraScale && !Global.IsJumpingScene && !Input.IsLocked;

    /// <summary>The map is the player's: it is quiet, no panel lies over it, and no lesson leads him.</summary>
    public static bool IsMapFree => IsMapQuiet && Aim.TopPanel is null && !BeginnerGuideManager.IsTutorialOpening;

    /// <summary>From the title to a map on which the first levels have given their keys, and all that those keys open is open.</summary>
    public static void EnterCity(this GameDriver game, int city = 1, int keys = 0)
    {
        game.PrepareCity(city, keys);
        game.LoadMap();
    }

    /// <summary>The same for a player with so many keys in all, in the city to which they lead.</summary>
    public static void EnterNewestCity(this GameDriver game, int keys)
    {
        game.WaitUntil(() => Global.GameInitialized);
        int city = 1;
        int keysLeft = keys;
        int keysInCity = Levels.GetCurrentCityMaxKey(city);
        while (keysLeft > keysInCity)
        {
            game.PrepareCity(city, keysInCity);
            PlayerRuntimeData.LastEnterMaxLevel(keysInCity, city);
            keysLeft -= keysInCity;
            city++;
            keysInCity = Levels.GetCurrentCityMaxKey(city);
        }
        game.EnterCity(city, keysLeft);
    }

    /// <summary>The same for a test that goes on to the map by itself.</summary>
    public static void PrepareCity(this GameDriver game, int city, int keys)
    {
        game.WaitUntil(() => Global.GameInitialized);
        if (PlayerRuntimeData.GetUsableCity() == 0)
            PlayerRuntimeData.FirstGameInitialize();
        PlayerRuntimeData.PlayerSelectedWorld = city;
        game.ForgoDayGifts();
        for (int level = 1; level <= keys; level++)
        {
            PlayerRuntimeData.PlayerLevelInfo(level, Levels.GetRewardGoldenCardSubLevel(city, level) + 1, IsForce: true);
            PlayerRuntimeData.PlayerKeys(level, IsInc: false);
            if (level % LevelInfoTable.LevelsPerBlock == 0)
                PlayerRuntimeData.UnlockNewWatchMaxLevels();
        }

        if (keys > 0)
        {
            PlayerRuntimeData.ShipShopType(PlayerRuntimeData.PlayerCanSelectShopType());
            PlayerRuntimeData.NoteFirstRestaurantOpened(city);
        }
    }

    /// <summary>Leaves nothing of what the player's days have brought, so that no panel comes up for it.</summary>
    public static void ForgoDayGifts(this GameDriver game)
    {
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today);
        PlayerRuntimeData.SaveDataRef!.Owed.DayGifts.Clear();
    }

    /// <summary>From the title to the world map, with so many keys and so much gold in the city where the ship lies.</summary>
    public static void EnterWorldMap(this GameDriver game, int keys, int gold = 0, int city = 1)
    {
        game.EnterCity(city, keys);
        PlayerRuntimeData.PlayerGolds(gold, IsInc: false);
        Global.JumpSceneAsync(Common.GameWorldMapName);
        game.WaitForScene(Common.GameWorldMapName);
    }

    /// <summary>Comes back to the map from a level that was just won up to its key or to the given sub-level.</summary>
    public static void ReturnFromWin(this GameDriver game, int level, int? subLevel = null)
    {
        int city = PlayerRuntimeData.PlayerSelectedWorld;
        int keySubLevel = Levels.GetRewardGoldenCardSubLevel(city, level);
        int won = subLevel ?? keySubLevel;
        bool givesKey = PlayerRuntimeData.GetCityLevelStatus(level) <= keySubLevel;
        bool givesTicket = !givesKey && Levels.GetRewardStar(city, level, won) > 0;
        PlayerRuntimeData.PlayerSelectedLevel = level;
        PlayerRuntimeData.LevelInfo = Levels.GetLevelInfo(city, level, won);
        PlayerRuntimeData.PlayerLevelInfo(level, won + 1, IsForce: true);
        PlayerRuntimeData.PlayerKeys(givesKey ? 1 : 0);
        Wallet.Pay([new(Reward.Tickets, givesTicket ? 1 : 0)]).HoldWhile(() => LevelOutcome.Waiting?.Tickets > 0);

        new LevelOutcome(PlayerRuntimeData.LevelInfo!, LevelEnding.Won)
        {
            StatusBefore = won,
            Keys = givesKey ? 1 : 0,
            Tickets = givesTicket ? 1 : 0,
        }.LeaveForMap();
        game.LoadMap();
    }

    /// <summary>
    /// Comes to the map with the key that sends the ship on, or from the sea with none, and waits until the ship casts off.
    /// </summary>
    public static void BeginVoyage(this GameDriver game, int city, int keys)
    {
        game.EnterCity(city, Math.Max(0, keys - 1));
        if (keys > 0)
            game.ReturnFromWin(keys);
        game.WaitUntil(() => ShipMoveManager.Instance!.IsCanMove);
    }

    /// <summary>Lets a campaign hold the player back from this level on. A map shows that when it is next entered.</summary>
    public static void HoldLevel(this GameDriver game, int level, TimeSpan duration)
    {
        int id = Levels.GetLevelID(PlayerRuntimeData.PlayerSelectedWorld, level, 1);
        DDNAManager.DefaultGameParameterHandler(new EventParams
        {
            ["lockMission"] = $$"""{"lockMissionUID":{{id}},"endDate":"{{Global.GetServerTimeUtc() + duration:s}}"}""",
        });
        game.Frames();
    }

    /// <summary>Plays until the map is quiet.</summary>
    public static void WaitForQuietMap(this GameDriver game) => game.WaitUntil(() => IsMapQuiet);

    /// <summary>Closes whatever the map has opened by itself, one after another.</summary>
    public static void DismissOffers(this GameDriver game)
    {
        game.Seconds(1.5);
        while (Aim.TopPanel is { } offer)
        {
            offer.Close();
            game.Seconds(1);
        }
    }

    /// <summary>Brings an object of the map into the middle of the view, as dragging would.</summary>
    public static void LookAt(this GameDriver game, string path)
    {
        CameraHandle.Instance!.MoveToTarget(game.Find(path), 0);
        game.Frames();
    }

    /// <summary>Draws back until the whole map is in view, without the bars around it.</summary>
    public static void ShowWholeMap(this GameDriver game)
    {
        CameraHandle.Instance!.UpdateScreenSize(WholeMap);
        UIManager.HidePanelsInCity();
        Scenes.FindAll<Events.Map.EventEdges>().ForEach(edges => edges.Node.Active = false);
        game.Seconds(1);
    }

    private static void LoadMap(this GameDriver game)
    {
        MainSceneManager? before = MainSceneManager.instance;
        Scenes.Load(PlayerRuntimeData.GetReturnCityName());
        game.WaitUntil(() => MainSceneManager.instance is { } map && map != before);
        game.Frames();
    }
}
