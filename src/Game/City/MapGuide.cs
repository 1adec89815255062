using Harborbite.City.Levels;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>Leads the player on over a city's map: where the camera looks, which level is the blue one, and whose panel opens.</summary>
public sealed class MapGuide(MainSceneManager map)
{
    private const float ToShipSeconds = 2;
    private const int Open = (int)ELevelStatus.LS_Usable;
    private const int Finished = (int)ELevelStatus.LS_Passed3;

    private LevelBtn? pressed;

    /// <summary>A level's button has been pressed, and its panel comes as soon as it has sprung back.</summary>
    public bool IsOpeningLevel => pressed is not null && Tween.IsRunning(pressed.Node);

    /// <summary>The city's last key is won, and the player has yet to sail on.</summary>
    public bool IsWayOnOpen => map.LastLevel is null && map.CurrentCityID < Common.CityScenes.Count
        && PlayerRuntimeData.EnableWorldMapCity() <= map.CurrentCityID
        && PlayerRuntimeData.PlayerKeys() == PlayerRuntimeData.CurentCityMaxKey();

    /// <summary>The camera rides to the ship, and takes the player with it.</summary>
    public static bool IsGoingAboard => TouchEventsManager.TouchEventsDict.Holds<CameraHandle>(TouchEventsType.Map);

    private static CameraHandle Camera => CameraHandle.Instance!;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private static int HighestSelectable => PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true);

    /// <summary>The first level with a star ticket, or -1. Before the ribbon of the first restaurant is cut there is none.</summary>
    private int TicketLevel => map.CheckFirstRestauantUnlocked() ? map.Path.GetContainsTicketLevel() : Common.InvaildLevel;

    /// <summary>The last level of a block is passed, so only keys lead on.</summary>
    private static bool IsKeyNeeded =>
        HighestSelectable % LevelInfoTable.LevelsPerBlock == 0 && PlayerRuntimeData.GetCityLevelStatus(HighestSelectable) > Open;

    /// <summary>Between which sizes the player can zoom a city's map: half the view's height, in world units.</summary>
    public static (float Widest, float Closest) ViewsOf(int city) => (EWorldType)city switch
    {
        EWorldType.WT_La => (11, 4.7f),
        <= EWorldType.WT_HongKong => (8, 4.7f),
        <= EWorldType.WT_Hawaii => (9, 3.4f),
        _ => (8, 4),
    };

    public void PrepareCamera()
    {
        const float VeniceFirstView = 6;
        (float widest, float closest) = ViewsOf(map.CurrentCityID);
        Camera.SetScreenSizeLimite(widest, closest);
        bool isArrival = map.IsFirstEnterMap && map.CurrentCityID == (int)EWorldType.WT_Venice;
        float size = isArrival ? VeniceFirstView : MainSceneManager.DefaultCameraSize;
        Camera.Camera2D.RestingSize = size;
        Camera.UpdateScreenSize(size);
        CheckMapMove(0);
    }

    public bool CheckMoveToKeyLevel(float duration, Action? shown = null)
    {
        int level = MarkKeyLevel();
        return Camera.MoveToLevel(level, duration, shown);
    }

    public bool CheckMoveToTicketLevel(float duration, Action? shown = null)
    {
        int level = TicketLevel;
        if (level <= 0)
            return false;
        MarkKeyLevel();
        return Camera.MoveToLevel(level, duration, shown);
    }

    public bool CheckMoveToStarLevel(float duration, int star, Action? shown = null) =>
        Camera.MoveToLevel(map.Path.GetBeforeStarLevel(star), duration, shown);

    /// <summary>Makes the level that leads on the player's blue one, without moving the camera.</summary>
    public void FindMoveToKeyLevel()
    {
        if (IsKeyNeeded)
            MarkKeyLevel();
        else if (PlayerRuntimeData.IsVaildLevel(HighestSelectable))
            PlayerRuntimeData.PlayerBlueBtnLevel = HighestSelectable;
    }

    /// <summary>
    /// Rides to the ship and goes aboard, or at once if he clicks again. The player is on his way from the first moment, and nothing else
    /// opens.
    /// </summary>
    /// <param name="decided">Is told whether there is a way to the yacht.</param>
    public void GoAboard(Action<bool>? decided = null)
    {
        if (IsGoingAboard)
            return;
        MapLocks.InputAndCamera(Camera, locked: true, autoReset: false);
        bool isAboard = false;
        if (Camera.MoveToShipBtn(ToShipSeconds, ToShipSeconds, isFollow: false, Board))
            map.Run(BoardOnClick());
        else
            Board();

        IEnumerator<Wait> BoardOnClick()
        {
            yield return Wait.For(SkippableWait.For(ToShipSeconds, isOver: () => isAboard));
            Board();
        }

        void Board()
        {
            if (isAboard)
                return;
            isAboard = true;
            bool isAccepted = Global.JumpSceneToHome();
            if (!isAccepted)
                MapLocks.InputAndCamera(Camera, locked: false);
            decided?.Invoke(isAccepted);
        }
    }

    public void OnLevelSelectCallback(LevelBtn button)
    {
        int status = PlayerRuntimeData.GetCityLevelStatus(button.Level);
        if (status is < Open or >= Finished)
            return;
        if (Levels.GetRestaurantFromMainLevel(map.CurrentCityID, button.Level) > Common.CanUnlockMaxShopID)
        {
            map.Path.PlayHintBubbleAnim(button.Node);
            return;
        }

        VoiceManager.PlayTouch();
        pressed = button;
        LevelBtn.SpringBack(button.Node, () => OpenPressedLevel(button.Level, status));
    }

    /// <summary>Opens the level for which the player has come, that which he has left or, after a win, the one that follows.</summary>
    public void OpenNextLevel()
    {
        if (TryOpenTicketLevel())
            return;
        if (map.Errand is { Goal: MapGoal.NewestLevel })
            OpenNewestLevel();
        else if (map.LastLevel is { Ending: LevelEnding.Quit, IsCityLevel: true })
            UIManager.OpenPanel(Common.LevelSelectPanel);
        else if (map.LastLevel is { IsWon: true, IsCityLevel: true })
            CheckOpenPanelAfterGameWin();
    }

    private bool TryOpenTicketLevel()
    {
        if (map.Errand is not { Goal: MapGoal.Ticket } errand)
            return false;
        int level = TicketLevel;
        if (level <= 0)
            return false;

        // A win leads on to the next ticket; whoever closes the panel or loses has given it up.
        errand.LeaveForMap();
        UIManager.CheckOpenLevelPanel(level);
        return true;
    }

    private void CheckOpenPanelAfterGameWin()
    {
        bool isInNewestRestaurant = map.CurrentCityID == PlayerRuntimeData.CanSelectWorld()
            && PlayerRuntimeData.PlayerCanSelectShopType() == PlayerRuntimeData.LevelRegion;
        if (!isInNewestRestaurant)
            return;
        int next = NextLevelAfterWin();
        if (next > 0 && BoosterGift.WaitingAt(map.CurrentCityID, next) is null)
            UIManager.CheckOpenLevelPanel(next);
    }

    private static void OpenNewestLevel()
    {
        int level = PlayerRuntimeData.PlayerCanSelectedMaxLevel();
        if (level > 0)
            UIManager.CheckOpenLevelPanel(level);
    }

    private static void OpenPressedLevel(int level, int status)
    {
        if (status > Open)
        {
            UIManager.GetPanelByName(Common.LevelSelectPanel);
            BeginnerGuideManager.CheckTutorial(TriggerType.SelectLevel2and3, status, null, () => UIManager.CheckOpenLevelPanel(level));
        }

        if (!BeginnerGuideManager.IsOptTutorialOpen(TriggerType.SelectLevel2and3))
            UIManager.CheckOpenLevelPanel(level);
    }

    private static int NextLevelAfterWin()
    {
        int blockEnd = LevelInfoTable.BlockEnd(HighestSelectable);
        if (PlayerRuntimeData.PlayerKeys() == PlayerRuntimeData.CurentCityMaxKey())
            return NextLevelWithStars();
        if (PlayerRuntimeData.GetCityLevelStatus(blockEnd) > Open)
            return PlayerRuntimeData.PlayerBlueBtnLevel;
        int next = Enumerable.Range(1, blockEnd).Skip(PlayerRuntimeData.PlayerSelectedLevel)
            .FirstOrDefault(level => PlayerRuntimeData.GetCityLevelStatus(level) < Finished, blockEnd);

        // The player may have chosen the newest level while the key was still flying; the one after it is locked.
        return PlayerRuntimeData.GetCityLevelStatus(next) >= Open ? next : Common.InvaildLevel;
    }

    /// <summary>After the last key of the journey: the next level that lacks a star, beginning anew after the last one.</summary>
    private static int NextLevelWithStars()
    {
        List<int> levels = [.. Enumerable.Range(1, HighestSelectable)
            .Where(level => PlayerRuntimeData.GetCityLevelStatus(level) < Finished)];
        int next = levels.Find(level => level > PlayerRuntimeData.PlayerSelectedLevel);
        return next > 0 ? next : levels.FirstOrDefault(Common.InvaildLevel);
    }

    /// <summary>If only keys lead on, turns the first level that holds one blue and returns it; else -1.</summary>
    private int MarkKeyLevel()
    {
        int level = IsKeyNeeded ? map.Path.GetContainsKeyLevel() : Common.InvaildLevel;
        if (level <= 0)
            return Common.InvaildLevel;
        map.Path.Buttons[level].ChangeToBlueBtn();
        PlayerRuntimeData.PlayerBlueBtnLevel = level;
        return level;
    }

    private void CheckMapMove(float duration)
    {
        if (Global.IsCityCameraMoving || map.Ship.IsStart)
            return;
        if (Camera.CheckUnlockBuinding(duration))
            return;

        // After a win the level itself comes first, with what it has brought.
        bool isTicketFirst = map is { Errand.Goal: MapGoal.Ticket, LastLevel: null };
        if (isTicketFirst && CheckMoveToTicketLevel(duration))
            return;
        if (CheckMoveToKeyLevel(duration))
            return;
        if (map.IsFirstEnterMap && map.PosRoot?.Find(MainSceneManager.FirstViewName) is { } firstView)
            Camera.MoveToPos(firstView.Position, duration);
        else
            Camera.CheckContentMove(duration);
    }
}
