using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.LevelUI.Win;

/// <summary>The win panel's button for a video that pays the reward a second time: gold in a city, diamonds in the tournament.</summary>
public sealed class WinVideoOffer : Component
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoDoubleCoins;
    private const int VideoCoolDownSeconds = 14400;
    private const int VideoFromLevel = 15;

    [Child("Image")] private readonly Image videoReward = null!;
    [Child("Text")] private readonly Label videoText = null!;

    private bool isWithdrawn;

    /// <summary>What a video would pay again.</summary>
    public Winnings Won { get; set; } = null!;

    /// <summary>Carries the item that was paid.</summary>
    public Signal<int> Paid { get; } = new();

    private static bool PaysGold => RunningLevel.Type == LevelType.LT_Normal;

    /// <summary>Shows the button if a video is to be had; false if it is not, or is shown already.</summary>
    public bool TryOffer()
    {
        double sinceLast = Global.GetLocalSeconds() - PlayerRuntimeData.GetDoubWinPanelAdsTickes();
        bool isDoubledAlready = PaysGold && Won.IsDoubleGolds;
        if (Node.Active || isWithdrawn || isDoubledAlready || sinceLast <= VideoCoolDownSeconds)
            return false;
        if (!AdsManager.IsRewardedAdReady(Placement) || PlayerRuntimeData.PlayerPassedMaxLevel(1) < VideoFromLevel)
            return false;
        SetVideoBtnInfo();
        Node.Active = true;
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
        return true;
    }

    public void Withdraw() => isWithdrawn = true;

    public void PlayAdsBtnClick()
    {
        if (isWithdrawn || !AdsManager.IsRewardedAdReady(Placement))
            return;
        AdsManager.ShowRewardedAd(Placement, OnRewardedAdCompleted);
    }

    /// <summary>Pays whether or not the panel is still shown: the player has watched, and the wait for the next video begins.</summary>
    public void OnRewardedAdCompleted()
    {
        if (Won.Doubled is not null)
            return;
        int item = PaysGold ? Reward.Gold : Reward.Diamonds;
        PlayerRuntimeData.SetDoubWinPanelAdsTickes(Global.GetLocalTime().Ticks);
        Won.PayAgain(item);
        if (IsDestroyed)
            return;
        Node.Active = false;
        Paid.Raise(item);
    }

    private void SetVideoBtnInfo()
    {
        videoReward.Sprite = Assets.Load<Sprite>($"UI/Icons/Common/{(PaysGold ? "DoubleVideoGold" : "DoubleVideoDiamond")}");
        videoText.Text = LanguageManager.Instance.GetText(PaysGold ? TextIds.DoubleTheGold : TextIds.DoubleTheDiamonds);
    }
}
