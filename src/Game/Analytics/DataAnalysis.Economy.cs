/*
 * Turns acts of earning and spending into events and passes them to the class's shared helpers:
 * Send reaches the engagement service and the sinks named, SendToKit the publisher's kit under
 * names of its own, and KeepLocally neither. Level, scene and tickets are read during the call, so
 * a caller that changes them first reports the new values. The shop source in State outlives the
 * call that sets it and goes into later purchase events. What milestones need to remember is kept
 * in StoredSettings.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Storage;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Analytics;

// The events of earning and spending: shops, purchases, boosters, currencies and ads.
public static partial class DataAnalysis
{
    /// <summary>
    /// The key of a stored count. Under another key the count would start again at zero and the
    /// milestone could be sent a second time.
    /// </summary>
    private const string VideosShownSetting = "RewardedVideoTimes";
    private const int VideosForMilestone = 2;
    private const int Lollipop = 100103;
    private const int InstantPan = 100202;

    /// <summary>
    /// Null while no level is chosen, so the events below read it with ?. and then carry null, or
    /// an empty text where the value is interpolated.
    /// </summary>
    private static LevelInfo? CurrentLevel => PlayerRuntimeData.LevelInfo;

    private static string? CurrentLevelType => CurrentLevel is { } level ? $"{level.levelType}" : null;

    /// <summary>
    /// The source stays until the next call, and RecordTransaction reports it as the
    /// shopEntrySource of a purchase.
    /// </summary>
    public static void SetShopEnterSource(EShopEnterSource source) => State.ShopEnterSource = source;

    /// <summary>Reports the store as entered from where <see cref="SetShopEnterSource"/> last said.</summary>
    public static void RecordShopEntered() => RecordShopEntered(State.ShopEnterSource, null);

    public static void RecordShopEntered(EShopEnterSource enterSource, string? shopName)
    {
        // Kept for the purchases that may follow, also when the caller passes the source directly.
        SetShopEnterSource(enterSource);
        string scene = Scenes.Active.Name;
        string shop = OrStore(shopName);
        string source = $"{enterSource}";
        Send(Event("shopEntered").Add("sceneName", scene).Add("shopName", shop).Add("shopEntrySource", source), AnalyticsSink.Facebook);
        SendToKit("shop_entered", new() { ["scene_name"] = scene, ["shop_name"] = shop, ["shop_entry_source"] = source });
    }

    /// <param name="currencyCode">The store's ISO 4217 code for the product, if it knows one.</param>
    public static void RecordTransaction(
        string productId, string productTitle, decimal price, string transactionServer, string transactionReceipt,
        string transactionReceiptSignature, string? shopName = null, string currencyCode = "USD")
    {
        // The kit gets the price as a float, beside its currency. The engagement service gets the
        // exact decimal further down.
        SendToKit("purchase", new()
        {
            ["content_id"] = productId,
            ["is_test"] = "online",
            ["content_name"] = productTitle,
            ["content_num"] = 1,
            ["content_type"] = "IAP",
            ["currency"] = currencyCode,
            ["currency_amount"] = (float)price,
            ["is_success"] = "Yes",
            ["payment_channel"] = "store",
            ["sever_id"] = 0,
        });
        DAEventData data = Event("transaction")
            .Add("transactionType", "PURCHASE").Add("productID", productId).Add("sceneName", Scenes.Active.Name)
            .Add("userCityID", PlayerRuntimeData.PlayerSelectedWorld).Add("userLastPlayedMissionID", $"{CurrentLevel?.id}")
            .AddDiamonds().AddHearts().AddCoins().Add("shopName", OrStore(shopName)).Add("shopEntrySource", $"{State.ShopEnterSource}")
            .AddTickets();
        // Each running feature may add parameters of its own. Params.Add throws on a key that is
        // already there, so a feature must not reuse a key from above, nor one of the three
        // transaction keys added after the loop.
        foreach (IPurchaseContext feature in FeatureList.Of<IPurchaseContext>())
            feature.AddTo(data);
        data.Add("transactionServer", transactionServer)
            .Add("transactionReceipt", transactionReceipt).Add("transactionReceiptSignature", transactionReceiptSignature);
        // Calls DDNARecord directly, because Send has no way to pass the price. A price of 4.99
        // with the default currency goes along as USD = 4.99.
        DDNARecord(data, new Dictionary<string, decimal> { [currencyCode] = price });
    }

    public static void RecordProcessPurchaseError(string errorStr) => Send(Event("ProcessPurchaseError").Add("errorStr", errorStr));

    public static void RecordSpecialOfferTriggered(int tier, string name) =>
        Send(Event("specialOfferTriggered").Add("specialOfferTier", tier).Add("specialOfferName", name).AddPurse());

    /// <summary>
    /// Gold, hearts and diamonds are reported as the caller gives them; only the tickets are read
    /// here.
    /// </summary>
    public static void RecordRegionUnlocked(int cityID, int restaurantID, int buildingID, int Gold, int userHeart, int Diamond)
    {
        DAEventData data = Event("regionUnlocked")
            .Add("cityID", cityID).Add("regionID", restaurantID).Add("buildingID", $"{buildingID}")
            .Add("userCoin", Gold).Add("userHeart", userHeart).Add("userDiamond", Diamond).AddTickets();
        Send(data, AnalyticsSink.Facebook, AnalyticsSink.AppsFlyer);
        // A shorter set than the event above: the kit gets neither the region nor the hearts, and
        // the building as a number instead of a text.
        SendToKit(data.EventName, new()
        {
            ["city_id"] = cityID,
            ["building_id"] = buildingID,
            ["user_coin"] = Gold,
            ["user_diamond"] = Diamond,
            ["user_ticket"] = PlayerRuntimeData.PlayerTickets(),
        });
        // Only restaurant 2 of city 1 counts. Nothing is stored, so a second call for it would
        // send the milestone again.
        if ((cityID, restaurantID) is (1, 2))
            SendMilestone("af_steak_restaurant_unlocked");
    }

    public static void RecordBoostBought(int boostID, BoostBoughtLocation location)
    {
        Send(BoostEvent("boostBought", boostID, $"{location}"), AnalyticsSink.Facebook);
        SendToKit("boostBought", new()
        {
            ["boost_id"] = $"{boostID}",
            ["boost_bought_location"] = $"{location}",
            ["mission_id"] = CurrentLevel?.id,
            ["region_id"] = CurrentLevel?.region,
        });
    }

    /// <summary>
    /// The event goes out on each use, whereas the first-use milestones of the two boosters singled
    /// out here are held back by a stored mark.
    /// </summary>
    public static void RecordBoostUsed(int boostID, BoostUsedLocation location)
    {
        Send(BoostEvent("boostUsed", boostID, $"{location}"), AnalyticsSink.Facebook);
        if (boostID == Lollipop)
            SendMilestoneOnce("DidUseLollipop", "af_lollipop_used_first");
        else if (boostID == InstantPan)
            SendMilestoneOnce("DidUseInstantPan", "af_instant_pan_used_first");
    }

    public static void RecordVirtualCurrencySpent(VirtualCurrency virtualCurrency, EExpendTargetType purpose, int count)
    {
        DAEventData data = Event("virtualCurrencySpent")
            .Add("virtualCurrencyName", $"{virtualCurrency}").Add("virtualCurrencySpentPurpose", $"{purpose}")
            .Add("virtualCurrencyAmount", count)
            .Add("regionID", CurrentLevel?.region).Add("missionUID", CurrentLevel?.id).Add("missionEvent", CurrentLevelType);
        Send(data, AnalyticsSink.Facebook);
        SendCoinsToKit("gt_cost_coins", virtualCurrency, $"{purpose}", count);
    }

    /// <summary>
    /// Only the kit hears of earnings. It expects a method as for spending, and gets the fixed text
    /// "undefined".
    /// </summary>
    public static void RecordVirtualCurrencyRewarded(VirtualCurrency virtualCurrency, int count) =>
        SendCoinsToKit("gt_get_coins", virtualCurrency, "undefined", count);

    /// <summary>
    /// The enums go out as numbers here, not as names, so a member inserted in the middle would
    /// change the meaning of later events. The map counts from zero: an upgrade in city 1 gives
    /// mapID 0, currencyType 2 and expendType 3.
    /// </summary>
    public static void RecordUseGolds(int city, EExpendTargetType purpose, int count) => KeepLocally(Event("useGolds")
        .Add("mapID", city - 1).Add("currencyType", (int)VirtualCurrency.CityCoin).Add("expendType", (int)purpose).Add("count", count));

    public static void RecordUseYachtGolds(EExpendTargetType purpose, int count) => KeepLocally(Event("useYachtGolds")
        .Add("currencyType", (int)VirtualCurrency.YachtCoin).Add("expendType", (int)purpose).Add("count", count));

    public static void RecordAdPlacementImpression(AdPlacement adPlacement, AdType adType) =>
        RecordAd("adPlacementImpression", "ad_impression", adPlacement, adType);

    public static void RecordAdShow(AdPlacement adPlacement, AdType adType)
    {
        RecordAd("adShow", "ad_show", adPlacement, adType);
        if (adType != AdType.REWARDED_VIDEO)
            return;
        // The count is stored and goes on across sessions; interstitials have already returned and
        // do not raise it.
        int shown = StoredSettings.GetInt(VideosShownSetting) + 1;
        Store(VideosShownSetting, shown);
        // Equality, not "at least", makes this happen once: the second video gives 2 and sends,
        // the third gives 3 and does not.
        if (shown == VideosForMilestone)
            SendMilestone("af_rewarded_video_watched_twice");
    }

    /// <summary>
    /// Takes two names because the kit spells its events differently. Placement and type are sent
    /// as their enum names, so renaming a member changes what is reported.
    /// </summary>
    private static void RecordAd(string name, string kitName, AdPlacement placement, AdType type)
    {
        DAEventData data = Event(name).Add("adPlacementName", $"{placement}").Add("adProvider", "Appodeal").Add("adType", $"{type}");
        Send(data, AnalyticsSink.Facebook, AnalyticsSink.AppsFlyer);
        SendToKit(kitName, new() { ["ad_placement_name"] = $"{placement}", ["ad_provider"] = "IronSource", ["ad_type"] = $"{type}" });
    }

    /// <summary>
    /// The location's key is made from the event's name: "boostBought" gives boostBoughtLocation
    /// and "boostUsed" gives boostUsedLocation. Another event name would therefore change that key
    /// too.
    /// </summary>
    private static DAEventData BoostEvent(string name, int boostID, string location) => Event(name)
        .Add("boostID", $"{boostID}").Add($"{name}Location", location).Add("missionID", "0")
        .Add("missionUID", CurrentLevel?.id).Add("regionID", CurrentLevel?.region).Add("missionEvent", CurrentLevelType);

    private static void SendCoinsToKit(string name, VirtualCurrency currency, string method, int count) => SendToKit(name, new()
    {
        ["coin_type"] = $"{currency}",
        ["method"] = method,
        ["coin_num"] = count,
        ["coin_left"] = PlayerRuntimeData.PlayerDiamons(),
    });

    private static void SendMilestoneOnce(string setting, string name)
    {
        if (StoredSettings.GetInt(setting) == 1)
            return;
        // The mark is saved before the milestone is sent, so that a failure in between cannot lead
        // to sending it twice.
        Store(setting, 1);
        SendMilestone(name);
    }

    /// <summary>
    /// Saves at once, so that a count or mark does not wait for some later save.
    /// </summary>
    private static void Store(string setting, int value)
    {
        StoredSettings.SetInt(setting, value);
        StoredSettings.Save();
    }

    /// <summary>
    /// Null and empty both become "GAME_STORE". The text is the enum member's name, so renaming the
    /// member would change the reported shop.
    /// </summary>
    private static string OrStore(string? shopName) => string.IsNullOrEmpty(shopName) ? nameof(EShopName.GAME_STORE) : shopName;
}
