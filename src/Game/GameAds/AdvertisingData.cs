namespace Harborbite.GameAds;

/// <summary>The occasions on which a video pays from a restaurant's pool.</summary>
public enum EAdsRewardType { EART_Upgrade = 1, EART_Failed = 2, EART_WaitFinish = 4 }

/// <summary>What videos pay in each restaurant, and how much of its pool is used up.</summary>
[NotYet]
public static class AdvertisingData
{
    public static bool CheckNeedShowAdsNodeByRestaurantID(int restaurant, EAdsRewardType type) => false;

    public static List<RewardInfo> GetADSReward(int restaurant, EAdsRewardType type, int index) => [];

    public static void GetReward(EAdsRewardType type, int restaurant, int amount)
    {
    }

    /// <summary>One item that a video pays.</summary>
    public sealed record RewardInfo(int itemID, int itemCount);
}
