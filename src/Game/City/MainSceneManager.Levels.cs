using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City;

// The level buttons: their art, the questions asked about them, a press on one, and where the camera and the player go next.
public sealed partial class MainSceneManager
{
    internal const int LevelsPerBlock = 10;

    private const string HintBubblePath = "Assets/Prefabs/Map/HintBubbleAnim.prefab";
    private const int Open = (int)ELevelStatus.LS_Usable;
    private const int Finished = (int)ELevelStatus.LS_Passed3;

    private readonly Dictionary<int, LevelBtn> levelBtns = [];
    private ClipPlayer? HintBubbleAnimGo;

    /// <summary>The face of a locked level.</summary>
    public Sprite? ClockImg { get; set; }

    public Sprite? RedColor { get; set; }

    public Sprite? YellowColor { get; set; }

    public Sprite? BlueColor { get; set; }

    /// <summary>The pictures of one star, two stars and so on.</summary>
    public Sprite[] StarList { get; set; } = [];

    /// <summary>Where on a button each of the three stars lands.</summary>
    public Vector2[] StarsPos { get; set; } = [];

    public Sprite? RewardKeySprite { get; set; }

    public Sprite? RewardTicketSprite { get; set; }

    public Template? BtnUnlockEffectObj { get; set; }

    /// <summary>The seconds between two buttons that fly in.</summary>
    public float LevelBtnDisplayDelay { get; set; } = 0.2f;

    public float LevelBtnSpeed { get; set; } = 1000;

    /// <summary>Where new buttons fly in from.</summary>
    public Node? CurLevelBtnStartFlyPos { get; set; }

    private static int HighestSelectable => PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true);

    /// <summary>The last level of a block is passed, so only keys lead on.</summary>
    private static bool IsKeyNeeded =>
        HighestSelectable % LevelsPerBlock == 0 && PlayerRuntimeData.GetCityLevelStatus(HighestSelectable) > Open;

    public Sprite? GetClockImg() => ClockImg;

    public Sprite? GetLevelStarImg(int stars) => StarList.ElementAtOrDefault(stars - 1);

    public Sprite? GetLevelColorImg(int colour) => colour switch { 1 => RedColor, 2 => YellowColor, 3 => BlueColor, _ => null };

    public Sprite? GetLevelRewardImg(int reward) => reward switch { 1 => RewardKeySprite, 2 => RewardTicketSprite, _ => null };

    public Node? GetLevelBtn(int level) => levelBtns.GetValueOrDefault(level)?.Node;

    public Vector2 GetLevelPos(int level) => GetLevelBtn(level)?.Position ?? Vector2.Zero;

    public int GetContainsTicketLevel() => LowestLevel(button => button.TicketIndex > 0);

    public int GetContainsKeyLevel() => LowestLevel(button => button.ContainsLevelKey());

    public int GetContainsStarLevel(int star) => LowestLevel(button => button.levelStatus == star);

    /// <summary>The lowest level among those that are least advanced, if their status is below this one; else -1.</summary>
    public int GetBeforeStarLevel(int star) =>
        Enumerable.Range(1, Math.Max(0, star - 1)).Select(GetContainsStarLevel).FirstOrDefault(level => level > 0, Common.InvaildLevel);

    /// <summary>The lowest level whose next sub-level has a goal of this kind, or -1.</summary>
    public int GetContainsGoalLevel(GoalType goal) => LowestLevel(button =>
        PlayerRuntimeData.GetCityLevelStatus(button.Level) is >= Open and < Finished and var status
        && Levels.GetLevelInfo(CurrentCityID, button.Level, status).Goal == goal);

    public bool CheckMoveToKeyLevel(float duration, Action? shown = null) => Camera.MoveToLevel(MarkKeyLevel(), duration, shown);

    public bool CheckMoveToTicketLevel(float duration, Action? shown = null)
    {
        if (GetContainsTicketLevel() is not (> 0 and var level))
            return false;
        MarkKeyLevel();
        return Camera.MoveToLevel(level, duration, shown);
    }

    public bool CheckMoveToStarLevel(float duration, int star, Action? shown = null) =>
        Camera.MoveToLevel(GetBeforeStarLevel(star), duration, shown);

    /// <summary>Makes the level that leads on the player's blue one, without moving the camera.</summary>
    public void FindMoveToKeyLevel()
    {
        if (IsKeyNeeded)
            MarkKeyLevel();
        else if (PlayerRuntimeData.IsVaildLevel(HighestSelectable))
            PlayerRuntimeData.PlayerBlueBtnLevel = HighestSelectable;
    }

    public void OnLevelSelectCallback(LevelBtn button)
    {
        int status = PlayerRuntimeData.GetCityLevelStatus(button.Level);
        GameModeBase.PrevLevelState = 0;
        if (status is < Open or >= Finished)
            return;
        if (Levels.GetRestaurantFromMainLevel(CurrentCityID, button.Level) > Common.CanUnlockMaxShopID)
        {
            PlayHintBubbleAnim(button.Node);
            return;
        }

        GameModeBase.GameWin = false;
        VoiceManager.PlayTouch();
        Tween.StopAll(button.Node);
        button.Node.Scale = new Vector2(0.5f);
        button.Node.ScaleTo(1, 0.2f).Eased(Ease.OutBounce).OnComplete(() => OpenPressedLevel(button.Level, status));
    }

    /// <summary>Offers the level to play next, once the rewards of a win have flown.</summary>
    public void CheckOpenPanelAfterGameWin()
    {
        if (!IsQuiet || !GameModeBase.GameWin || isShowCityBox)
            return;
        MapNotices.OfferRating(afterWin: true);
        if (Global.IsWantGetTicket)
            OpenLevelPanelForTickt();
        else if (CurrentCityID == PlayerRuntimeData.CanSelectWorld()
            && PlayerRuntimeData.PlayerCanSelectShopType() == PlayerRuntimeData.LevelRegion
            && NextLevelAfterWin() is > 0 and var next && BoosterGift.WaitingAt(CurrentCityID, next) is null)
            UIManager.CheckOpenLevelPanel(next);
    }

    public void OpenLevelPanelForTickt()
    {
        if (GetContainsTicketLevel() is > 0 and var level)
            UIManager.CheckOpenLevelPanel(level);
    }

    /// <summary>Shows the buttons of the reached levels after <paramref name="from"/>: at once, or flying in one by one.</summary>
    public void UpdateActivityLevel(int from, bool playAnim)
    {
        int reached = Math.Min(PlayerRuntimeData.PlayerMaxLevel(), levelBtns.Count);
        foreach (int level in Enumerable.Range(1, reached).Skip(from))
        {
            Friends.HideAt(level);
            if (playAnim)
                After(LevelBtnDisplayDelay * (level - reached + LevelsPerBlock), () => PlayLevelBtnAnim(level));
            else
                InitSelBtnLevel(level);
        }
    }

    public void InitSelBtnLevel(int level) => levelBtns.GetValueOrDefault(level)?.RefreshLevelBtn();

    public void PlayLevelBtnAnim(int level) => levelBtns.GetValueOrDefault(level)?.PlayAnim(CurLevelBtnStartFlyPos, LevelBtnSpeed);

    /// <summary>Places the friends anew, after a login or a change in their list.</summary>
    public void ReFreshFriendPicWithLevelBtn() =>
        Friends.CheckCreatFriendPic(Global.FBPFmanager.IsPFLogined(social: true) ? Global.FBPFmanager.GetPlayFabFriendStatistics() : []);

    public void HideAllFriendPicWithLevelBtn() => Friends.CheckCreatFriendPic([]);

    /// <summary>Says "coming soon" over something that cannot be played yet.</summary>
    public void PlayHintBubbleAnim(Node parent)
    {
        HintBubbleAnimGo = HintBubbleAnimGo.Alive() ?? Assets.Load<Template>(HintBubblePath)?.Instantiate(parent).Get<ClipPlayer>();
        if (HintBubbleAnimGo is not { IsPlaying: false })
            return;
        HintBubbleAnimGo.Node.SetParent(parent);
        HintBubbleAnimGo.Node.LocalPosition = Vector2.Zero;
        HintBubbleAnimGo.Play();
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
        int blockEnd = (HighestSelectable + LevelsPerBlock - 1) / LevelsPerBlock * LevelsPerBlock;
        if (PlayerRuntimeData.GetCityLevelStatus(blockEnd) > Open)
            return PlayerRuntimeData.PlayerBlueBtnLevel;
        int next = Enumerable.Range(1, blockEnd).Skip(PlayerRuntimeData.PlayerSelectedLevel)
            .FirstOrDefault(level => PlayerRuntimeData.GetCityLevelStatus(level) < Finished, blockEnd);

        // The player may have chosen the newest level while the key was still flying; the one after it is locked.
        return PlayerRuntimeData.GetCityLevelStatus(next) >= Open ? next : Common.InvaildLevel;
    }

    private void RegisterLevelButtons()
    {
        foreach (LevelBtn button in MainBgObj.Child("LevelBtns").AllBelow<LevelBtn>(includeHidden: true))
        {
            button.Init(this);
            levelBtns.Add(button.Level, button);
        }

        ReFreshFriendPicWithLevelBtn();
    }

    private int LowestLevel(Func<LevelBtn, bool> matches) =>
        Enumerable.Range(1, Math.Min(PlayerRuntimeData.PlayerMaxLevel(), levelBtns.Count))
            .FirstOrDefault(level => matches(levelBtns[level]), Common.InvaildLevel);

    /// <summary>If only keys lead on, turns the first level that holds one blue and answers it; else -1.</summary>
    private int MarkKeyLevel()
    {
        if (!IsKeyNeeded || GetContainsKeyLevel() is not (> 0 and var level))
            return Common.InvaildLevel;
        levelBtns[level].ChangeToBlueBtn();
        return PlayerRuntimeData.PlayerBlueBtnLevel = level;
    }

    private void CheckMapMove(float duration)
    {
        if (Camera.CheckUnlockBuinding(duration))
            return;
        bool huntsTicket = Global.IsCheckTicket && CheckFirstRestauantUnlocked();
        Global.IsCheckTicket = false;
        Global.IsWantGetTicket |= huntsTicket;
        if ((huntsTicket && CheckMoveToTicketLevel(duration, OpenLevelPanelForTickt)) || CheckMoveToKeyLevel(duration))
            return;
        if (IsFirstEnterMap && PosRoot?.Find(FirstViewName) is { } firstView)
            Camera.MoveToPos(firstView.Position, duration);
        else
            Camera.CheckContentMove(duration);
    }
}
