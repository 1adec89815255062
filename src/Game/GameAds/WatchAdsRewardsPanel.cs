/*
 * Presents one payment that is handed over in Args. Open holds the payment, starts the entrance
 * and builds the icons; either button then leads to ShowRewardsAni, which flies the rewards off,
 * shrinks the panel, closes it and only then runs the follow-up. That follow-up is another video
 * or a refresh of the activity panel. The interactable state of panelBtn doubles as the mark that
 * leaving has not begun.
 */
using Harborbite.Analytics;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Notices;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>Shows what a video has paid, flies it to its counter, and offers one more video for a diamond.</summary>
public sealed class WatchAdsRewardsPanel : WinBase
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoWatchMoreAd;
    private const string IconTemplate = Template.Folder + "UI/Rewards/RewardImgBig";
    private const string FirstWatchSetting = $"EGNT_{nameof(EGameNoticeType.EGNT_FirstWatchAD)}";
    private const int MaxWatchMore = 5;
    private const int MaxWithCurrency = 3;
    private const int LargeAmount = 50;
    private const float StepSeconds = 0.3f;
    private const float LeaveSeconds = 0.5f;

    [Child("bg")] private readonly Node bg = null!;
    [Child("bg/RewardItems")] private readonly Node itemsRoot = null!;
    [Child("bg/TitleImg")] private readonly Node title = null!;
    [Child("bg/WatchMore")] private readonly Button WatchMorebtn = null!;
    [Child("tocontinue")] private readonly Node toContinue = null!;
    [Child] private readonly Button panelBtn = null!;

    private Payment paid = null!;

    /// <summary>A video may have ended only after the player left its scene.</summary>
    public override bool IsDialog => true;

    public override void Open()
    {
        // Without Args there is no payment to show, so the panel is left unopened.
        if (Given<Args>() is not { } args)
        {
            Log.Error("WatchAdsRewardsPanel  have no mParam set");
            return;
        }

        // The hold lasts while this panel is open, in front and still showing this payment;
        // opening it for a different one ends the earlier hold.
        paid = args.Paid.HoldWhile(() => IsInFront && IsOpened && paid == args.Paid);
        base.Open();
        Node.MoveToFront();
        PlayOpenAnimation();
        CreateIcons();
        CheckWatchMoreBtnState();
        // Leaving disables both buttons, so a panel that is opened again needs them enabled here,
        // or ShowRewardsAni would return at once.
        panelBtn.Interactable = true;
        WatchMorebtn.Interactable = true;
    }

    /// <summary>
    /// Closing from outside also takes the animated way out, so the rewards still fly; the real
    /// closing is base.Close in ReviveAnimFinishCallback.
    /// </summary>
    public override void Close() => PanelBtnClose();

    /// <summary>
    /// The video is passed as the follow-up, so it is requested only after this panel has closed.
    /// </summary>
    public void OnClickWatchMoreBtn() => ShowRewardsAni(VideoRewards.WatchMoreAdsShow);

    public void PanelBtnClose() =>
        ShowRewardsAni(() => UIManager.UpdateOpendWindowInfo<WinBase>(Common.ActivityPanelNew, events => events.CatchUp()));

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        OpenAnimFinishCallback();
        LockInput(true);
        VoiceManager.PlayGameWin();
        bg.Scale = Vector2.Zero;
        toContinue.Scale = Vector2.Zero;
        title.Scale = Vector2.Zero;
        bg.ScaleTo(1, StepSeconds);
        toContinue.ScaleTo(1, StepSeconds);
        // The title waits 0.3 s, grows for 0.3 s and settles for 0.2 s, so input stays locked for
        // about 0.8 s.
        title.ScaleTo(1.2f, StepSeconds).Delayed(StepSeconds).OnComplete(() => title.ScaleTo(1, 0.2f).OnComplete(() => LockInput(false)));
    }

    public override void ReviveAnimFinishCallback()
    {
        // Must be the base method: this class's own Close would go back to ShowRewardsAni, which
        // returns early because panelBtn is already disabled.
        base.Close();
        Node.Active = false;
        base.ReviveAnimFinishCallback();
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
    }

    /// <summary>Asks once, if nothing else has come up meanwhile, whether the player wants to be told of new videos.</summary>
    private static void OfferReminder()
    {
        // A blocked attempt stores nothing, so the question can still come after a later payment.
        // The check for a running video matters because "watch more" may have started one before
        // the flight has landed.
        if (StoredSettings.GetInt(FirstWatchSetting) == 1 || !MultiPanelCtrl.IsClear || AdsManager.IsShowing)
            return;
        StoredSettings.SetInt(FirstWatchSetting, 1);
        Common.CheckNotification(GameNotificationType.GNT_Advertising);
    }

    /// <summary>Gold or diamonds in the fourth place end the row: their counters tell of them.</summary>
    private static bool IsPictured((int Index, Reward Reward) entry) =>
        entry is not { Index: MaxWithCurrency, Reward.Item: Reward.Gold or Reward.Diamonds };

    private void CreateIcons()
    {
        // Clears the icons of an earlier payment; ToList makes a copy, so destroying children does
        // not disturb the loop.
        itemsRoot.Children.ToList().ForEach(icon => icon.Destroy());
        itemsRoot.Active = true;
        // TakeWhile stops for good at the first entry refused: with gold fourth among five
        // rewards, three icons appear and the fifth reward gets none. The delays of those three
        // are 0, 0.3 and 0.6 s.
        foreach ((int index, (int id, int count)) in paid.Rewards.Index().TakeWhile(IsPictured))
        {
            RewardItem icon = Assets.Load<Template>(IconTemplate)!.Instantiate(itemsRoot).GetOrAdd<RewardItem>();
            icon.FillInfo(id, count, cityId: PlayerRuntimeData.CanSelectWorld());
            icon.Show(0.5f, index * StepSeconds, scale: 2);
        }
    }

    private void CheckWatchMoreBtnState()
    {
        // The count is -1 without a save, which hides the button. PayDiamonds counts a video
        // before this panel opens, so counts 0 to 4 offer another and the fifth extra video brings
        // 5, which ends the offers.
        bool canWatchMore = AdsManager.IsRewardedAdReady(Placement) && PlayerRuntimeData.GetWatchMoreCount() is >= 0 and < MaxWatchMore;
        WatchMorebtn.Node.Active = canWatchMore;
        if (canWatchMore)
            DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void ShowRewardsAni(Action followUp)
    {
        // A second click, or a Close during the animation, ends here; otherwise the rewards would
        // fly twice and the follow-up would run twice.
        if (!panelBtn.Interactable)
            return;
        panelBtn.Interactable = false;
        WatchMorebtn.Interactable = false;
        itemsRoot.Active = false;

        new Flight
        {
            // A count of 49 flies as 3 icons and 50 as 5; the number flown is not the amount paid.
            Icons = reward => reward.Count < LargeAmount ? 3 : 5,
            Delay = (0.03f, 0.1f),
            Landed = () => After(Flight.AfterglowSeconds, OfferReminder),
        }.Begin(paid);

        toContinue.ScaleTo(0, LeaveSeconds);
        // The background waits 0.5 s and shrinks for 0.5 s, so closing and the follow-up come
        // about one second after the click.
        bg.ScaleTo(0, LeaveSeconds).Delayed(LeaveSeconds).OnComplete(() =>
        {
            ReviveAnimFinishCallback();
            followUp();
        });
    }

    public sealed record Args(Payment Paid) : PanelArgs(Common.WatchAdsRewardsPanel);

    /// <summary>Shows a payment in this panel.</summary>
    public sealed record Show : IRewardShow
    {
        public void Begin(Payment paid) => UIManager.Open(new Args(paid));
    }
}
