using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Friends.Ranking;
using Harborbite.LevelUI;
using Harborbite.Online;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Jackpot;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Events.Contests;

/// <summary>
/// The ranking of a contest. The player climbs in it from the place that he has seen last, and after the end is handed his reward here.
/// </summary>
public abstract class ContestDialog : StandardPanel
{
    [Child("BG/List")] private readonly RankingList list = null!;
    [Child("BG/NetOff")] private readonly Node NetOff = null!;
    [Child("BG/NetOff/Own")] private readonly RankingRow ownRow = null!;
    [Child("BG/TimeImg/Text")] private readonly Label RemainTimeTxt = null!;
    [Child("BG/ContinueBtn")] private readonly Button ContinueBtn = null!;
    [Child("HelpPanel")] private readonly Node HelpPanel = null!;
    [Child("GirlAnim")] private readonly SlideIn girl = null!;
    [Child("EventGetRewardPanel")] private readonly EventGetRewardPanel result = null!;

    /// <summary>The sign of the jackpot, which a dialog may have while that runs.</summary>
    [Child("LuckyWheelPos/LuckyWheelHint", Optional = true)] private readonly LuckyWheelHintIconCtrl? luckyWheelHintIconCtrl = null;

    protected abstract EventActivityBaseManager Contest { get; }

    /// <summary>The points that are counted up before the player climbs.</summary>
    protected virtual int NewPoints => 0;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static string Self => Global.FBPFmanager.GetLocalPlayFabID();

    /// <summary>Without an account or a group there are no others to be seen.</summary>
    private bool IsGroupKnown =>
        CheckNetwork.Check() && Global.FBPFmanager.IsPFLogined(social: false) && Contest.TempUserGroupList.Count > 0;

    private bool IsRewardDue => Contest.GetActivityStatus() == EventActivityStatus.IsCanGetReward;

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        girl.Enter(0.7f);
        if (!IsRewardDue && !JackpotLuckyWheelManager.Instance.CheckIfTimeOut())
        {
            luckyWheelHintIconCtrl?.Node.Active = true;
            luckyWheelHintIconCtrl?.PlayDownAnim();
        }
        list.Climb(ShowResult);
    }

    /// <summary>Leads on to what the contest counts.</summary>
    public virtual void ContinueBtnOnClick() =>
        CloseAfter(() => DailyTaskManager.Instance.Shortcut.GoToTaskTarget(EDailyTaskType.EDTT_CompletedLevel));

    public void ShowHelp(bool isShown) => HelpPanel.ShowWithFade(isShown);

    public override bool TakeEscape()
    {
        bool isHelping = HelpPanel.Active;
        ShowHelp(false);
        return isHelping || result.Node.Active;
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        luckyWheelHintIconCtrl?.SetIcoBtnOnClickAction(JackpotLuckyWheelManager.Instance.Enter);
    }

    protected override void Fill()
    {
        ShowHelp(false);
        girl.Hide();
        result.Node.Active = false;
        luckyWheelHintIconCtrl?.Node.Active = false;
        NetOff.Active = !IsGroupKnown;
        list.Node.Active = IsGroupKnown;
        if (IsGroupKnown)
            list.ShowBeforeClimb([.. Contest.TempUserGroupList.Select(Ranked)], Self, Contest.LastSelfRank, NewPoints);
        else
            ownRow.Show(Ranked(new() { UserId = Self, Score = Contest.GetSelfScore() }, index: -1), RankingRow.NoPlace, isSelf: true);
        EverySecond(UpdateTime);
    }

    /// <summary>Another panel has covered the climb, which leads to the result.</summary>
    protected override void Activated()
    {
        if (!IsAnimationing)
            ShowResult();
    }

    protected override void Closing()
    {
        // Whoever does not wait for his result has earned it all the same.
        EventGetRewardPanel.Pay(Contest);
        girl.Leave(0.3f);
        luckyWheelHintIconCtrl?.PlayUpHideAnim(0);
        if (IsGroupKnown)
            Contest.LastSelfRank = Contest.SelfRank;
    }

    /// <summary>Wins no longer count. It may be told every second.</summary>
    protected virtual void TimeIsUp()
    {
    }

    private RankedPlayer Ranked(UserEventsGroup member, int index)
    {
        bool isSelf = EventActivityBaseManager.IsSelf(member);
        string name = isSelf ? Global.FBPFmanager.GetSelfName() : member.UserName;
        return new RankedPlayer(member.UserId, name, member.AvatarUrl, member.AvatarFrame, member.Score, Note: "")
        {
            Prize = Contest.GetCurrentRewardsList(index + 1),
        };
    }

    private void ShowResult()
    {
        if (!IsOpened || !IsRewardDue)
            return;
        if (luckyWheelHintIconCtrl is not { Node.Active: true } sign)
        {
            result.FillInfo(Contest);
            return;
        }

        // The contest has ended since the sign came down: that leaves first.
        sign.PlayUpHideAnim(0);
        sign.After(LuckyWheelHintIconCtrl.SlideSeconds, () =>
        {
            sign.Node.Active = false;
            ShowResult();
        });
    }

    private void UpdateTime()
    {
        int left = (int)Math.Max(0, Contest.GetEndtimeRemainTime());
        ContinueBtn.Interactable = left > 0;
        RemainTimeTxt.Text = left > 0 ? Common.GetActivityRemainTimeTxt(left) : LanguageManager.Instance.GetText(TextIds.ContestIsOver);
        if (left == 0)
            TimeIsUp();
    }
}
