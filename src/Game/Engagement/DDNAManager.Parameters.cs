using System.Globalization;
using System.Text.Json;
using Harborbite.Analytics;
using Harborbite.Events;
using Harborbite.Gifts;
using Harborbite.Offers;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Engagement;

// The game parameters of campaigns, and the feature that each belongs to.
public static partial class DDNAManager
{
    public const string interstitialAds = "interstitialAds";
    public const string tournamentOfChampionsEvent = "tournamentOfChampionsEvent";
    public const string goldenHatEvent = "goldenHatEvent";
    public const string welcomeSale = "welcomeSale";
    public const string yachtTutorialID = "yachtTutorialMissionUID";
    public const string getAGift = "gifts";
    public const string jackpotEvent = "jackpotEvent";
    public const string piggyBankEvent = "piggyBankEvent";
    public const string lockMission = "lockMission";
    public const string needDiamondUpgrade = "needDiamondUpgrade";
    public const string seasonEvent = "seasonEvent";
    public const string foodFestivalEvent = "foodFestivalEvent";
    public const string christmasTaskEvent = "christmasTaskEvent";

    private const string WelcomePack = "EBGT_Notice";

    /// <summary>In the order in which they are handled. The alias names the parameter in the complaint about a bad value.</summary>
    private static readonly IReadOnlyList<(string Key, string? Alias, Action<string> Handle)> receivers =
    [
        (interstitialAds, null, text => Global.IsCanShowInterstitialAds = bool.Parse(text)),
        (tournamentOfChampionsEvent, "isQualifiedForTournamentEvent",
            text => Announce(ActivityEventType.tournament, TournamentActivity.Instance.ActivityIsNeedDDNAInfo(), text)),
        (goldenHatEvent, null, text => Announce(ActivityEventType.goldenhat, GoldenHatActivity.Instance.ActivityIsNeedDDNAInfo(), text)),
        (welcomeSale, "welcomeValue", TakeWelcomeSale),
        (yachtTutorialID, null, text => BeginnerGuideManager.GetDDNAYachtTutorialInfo(int.Parse(text, CultureInfo.InvariantCulture))),
        (getAGift, "parametersDic", TakeGift),
        (jackpotEvent, null, text => JackpotLuckyWheelManager.Instance.DDNAInfoSetJackpotInfo(text)),
        (piggyBankEvent, null, text => ActivityForPiggyBank.ActivityForPiggyBankManager.Instance.SetPiggyBankInfo(text)),
        (lockMission, "lockLevelInfo", TakeLock),
        (needDiamondUpgrade, null, text => Global.IsNeedDiamondUpgrade = bool.Parse(text)),
        (seasonEvent, null, text => BattlePassActivity.Instance.initBattlePassInfo(text)),
        (foodFestivalEvent, null, text => FestivalActivityData.Instance.MapInitialzed(text)),
        (christmasTaskEvent, null, text => FestivalActivityData.Instance.TaskInitialzed(text)),
    ];

    /// <summary>Hands each parameter to its feature. One that makes no sense is reported, and the others are still handled.</summary>
    public static void DefaultGameParameterHandler(IReadOnlyDictionary<string, object?> gameParameters)
    {
        Log.Info(JsonSerializer.Serialize(gameParameters));
        foreach ((string key, string? alias, Action<string> handle) in receivers)
        {
            if (gameParameters.TryGetValue(key, out object? value))
                Read(alias ?? key, value, handle, nameof(DefaultGameParameterHandler));
        }
        GrowthPackageDataMgr.Instance.CheckIfHasGrowthPackageMessage(gameParameters);
        FruitRunDataMgr.Instance.CheckDDNAMessage(gameParameters);
    }

    private static void Read(string name, object? value, Action<string> handle, string reader)
    {
        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        try
        {
            handle(text);
        }
        catch (Exception error) when (CampaignJson.IsBadValue(error))
        {
            DataAnalysis.RecordBadInput($"{name}  is not valid :  {text}  in DDNAManager   {reader}()");
        }
    }

    private static void Announce(ActivityEventType type, bool isAwaited, string text)
    {
        if (!isAwaited)
            return;
        var json = CampaignJson.Parse(text);
        EventStateManager.Instance.SetDDNAMsgCtrlInfo(type, json.Date("endDate"), json.Number("eventId"), text);
    }

    private static void TakeWelcomeSale(string text)
    {
        var json = CampaignJson.Parse(text);
        PlayerRuntimeData.SetNotictGiftDDNAInfo(
            WelcomePack, json.Text("missionUID"), json.Text("durationInSeconds"), json.Text("productName"), json.Number("discount"),
            json.Map("rewards"));
    }

    private static void TakeGift(string text)
    {
        var json = CampaignJson.Parse(text);
        if (json.Map("rewards") is { Count: > 0 } items)
            PushGiftManager.Instance.AddGiftInfo(new PushGiftInfo(RewardGiftType.RGT_PushNotificationGift, json.Text("message"), items));
    }

    private static void TakeLock(string text)
    {
        var json = CampaignJson.Parse(text);
        State.lockLevelInfo = new LockLevelInfo(json.Number("lockMissionUID"), json.Date("endDate"));
    }
}
