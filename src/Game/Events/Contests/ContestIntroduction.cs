using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Contests;

/// <summary>
/// Invites the player to a contest. To join, the player needs a connection and a name; the others see it. Joining brings a small gift.
/// </summary>
public abstract class ContestIntroduction : StandardPanel
{
    [Child("BG/TimeImg/Text")] private readonly Label TimeTxt = null!;
    [Child("BG/ContinueBtn")] private readonly Button ContinueBtn = null!;
    [Child("BG/ContinueBtn/AnimBubble")] private readonly Node AnimBubble = null!;

    protected abstract EventActivityBaseManager Contest { get; }

    /// <summary>The player has not come far enough, and can only read what is missing.</summary>
    protected bool isNoQualify { get; private set; }

    /// <summary>What a player gets for joining.</summary>
    protected virtual IReadOnlyList<Reward> JoinGift => [new((int)EProp.EP_PropHeart15, 1)];

    private static bool HasName => PlayerRuntimeData.PlayerLocalName() != ProfileSave.PlaceholderName;

    public void ContinueBtnOnClick()
    {
        if (isNoQualify)
            Close();
        else if (ServerApiHttp.IsCannotAllowRequest())
            CloseAfter(() => UIManager.OpenPanel(Common.NetOffLineDialog));
        else if (!HasName)
            CloseAfter(() => UIManager.Open(new ModifyNameDialog.Args(ContinueWithName)));
        else
            Join(PayJoinGift);
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
    }

    protected override void Fill()
    {
        isNoQualify = Contest.GetActivityStatus() == EventActivityStatus.NoQualify;
        Contest.VezevShownIntroducePanel |= !isNoQualify;
        AnimBubble.Active = !isNoQualify && JoinGift.Count > 0;
        EverySecond(UpdateTime);
    }

    protected override void Closing() => EventActivityBaseManager.RefreshCityMapActIconBtn();

    /// <summary>Who has just entered a name finds the gift here again. Where there is none, the contest opens at once.</summary>
    private void ContinueWithName()
    {
        if (JoinGift.Count > 0)
            UIManager.OpenPanel(Contest.IntroductionPanel);
        else
            Join(() => UIManager.OpenPanel(Contest.MainPanel));
    }

    /// <summary>A name that was chosen without a connection is told only now.</summary>
    private void Join(Action onJoined)
    {
        Global.FBPFmanager.UpdatePlayerDisplayName(PlayerRuntimeData.PlayerLocalName());
        Contest.GetEventUserDataBusily(isNeedAutoJoin: true, isInGroup =>
        {
            if (isInGroup)
                onJoined();
        });
    }

    /// <summary>The gift comes also if the panel has closed meanwhile; then the player opens the contest himself.</summary>
    private void PayJoinGift()
    {
        bool isStillOpen = !IsDestroyed && IsOpened;
        IRewardShow? flight = isStillOpen ? Flight.From(AnimBubble) with { Order = Flight.AbovePanel, Landed = OpenContest } : null;
        bool isPaid = JoinGift.Count > 0 && Wallet.Pay(Contest.Mark with { Part = "join" }, JoinGift, flight) is not null;
        if (!isStillOpen)
            return;
        if (isPaid)
            AnimBubble.Active = false;
        else
            OpenContest();
    }

    private void OpenContest()
    {
        if (!IsDestroyed)
            CloseAfter(() => UIManager.OpenPanel(Contest.MainPanel));
    }

    private void UpdateTime()
    {
        int left = (int)Math.Max(0, Contest.GetEndtimeRemainTime());
        TimeTxt.Text = Common.GetActivityRemainTimeTxt(left);
        ContinueBtn.Interactable = isNoQualify || left > 0;
    }
}
