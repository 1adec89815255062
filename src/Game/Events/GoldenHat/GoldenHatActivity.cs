using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Level.Control;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Loss;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Events.GoldenHat;

/// <summary>
/// The contest in which a won level brings the more points the fewer tries it took. Wins at the first try also open five boxes.
/// </summary>
public sealed class GoldenHatActivity : EventActivityBaseManager<GoldenHatActivity>, IWinPrelude, IStake, IPurchaseContext
{
    public const string goldenHatEvent = "goldenHatEvent";

    /// <summary>More tries than this make no difference.</summary>
    public const int MaxTries = 4;

    /// <summary>The picture of a try, which its number follows.</summary>
    public const string TryPicture = "Assets/Textures/UI/ScoreRank/GetScoreAnimPanel/WinLevel";

    /// <summary>What a win brings at the first try, the second and so on.</summary>
    private static IReadOnlyList<int> FailCountGetScore => [100, 70, 50, 30];

    public override ActivityEventType eventType => ActivityEventType.goldenhat;

    public override string IntroductionPanel => Common.GoldenHatIntroducePanel;

    public override string MainPanel => Common.ScoreRankDialog;

    /// <summary>The tries that the last win took, until all that shows them has done so; 0 for none.</summary>
    public int LevelPlayedCount { get; private set; }

    /// <summary>The wins at the first try that the player has seen counted.</summary>
    public int TempFirstWinCount { get; set; }

    /// <summary>The save may be older than the record, and the record new to this computer.</summary>
    public int FirstWinCount => Math.Max(Record.FirstWinCount, PlayerRuntimeData.GoldenHatFirstWins(CurrentEventSerilaNum));

    /// <summary>The wins at the first try that open each box.</summary>
    public IReadOnlyList<int> StageHats => Record.StageHeartRewardsInfo?.stageFirstWin ?? [];

    /// <summary>The boxes that the player has reached and not opened yet, from 0.</summary>
    public IReadOnlyList<int> ReadyStages => [.. Enumerable.Range(0, StageHats.Count).Where(CanOpenStage)];

    ResetRemindType IStake.Card => ResetRemindType.GoldenHatRemindInfo;

    int IStake.Rank => 30;

    bool IStake.IsAtStake => CheckNeedOpenDiscontinueRemindPanel();

    string IStake.LeavingWarning => IStake.Change(TextIds.GoldenHat, $"+{GetScoreNum(RunningTry)}", $"+{GetScoreNum(RunningTry + 1)}");

    protected override string Parameter => goldenHatEvent;

    private int RunningTry => GetPlayerRestaurantPlayedCount(RunningLevel.Info.id);

    protected override ContestCalls Calls { get; } = new(
        ServerApi.GetGoldenHatData, ServerApi.GetGoldenHatUserData, ServerApi.UpdateGoldenHatUserScore,
        ServerApi.GrantGoldenHatUserRewards);

    public override void LevelBegan(LevelInfo level)
    {
        LevelPlayedCount = 0;
        if (!IsRunning || !level.CountsForEvents)
            return;
        BeginPlayRestaurantLevel(level.id);
        if (!BeginnerGuideManager.IsTutorialOpening)
            UIManager.OpenPanel(Common.GoldenHatLevelBeginRemindPanel);
    }

    public string? PanelBefore(LevelOutcome win) => LevelPlayedCount > 0 && win.CountsForEvents ? Common.GoldenHatGetScoreAnimPanel : null;

    public void FillCard(Node card)
    {
        int played = RunningTry;
        card.Child<Label>("RemindTxt").Text = GetGoldenHatFailLevelRemindTxt(played);
        ResetReminder.FillStake(card.Child("Remind/Now"), $"{TryPicture}{played}", GetPlayerCountTxt(played));
        ResetReminder.FillStake(card.Child("Remind/Reset"), $"{TryPicture}{played + 1}", GetPlayerCountTxt(played + 1));
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isGoldenHatOn", IsRunning);

    /// <summary>The next try is always worse than this one, but for the last that counts. Some levels count none.</summary>
    public bool CheckNeedOpenDiscontinueRemindPanel() =>
        IsRunning && Record.LevelPlayedCountDic.GetValueOrDefault(RunningLevel.Info.id) is > 0 and < MaxTries;

    /// <summary>Which try at the level this is, since it was last won in this contest.</summary>
    public int GetPlayerRestaurantPlayedCount(int levelID) => Math.Max(1, Record.LevelPlayedCountDic.GetValueOrDefault(levelID));

    public int GetScoreNum(int playedCount) =>
        playedCount > 0 && playedCount <= FailCountGetScore.Count ? FailCountGetScore[playedCount - 1] : FailCountGetScore[^1];

    public string GetPlayerCountTxt(int playedCount) => LanguageManager.Instance.GetText(TextIds.FirstTry + playedCount - 1);

    /// <summary>What giving up costs.</summary>
    public string GetGoldenHatFailLevelRemindTxt(int playedCount) =>
        LanguageManager.Instance.GetText(TextIds.NextTryBringsLess, GetScoreNum(playedCount), GetScoreNum(playedCount + 1));

    /// <summary>The map has shown the last win.</summary>
    public void ForgetLastWin() => LevelPlayedCount = 0;

    public IReadOnlyList<Reward> RewardsOfStage(int stage) =>
        Record.StageHeartRewardsInfo?.stageHeartRewards.ElementAtOrDefault(stage) is { } box
            ? Reward.FromOutside(box.Select(item => new Reward(item.Key, item.Value)))
            : [];

    public bool GetActivityFirstWinRewardStatus(int stage) => MarkOfStage(stage).IsPaid;

    public bool CanOpenStage(int stage) =>
        stage < StageHats.Count && FirstWinCount >= StageHats[stage] && !GetActivityFirstWinRewardStatus(stage);

    /// <summary>Pays what is in a box, once; null if it was taken, or is not reached.</summary>
    public Payment? OpenStage(int stage)
    {
        var show = new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow };
        return CanOpenStage(stage) ? Wallet.Pay(MarkOfStage(stage), RewardsOfStage(stage), show, PayTerms.ToHighestCity) : null;
    }

    protected override int ComputGetScore(LevelOutcome win)
    {
        LevelPlayedCount = Math.Min(GetPlayerRestaurantPlayedCount(win.Level.id), MaxTries);
        if (LevelPlayedCount == 1)
        {
            Record.FirstWinCount = FirstWinCount + 1;
            PlayerRuntimeData.SetGoldenHatFirstWins(CurrentEventSerilaNum, Record.FirstWinCount);
        }
        Record.LevelPlayedCountDic.Remove(win.Level.id);
        TaskEvents.Report(EDailyTaskType.EDTT_WinningGoldenHat);
        return GetScoreNum(LevelPlayedCount);
    }

    /// <summary>The run is soon forgotten, and a box that was left closed with it.</summary>
    protected override IReadOnlyList<Reward> TakeUnclaimedRewards()
    {
        List<Reward> left = [];
        foreach (int stage in ReadyStages)
        {
            if (MarkOfStage(stage).TryMarkPaid())
                left.AddRange(RewardsOfStage(stage));
        }
        return left;
    }

    protected override void ClearActTempData()
    {
        LevelPlayedCount = 0;
        TempFirstWinCount = 0;
    }

    protected override void ApplyDetails(EventDetail data)
    {
        List<Stage> stages = [.. (data.stages ?? []).Where(stage => stage is { rewards: not null }).OrderBy(stage => stage.hats)];
        if (stages.Count == 0)
            return;
        Record.StageHeartRewardsInfo = new()
        {
            stageFirstWin = stages.ConvertAll(stage => stage.hats),
            stageHeartRewards = stages.ConvertAll(stage => stage.rewards!),
        };
    }

    private PaidMark MarkOfStage(int stage) => Mark with { Part = $"box{stage + 1}" };

    private void BeginPlayRestaurantLevel(int levelID)
    {
        Record.LevelPlayedCountDic[levelID] = Record.LevelPlayedCountDic.GetValueOrDefault(levelID) + 1;
        SaveRecords();
    }
}
