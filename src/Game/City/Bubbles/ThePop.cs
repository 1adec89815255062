/*
 * Pays a reward for a video, or goes away unpaid. The owner calls init first, which stores the
 * reward and hides the bubble if no video is ready. A tap starts a short wait: a second tap within
 * it dismisses the bubble, otherwise the video is offered. Payment and dismissal both end in
 * Leave, which notes the time, takes the entry out of AdPopsList and hides the node.
 */
using Harborbite.Analytics;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.City.Bubbles;

/// <summary>A bubble on a city's map that pays a reward for a video. A double tap sends it away.</summary>
public sealed class ThePop : Component
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoCityMapPop;
    private const float SecondTapByFinger = 0.2f, SecondTapByMouse = 0.35f;
    private const float ReturnSeconds = 1;

    [Child] private readonly Button adBtn = null!;
    [Child("Purse")] private readonly Image purse = null!;
    [Child("Diamond")] private readonly Image diamond = null!;
    private Reward reward;
    private Routine? tapping;

    public int Type { get; private set; }

    public void init(int type, int propId, int num)
    {
        Type = type;
        reward = new Reward(propId, num);
        bool hasVideo = AdsManager.IsRewardedAdReady(Placement);
        Node.Active = hasVideo;
        if (!hasVideo)
            return;
        // Diamonds have a picture of their own. Every other type shows the purse, and a booster
        // puts its item's icon in the purse's place.
        purse.Node.Active = type != AdBubbles.Diamonds;
        diamond.Node.Active = type == AdBubbles.Diamonds;
        if (type == AdBubbles.Booster)
            purse.Sprite = ItemIcons.Of(propId);
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    protected override void Created() => adBtn.Clicked.Add(TakeTap);

    /// <summary>Waits whether a second tap follows.</summary>
    private void TakeTap()
    {
        // A wait that still runs makes this the second tap. Once it has run out, a tap counts as a
        // first one again.
        if (tapping is { IsDone: false })
        {
            tapping.Stop();
            Dismiss();
            return;
        }
        tapping = After(Input.IsByFinger ? SecondTapByFinger : SecondTapByMouse, ShowVideo);
    }

    private void ShowVideo()
    {
        // Asked again, because the video that was ready in init may be gone by the time of the
        // tap.
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        adBtn.Interactable = false;
        // The last callback gives the button back after a second, unless the bubble has been
        // destroyed by then.
        AdsManager.ShowRewardedAd(Placement, Pay, () => this.Alive()?.After(ReturnSeconds, () => adBtn.Interactable = true));
    }

    private void Pay()
    {
        Leave();
        Wallet.Pay([reward], new AfterVideo(new WatchAdsRewardsPanel.Show()), PayTerms.ToHighestCity);
    }

    private void Dismiss()
    {
        UIManager.GetPanelByName<YachtItemLockHintPanel>(Common.YachtItemLockHintPanel)?.FillInfo(EHintType.ThePop, Node.Parent!);
        UIManager.OpenPanel(Common.YachtItemLockHintPanel);
        Leave();
    }

    /// <summary>Its place stays empty for an hour.</summary>
    private void Leave()
    {
        // The count must be read before the entry is removed. With two bubbles standing, the first
        // to leave sees 2 and sets the first time; the other then sees 1 and sets the second.
        long now = Global.GetLocalTime().Ticks;
        if (AdPopsList.m_AdPopsList.Count > 1)
            PlayerRuntimeData.SetDoubCityMapFirstPopAdsTickes(now);
        else
            PlayerRuntimeData.SetDoubCityMapSecondPopAdsTickes(now);
        PlayerRuntimeData.ReSetClearWatchAdsFlag();
        AdPopsList.Remove(Type);
        // The map may have been left during the video, so the records above are written even when
        // there is no node to hide.
        if (!IsDestroyed)
            Node.Active = false;
    }
}
