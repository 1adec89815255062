namespace Harborbite.GameAds;

/// <summary>The places at which a video is offered.</summary>
public enum AdPlacement { RewardedVideoDoubleCoins = 1, RewardedVideoCloseStore = 3, RewardedVideoUpgradeItem = 11, RewardedVideoGameWaitfinish = 12, RewardedVideoGameFail = 13 }

/// <summary>The kinds of advertisement.</summary>
public enum AdType { REWARDED_VIDEO = 1 }

/// <summary>Shows the videos that the player watches for a reward.</summary>
[NotYet]
public static class AdsManager
{
    public static bool IsRewardedAdReady(AdPlacement placement) => false;

    public static void SetRewardAdsHandlers(Action? completed, Action? skipped)
    {
    }

    public static void ShowRewardedAd(AdPlacement placement)
    {
    }
}
