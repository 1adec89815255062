using Harborbite.Analytics;
using Harborbite.Engagement;
using Harborbite.Engine.Controls;
using Harborbite.Items;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Loss;
using Harborbite.LevelUI.Win;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Retention.Jackpot;

/// <summary>A spin whose prize is in the save.</summary>
/// <param name="Slot">Where the wheel has to stop.</param>
public sealed record JackpotSpin(StageInfo Wheel, int Slot, Payment Paid)
{
    public Reward Prize => Paid.Rewards[0];

    public bool IsJackpot => Prize.Item == Reward.Diamonds;
}

/// <summary>
/// The wheel that a row of wins earns. It waits in the save until it is spun, and the next row leads to the next of three wheels.
/// </summary>
public sealed class JackpotLuckyWheelManager
    : Feature<JackpotLuckyWheelManager>, ICampaignListener, IWinPanelGuest, IStake, IPurchaseContext
{
    public const string jackpotEvent = "jackpotEvent";

    private const string WheelPicture = "Assets/Textures/UI/LuckyWheel/RemindReset/LittelWheel";
    private const int LuckyWheelEventID = 1;
    private const int NeedWithoutWheel = 10;

    private JackpotInfo? CurrentJackpotLuckyWheelInfo;

    /// <summary>The end of the event that is known, in whole seconds since the year 1; 0 before the first announcement.</summary>
    private double CurrentEndtimeTicks;

    /// <summary>The last player who has won the diamonds; null until the server has told.</summary>
    public JackpotUser? LastGetJackpotUser { get; private set; }

    public int SecondsLeft => (int)Math.Max(0, CurrentEndtimeTicks - Now);

    /// <summary>The number of the wheel that comes next.</summary>
    public int NextStage => WonWheel?.id ?? StageOfRow;

    /// <summary>The wheel that waits to be spun, also after the end of its jackpot.</summary>
    public StageInfo? WonWheel => PlayerRuntimeData.GetWonWheel();

    /// <summary>The wheel that waits to be spun, or else the one to which the row of wins leads.</summary>
    public StageInfo? CurrentWheel => WonWheel ?? WheelOf(StageOfRow);

    ResetRemindType IStake.Card => ResetRemindType.JackPotRemindInfo;

    int IStake.Rank => 20;

    bool IStake.IsAtStake => CheckNeedOpenDiscontinueRemindPanel();

    string IStake.LeavingWarning =>
        IStake.Change(TextIds.JackpotWheel, $"{GetVezevSequenWinTimes()}/{GetNeedWinTotalCount()}", $"0/{GetNeedWinTotalCount()}");

    private static int StageOfRow => PlayerRuntimeData.GetJackpotLuckyWheelState() + 1;

    private static double Now => InSeconds(Global.GetEventTimeUtc());

    public override void SaveLoaded() => PlayerRuntimeData.DropBrokenWheels();

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome.CountsForEvents || outcome.Ending == LevelEnding.Quit)
            RestaurantGameDoneProcess(outcome.IsWon);
    }

    public override MapNews? GetNews() => WonWheel is null ? null : new MapNews(NewsKind.Earned, Enter);

    public void Announced(Announcement announcement) => announcement.Read(jackpotEvent, DDNAInfoSetJackpotInfo);

    /// <summary>Opens the wheel that the player has won, or else tells how to win one.</summary>
    public void Enter() => UIManager.OpenPanel(WonWheel is null ? Common.LuckyWheelIntroducePanel : Common.LuckyWheelPanel)?.HearSooner();

    public WinWidget? WidgetFor(GameWinPanel panel) => RunningLevel.Info.CountsForEvents ? new JackpotWinWidget(panel, this) : null;

    public void FillCard(Node card)
    {
        int total = GetNeedWinTotalCount();
        int done = Math.Min(GetVezevSequenWinTimes(), total);
        string wheel = $"{WheelPicture}{NextStage}";
        ResetReminder.FillStake(card.Child("Remind/Now"), wheel, $"{done}/{total}");
        ResetReminder.FillStake(card.Child("Remind/Reset"), wheel, $"0/{total}");
        card.Child<ProgressBar>("Remind/Now/Slider").Value = (float)done / total;
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isJackpotOn", !CheckIfTimeOut());

    /// <summary>
    /// Takes an announcement. One with the same end may change the prizes; a later end begins a new event, and an earlier one is ignored,
    /// unless the event that is known has yet to come.
    /// </summary>
    public void DDNAInfoSetJackpotInfo(string json)
    {
        var info = JackpotInfo.Parse(json);
        double end = InSeconds(info.End());
        if (CurrentEndtimeTicks == 0)
            CurrentEndtimeTicks = PlayerRuntimeData.GetJackPotDataInfoEndTimeTicks();

        bool isKnownEventAhead =
            info.Start() is { } start && end > Now && RunStorage.IsLaterRun(CurrentEndtimeTicks, InSeconds(start), end);
        bool isOther = end > CurrentEndtimeTicks || isKnownEventAhead;
        if (isOther || end == CurrentEndtimeTicks)
            CurrentJackpotLuckyWheelInfo = info;
        if (isOther)
        {
            CurrentEndtimeTicks = end;
            PlayerRuntimeData.CreatNewJackpotDataInfo(end);
        }

        if (TryEarnWheel())
            PlayerRuntimeData.Save();
        if (LastGetJackpotUser is null)
            GetLastGetJackpotPlayerData();
    }

    public bool CheckIfTimeOut() => CurrentEndtimeTicks < Now;

    public void RestaurantGameDoneProcess(bool isWin)
    {
        if (CheckIfTimeOut())
            return;
        PlayerRuntimeData.SetJackpotDataSequenWinTimes(isWin);
        TryEarnWheel();
        if (isWin)
            GetLastGetJackpotPlayerData();
    }

    public bool CheckIfCanDisplayLuckyWheel() => WonWheel is not null;

    /// <summary>A row that has earned its wheel can no longer be lost.</summary>
    public bool CheckNeedOpenDiscontinueRemindPanel() => !CheckIfTimeOut() && WonWheel is null && GetVezevSequenWinTimes() > 0;

    /// <summary>The row of wins, which is complete until its wheel is spun.</summary>
    public int GetVezevSequenWinTimes() => WonWheel?.levelNeeded ?? PlayerRuntimeData.GetJackpotDataSequenWinTimes();

    public int GetNeedWinTotalCount() => CurrentWheel?.levelNeeded ?? NeedWithoutWheel;

    public StageInfo? WheelOf(int stage)
    {
        foreach (StageInfo wheel in CurrentJackpotLuckyWheelInfo?.stages ?? [])
        {
            if (wheel.id == stage)
                return wheel;
        }
        return null;
    }

    /// <summary>The diamonds that the current wheel, or a given one, may bring.</summary>
    public int GetThJackPotBigRewardCount(int? stage = null)
    {
        StageInfo? wheel = stage is { } id ? WheelOf(id) : CurrentWheel;
        return wheel?.BigReward ?? 0;
    }

    /// <summary>Draws a prize of the won wheel and pays it, in the save that takes the wheel. So no spin comes twice.</summary>
    public JackpotSpin Spin(StageInfo wheel)
    {
        int slot = wheel.SlotOf(Rng.Range(0, Math.Max(1, wheel.rewards.Sum(prize => prize.wt))));
        RewardsInfo prize = wheel.rewards[slot];
        PlayerRuntimeData.RemoveWonWheel();
        var spin = new JackpotSpin(wheel, slot, Wallet.Pay([new(prize.itemId, prize.num)]));
        DataAnalysis.RecordJackpotRewarded(wheel.id, prize.itemId, prize.num);
        if (spin.IsJackpot)
        {
            var win = new RecordJackpotRequest(Global.FBPFmanager.GetLocalPlayFabID(), LuckyWheelEventID, wheel.id);
            ServerApi.RecordJackpot(win, done: null);
        }
        return spin;
    }

    public void GetLastGetJackpotPlayerData() => ServerApi.GetJackpotData(
        new GetJackpotDataRequest(LuckyWheelEventID, Global.FBPFmanager.GetLocalPlayFabID()),
        result => LastGetJackpotUser = result?.lastJackpotUser is { userId: not null } winner ? winner : LastGetJackpotUser);

    /// <summary>Turns a complete row of wins into its wheel, and begins a new row.</summary>
    private bool TryEarnWheel()
    {
        if (WheelOf(StageOfRow) is not { } wheel || PlayerRuntimeData.GetJackpotDataSequenWinTimes() < wheel.levelNeeded)
            return false;
        PlayerRuntimeData.AddWonWheel(wheel);
        PlayerRuntimeData.JackpotLuckyWheelDonePart();
        return true;
    }

    private static double InSeconds(DateTime date) => Math.Truncate((double)date.Ticks / TimeSpan.TicksPerSecond);
}
