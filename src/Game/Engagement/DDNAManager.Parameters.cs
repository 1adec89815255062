using System.Globalization;
using System.Text.Json;
using Harborbite.Online.Gifts;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Engagement;

// The game parameters of campaigns: those that steer the game itself, and the way to the features for the rest.
public static partial class DDNAManager
{
    public const string interstitialAds = "interstitialAds";
    public const string yachtTutorialID = "yachtTutorialMissionUID";
    public const string getAGift = "gifts";
    public const string lockMission = "lockMission";
    public const string needDiamondUpgrade = "needDiamondUpgrade";

    /// <summary>Hands each parameter to whom it concerns. One that makes no sense is reported, and the others are still handled.</summary>
    public static void DefaultGameParameterHandler(IReadOnlyDictionary<string, object?> gameParameters)
    {
        Log.Info(JsonSerializer.Serialize(gameParameters));
        var announcement = new Announcement(gameParameters, nameof(DefaultGameParameterHandler));
        announcement.Read(interstitialAds, text => Global.IsCanShowInterstitialAds = bool.Parse(text));
        announcement.Read(
            yachtTutorialID, text => BeginnerGuideManager.GetDDNAYachtTutorialInfo(int.Parse(text, CultureInfo.InvariantCulture)));
        announcement.Read(getAGift, AddGift, alias: "parametersDic");
        announcement.Read(lockMission, SetLock, alias: "lockLevelInfo");
        announcement.Read(needDiamondUpgrade, text => Global.IsNeedDiamondUpgrade = bool.Parse(text));
        foreach (ICampaignListener feature in FeatureList.Of<ICampaignListener>())
            feature.Announced(announcement);
    }

    private static void AddGift(string text)
    {
        var json = CampaignJson.Parse(text);
        if (json.Map("rewards") is { Count: > 0 } items)
            PushGiftManager.Instance.AddGiftInfo(new PushGiftInfo(RewardGiftType.RGT_PushNotificationGift, json.Text("message"), items));
    }

    private static void SetLock(string text)
    {
        var json = CampaignJson.Parse(text);
        CampaignLock.Set(json.Number("lockMissionUID"), json.Date("endDate"));
    }
}
