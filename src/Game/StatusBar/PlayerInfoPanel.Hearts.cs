using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.StatusBar;

// The hearts, their countdown, and the letter that tells of friends' hearts.
public partial class PlayerInfoPanel
{
    private const string HeartIcon = "UI/Icons/Common/hud_xin";
    private const string SuperHeartIcon = "UI/Icons/Common/hud_max";

    [Child("BGImg/PowerBGImg/PowerImg")] private readonly Image PowerImg = null!;
    [Child("BGImg/PowerBGImg/PowerImg/PowerCountTxt")] private readonly Label PowerCountTxt = null!;
    [Child("BGImg/PowerBGImg/RecoveryTimeTxt")] private readonly Label RecoveryTimeTxt = null!;
    [Child("BGImg/PowerBGImg/AddTimeBtn")] private readonly Node AddTimeBtn = null!;
    [Child("BGImg/PowerBGImg/Letter")] private readonly Node Letter = null!;
    private bool isHeartMax;
    private bool areHeartsBehind;
    private Tween? heartShow;
    private int? shownSeconds;
    private int waitingSeconds;
    private int shownHearts;

    /// <summary>The tab of the friends dialog that the letter stands for.</summary>
    private string? openFriendParam;

    /// <summary>A heart that was lost is taken away before the player's eyes, or will be once the bar is there.</summary>
    public bool IsHeartLeaving => PlayerRuntimeData.IsPlayReduceEnergy || heartShow is { IsDone: false };

    private static int Hearts => PlayerRuntimeData.PlayerEnergy();

    /// <summary>Endless hearts that wait stand still on top of those that run.</summary>
    private int Countdown
    {
        get
        {
            bool isClockRunning = waitingSeconds == 0 || PropManager.IsUseSuperHeart;
            return waitingSeconds + (isClockRunning ? Global.CurrPowerRevTime : 0);
        }
    }

    private bool AreHeartsMoving => areHeartsBehind || IsHeartLeaving;

    /// <summary>After a lost level, takes the heart away before the player's eyes.</summary>
    public void ReduceHeartHandle()
    {
        bool isDue = PlayerRuntimeData.IsPlayReduceEnergy && !PropManager.HasSuperHeart;
        PlayerRuntimeData.IsPlayReduceEnergy = false;
        if (!isDue)
            return;

        Node number = PowerCountTxt.Node;
        SetPowerTxt(Hearts + 1);
        heartShow = new Chain(number)
            .Then(number.FadeTo(0, 0.5f))
            .Call(() => SetPowerTxt(Hearts))
            .Then(Tween.Number(number, 1.5f, 0.8f, 0.5f, scale => number.Scale = new Vector2(scale)).Eased(Ease.InCubic))
            .With(number.FadeTo(1, 0.3f))
            .Then(number.ScaleThrough([(1.2f, 0.2f), (0.9f, 0.05f), (1.1f, 0.05f), (1, 0.1f)], Ease.OutBack))
            .OnComplete(() => BeginnerGuideManager.CheckTutorial(TriggerType.ReduceEnergyInMap));
    }

    /// <summary>Fills the hearts up to a maximum that has just been raised, and counts them in one by one.</summary>
    public void RefreshIsHeartMax()
    {
        int before = Hearts;
        PlayerRuntimeData.PlayerEnergy(Common.GetPlayerMaxEnergy(), force: true);
        CountHeartsFrom(before);
    }

    /// <summary>Brings the hearts up to date at once, or counts up from those that are shown.</summary>
    public void ChangeAddTimeBtnState(bool isImmediate)
    {
        if (isImmediate || PropManager.HasSuperHeart)
            ShowHearts();
        else
            CountHeartsFrom(shownHearts);
    }

    /// <summary>Shows the letter while a friend's heart can be taken, or a friend's request answered.</summary>
    public void CheckShowTheHeartLetter()
    {
        if (PlayerRuntimeData.HasRoomForHearts && Global.FBPFmanager.GetSendMeHeartFriendIdList().Count > 0)
            openFriendParam = FriendsPage.ReceiveTab;
        else if (Global.FBPFmanager.GetAskMeForHeartFriendList().Any(friend => PlayerRuntimeData.CanSentGift(friend.userId!)))
            openFriendParam = FriendsPage.SendTab;
        else
            openFriendParam = null;
        Letter.Active = openFriendParam is not null;
    }

    public void OnEnergyClick()
    {
        if (AddTimeBtn.Active)
            OfferEnergy();
        else if (!PlayerRuntimeData.HasRoomForHearts && UIManager.Exists(Common.MaxEnergyDialog))
            UIManager.OpenPanel(Common.MaxEnergyDialog);
    }

    protected override void AfterUpdate()
    {
        if (areHeartsBehind)
            ShowHearts();

        // The bar lies outside the screen while a level runs, and need not write its count-down there.
        bool isAway = GameLogicManager.Current is not null && GameInstance.GetGameStatus() == EGameStatus.EGSRunning;
        if (isAway || shownSeconds == Countdown)
            return;

        shownSeconds = Countdown;
        if (!isHeartMax)
            RecoveryTimeTxt.Text = Common.GetFormatTimeFromSecond(Countdown);
    }

    private void OnWalletChanged(int item)
    {
        if (item == Reward.Hearts || CDManager.Table<BoosterInfoTable>().SuperHearts.Contains(item))
            ShowHeartsLater();
    }

    /// <summary>At the end of the frame: whoever has changed the hearts may still begin a show.</summary>
    private void ShowHeartsLater() => areHeartsBehind = true;

    /// <summary>Counts up to the player's hearts, one by one.</summary>
    private void CountHeartsFrom(int before)
    {
        areHeartsBehind = false;
        var steps = new Chain(PowerCountTxt.Node);
        foreach (int heart in Enumerable.Range(Math.Min(before + 1, Hearts), Math.Max(1, Hearts - before)))
            steps.Call(() => SetPowerTxt(heart)).Then(PowerCountTxt.Node.ScaleThrough([(1.2f, 0.2f), (1, 0.1f)]));
        heartShow = steps.OnComplete(ShowHearts);
    }

    /// <summary>The hearts do not count: they jump. One that a level has cost stays until the map takes it away.</summary>
    private void ShowHearts()
    {
        waitingSeconds = PropManager.WaitingSuperHeartSeconds;
        bool isEndless = PropManager.IsUseSuperHeart || waitingSeconds > 0;
        PowerImg.Sprite = Assets.Load<Sprite>(isEndless ? SuperHeartIcon : HeartIcon);
        int lostHeart = PlayerRuntimeData.IsPlayReduceEnergy && !IsInTheRest ? 1 : 0;
        if (isEndless)
            PowerCountTxt.Text = "";
        else
            SetPowerTxt(Wallet.Arrived(Reward.Hearts) + lostHeart);

        areHeartsBehind = false;
        isHeartMax = !isEndless && Hearts >= Common.GetPlayerMaxEnergy();
        shownSeconds = null;
        if (isHeartMax)
        {
            RecoveryTimeTxt.Text = LanguageManager.Instance.GetText(TextIds.HeartsFull);
            Global.SetPowerRevTime(0);
        }
        AddTimeBtn.Active = PlayerRuntimeData.HasRoomForHearts;
    }

    private void SetPowerTxt(int num)
    {
        shownHearts = num;
        PowerCountTxt.Text = $"{num}";
    }

    private void OfferEnergy()
    {
        DataAnalysis.SetShopEnterSource(EShopEnterSource.HUD_HEART_REFILL_HEARTS);
        if (Hearts == 0 && openFriendParam is not null)
            FriendsPage.Open(openFriendParam);
        else
            UIManager.OpenPanel(Common.EnergyBuyPanel);
    }
}
