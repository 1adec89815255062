namespace Harborbite.Analytics;

/// <summary>The kinds of advertisement.</summary>
public enum AdType { INTERSTITIAL, REWARDED_VIDEO }

/// <summary>The places in the game that ask for an advertisement.</summary>
public enum AdPlacement
{
    InterstitialMissionCompleted,
    RewardedVideoDoubleCoins,
    RewardedVideoMoreHearts,
    RewardedVideoCloseStore,
    RewardedVideoCityMap,
    RewardedVideoSlotMachine,
    RewardedVideoYachtTasks,
    RewardedVideoWatchMoreAd,
    RewardedVideoCityMapPop,
    RewardedVideoYachtUnlockItem,
    RewardedVideoExchangeStore,
    RewardedVideoUpgradeItem,
    RewardedVideoGameWaitfinish,
    RewardedVideoGameFail,
    RewardedVideoHUDAddGolds,
    RewardedVideoLuckyBox,
}
