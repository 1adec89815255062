using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.GameAds;

/// <summary>The occasions on which a video pays, by their numbers in the table of ad rewards.</summary>
public enum EAdsRewardType { EART_Upgrade = 1, EART_Failed, EART_Bubble, EART_WaitFinish }

/// <summary>
/// Whether a video may be offered, what it pays, and how much of each restaurant's pool and of the day's limits is used up.
/// </summary>
public static class AdvertisingData
{
    private const int BoosterBubble = 2;
    private const int MaxYachtDecoWatches = 3;
    private const int BubblePauseMinutes = 30;

    /// <summary>The save's record.</summary>
    public static TmSaveData.AdvertisingLocalData LocalData => PlayerRuntimeData.SaveDataRef?.AdvertisingLocalData ?? new();

    private static AdsRewardControlInfoTable Pools => CDManager.Table<AdsRewardControlInfoTable>();

    private static AdsRewardTypeInfoTable Kinds => CDManager.Table<AdsRewardTypeInfoTable>();

    private static string NowText => SaveDates.ToText(Global.GetServerTimeUtc());

    /// <summary>Gives the restaurants that are newer than the save a place in its record.</summary>
    public static void AddNewRestaurants()
    {
        foreach (int restaurant in Pools.GetRestaurantIDList())
            LocalData.consumeValueDic.TryAdd(restaurant, new());
    }

    /// <summary>The day's videos can be watched anew.</summary>
    public static void BeginDay()
    {
        LocalData.lastUpdateDate = NowText;
        LocalData.bubbleConsumeNum = 0;
        LocalData.yachtConsumeNum = 0;
        foreach (TmSaveData.RestaurantAdvertisingData used in LocalData.consumeValueDic.Values)
            used.dailyLimit = 0;
    }

    public static bool CheckNeedShowAdsNodeByRestaurantID(int restaurant, EAdsRewardType type) =>
        LocalData.consumeValueDic.TryGetValue(restaurant, out TmSaveData.RestaurantAdvertisingData? used)
        && (type != EAdsRewardType.EART_Upgrade || used.dailyLimit < Pools.GetDailyLimitByRestaurantID(restaurant))
        && used.consumeValue < Pools.GetTotalPrizePoolByRestaurantID(restaurant);

    /// <summary>Draws what one video pays.</summary>
    /// <param name="index">Which of the bubbles' rewards; the other kinds ignore it.</param>
    public static List<Reward> GetADSReward(int restaurant, EAdsRewardType type, int index) => type switch
    {
        EAdsRewardType.EART_Upgrade => [new(Reward.Gold, Pools.GetSingleGoldCoinByRestaurantID(restaurant))],
        EAdsRewardType.EART_Failed => Draw(type, Percent() >= Kinds.GetProbabilityByAdsType((int)type) ? 1 : 0),
        EAdsRewardType.EART_Bubble when index < BoosterBubble => Draw(type, index),
        EAdsRewardType.EART_Bubble when index == BoosterBubble => Percent() > 50 ? Draw(type, index + 1) : Draw(type, index, MostlyOne),
        _ => [],
    };

    /// <summary>Books a reward that was paid against the restaurant's limits.</summary>
    public static void GetReward(EAdsRewardType type, int restaurant, int value)
    {
        if (!LocalData.consumeValueDic.TryGetValue(restaurant, out TmSaveData.RestaurantAdvertisingData? used))
            return;
        used.consumeValue += value;
        if (type == EAdsRewardType.EART_Upgrade)
            used.dailyLimit++;
    }

    /// <summary>How many more bubbles may be watched today.</summary>
    public static int GetMaxBubbleWatchCount() =>
        Math.Max(Kinds.GetDailyLimitByAdsType((int)EAdsRewardType.EART_Bubble) - LocalData.bubbleConsumeNum, 0);

    /// <summary>How many bubbles are shown at once.</summary>
    public static int GetRefreshBubbleCount() => Kinds.GetDisplayTimesByAdsType((int)EAdsRewardType.EART_Bubble);

    public static void ConsumeBubbleCount() => LocalData.bubbleConsumeNum++;

    /// <summary>Whether the pause after the last set of bubbles is over.</summary>
    public static bool CheckLastUpdateBubbleDate() =>
        SaveDates.Parse(LocalData.lastUpdateBubbleDate) is not { } last
            || (Global.GetServerTimeUtc() - last).TotalMinutes > BubblePauseMinutes;

    public static void ReFreshLastUpdateBubbleDate() => LocalData.lastUpdateBubbleDate = NowText;

    /// <summary>The number of the day's next video for a yacht decoration.</summary>
    public static int GetMaxYachtDecoWatchCount() => Math.Min(LocalData.yachtConsumeNum + 1, MaxYachtDecoWatches);

    public static void ConsumeYachtDecoCount() => LocalData.yachtConsumeNum++;

    private static List<Reward> Draw(EAdsRewardType type, int index, Func<int>? drawCount = null)
    {
        if (Kinds.GetRewardByAdsTypeAndIndex((int)type, index) is not { range: [int min, int max] } reward)
            return [];
        if (min == max)
            return [new(reward.id, min)];
        int count = drawCount?.Invoke() ?? Rng.Range(min, max + 1);
        return [new(reward.id, count)];
    }

    private static int MostlyOne() => Percent() switch
    {
        < 70 => 1,
        < 95 => 2,
        _ => 3,
    };

    private static float Percent() => Rng.Range(0f, 100f);
}
