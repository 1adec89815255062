using Harborbite.GameAds;
using Harborbite.Level;

namespace Harborbite.Analytics;

/// <summary>Records what the player does, one operation for each event.</summary>
[NotYet]
public static partial class DataAnalysis
{
    /// <summary>Reports a state that should not occur.</summary>
    public static void RecordLogMessage(string message) => Log.Error(message);

    public static void RecordUIInteraction(string name, string location, string scene, string action)
    {
    }

    public static void RecordSceneEntered(double loadingSeconds)
    {
    }

    public static void StartCartoonStarted()
    {
    }

    public static void StartCartoonSkipped()
    {
    }

    public static void StartCartoonCompleted()
    {
    }

    public static void RecordVirtualCurrencyRewarded(VirtualCurrency virtualCurrency, int count)
    {
    }

    public static void RecordVirtualCurrencySpent(VirtualCurrency virtualCurrency, EExpendTargetType purpose, int count)
    {
    }

    public static void RecordBoostBought(int boostID, BoostBoughtLocation location)
    {
    }

    public static void RecordBoostUsed(int boostID, BoostUsedLocation location)
    {
    }

    public static void RecordMissionStarted()
    {
    }

    public static void RecordMissionCompleted()
    {
    }

    public static void RecordMissionFailed(string failReason)
    {
    }

    public static void RecordMissionFailedTrigger(string failReason)
    {
    }

    public static void AddFailTriggerCount()
    {
    }

    public static void AddOneFailTimes()
    {
    }

    public static void RecordMissionAbandoned()
    {
    }

    public static void RecordMissionFailedContinue(string failReason, bool isTutorial)
    {
    }

    public static void RecordAdPlacementImpression(AdPlacement placement, AdType adType)
    {
    }

    public static void SetShopEnterSource(EShopEnterSource source)
    {
    }

    public static void RecordShopEntered(string source = "", string shopName = "")
    {
    }

    public static void RecordTransaction(
        string productId, string productTitle, decimal price, string transactionServer, string transactionReceipt,
        string transactionReceiptSignature, string? shopName)
    {
    }

    public static void ClearFailTimes()
    {
    }

    public static void RecordRegionUnlocked(int cityID, int restaurantID, int buildingID, int gold, int energy, int diamonds)
    {
    }

    public static void RecordDailyTaskEntered()
    {
    }

    public static void SetUsePropsBeforGame(List<int> chosen)
    {
    }

    /// <summary>Starts engagement, analytics, attribution, ads, the app services and the publisher's kit, in this order.</summary>
    public static void InitializeServices()
    {
    }

    public static void RecordRegister(string method, bool success)
    {
    }
}
