using System.Globalization;
using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Analytics;

/// <summary>
/// Records what the player does, one operation for each event. The names of events and parameters are read outside the game.
/// </summary>
public static partial class DataAnalysis
{
    internal static Memory State => Session.Get<Memory>();

    /// <summary>Hands an event to the engagement service; false if there is no event.</summary>
    /// <param name="extraDatas">For a purchase: its price under the code of its currency.</param>
    public static bool DDNARecord(DAEventData? data, IReadOnlyDictionary<string, decimal>? extraDatas = null)
    {
        if (data is null)
            return false;
        Log.Info($"[DA] send:{data.EventName}");
        return DDNAManager.Record(data, extraDatas);
    }

    /// <summary>Reports a state that should not occur.</summary>
    public static void RecordLogMessage(string logMessage)
    {
        Log.Error(logMessage);
        SendLog(logMessage);
    }

    /// <summary>Reports what an outside service got wrong. That is no error of the game, so it is logged as a warning.</summary>
    public static void RecordBadInput(string logMessage)
    {
        Log.Warning(logMessage);
        SendLog(logMessage);
    }

    public static void RecordUIInteraction(string uiName, string uiLocation, string sceneName, string uiAction) =>
        Send(Event("uiInteraction")
        .Add("UIName", uiName).Add("UILocation", uiLocation).Add("sceneName", sceneName).Add("UIAction", uiAction).AddDataVersion());

    public static void RecordSceneEntered(double loadingTime) => Send(Event("sceneEntered")
        .Add("sceneName", Global.NextSceneName is { Length: > 0 } scene ? scene : Common.GameStartupScene)
        .Add("isTutorial", BeginnerGuideManager.IsJumpSceneTutorial()).Add("loadingTime", (float)loadingTime)
        .AddCoins().AddDiamonds().AddHearts().Add("userKey", PlayerRuntimeData.PlayerAllKeys())
        .AddTickets().Add("userStar", PlayerRuntimeData.PlayerGetTotalStars()));

    public static void StartCartoonStarted() => Send(Event("introStarted"));

    public static void StartCartoonSkipped() => Send(Event("introSkipped"));

    public static void StartCartoonCompleted() => Send(Event("introCompleted"));

    public static void RecordTutorialCompleted(int tutorialID) =>
        KeepLocally(Event("tutorialStepCompleted").Add("tutorialStepId", tutorialID).Add("tutorialCanSkip", false));

    public static void RecordRegister(string registerMethod, bool isSuccess) =>
        SendToKit("register", new() { ["method"] = registerMethod, ["is_success"] = isSuccess });

    private static void SendLog(string logMessage) => Send(Event("log").AddDataVersion().Add("logMessage", logMessage));

    internal static DAEventData Event(string name) => new(name);

    /// <summary>Sends an event to the engagement service, and then to the other sinks named.</summary>
    internal static void Send(DAEventData data, params ReadOnlySpan<AnalyticsSink> others)
    {
        DDNARecord(data);
        foreach (AnalyticsSink sink in others)
            SendTo(sink, data.EventName, sink == AnalyticsSink.AppsFlyer ? AsTexts(data.Params) : data.Params);
    }

    internal static void SendToKit(string name, EventParams parameters) => SendTo(AnalyticsSink.Kit, name, parameters);

    internal static void SendMilestone(string name)
    {
        SendTo(AnalyticsSink.AppsFlyer, name, []);
        Log.Info($"[DA] milestone:{name}");
    }

    /// <summary>For the events that no outside service asks for.</summary>
    private static void KeepLocally(DAEventData data) => SendTo(AnalyticsSink.None, data.EventName, data.Params);

    internal static void SendTo(AnalyticsSink sink, string name, EventParams parameters) =>
        Session.Find<IAnalyticsSinks>()?.Send(sink, name, parameters);

    private static EventParams AsTexts(EventParams parameters)
    {
        var texts = new EventParams();
        foreach ((string key, object? value) in parameters)
            texts[key] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        return texts;
    }

    internal static DAEventData AddDataVersion(this DAEventData data) => data.Add("dataVersion", Global.GetGameConfigVersion());

    internal static DAEventData AddDiamonds(this DAEventData data) => data.Add("userDiamond", PlayerRuntimeData.PlayerDiamons());

    internal static DAEventData AddHearts(this DAEventData data) => data.Add("userHeart", PlayerRuntimeData.PlayerEnergy());

    internal static DAEventData AddCoins(this DAEventData data) => data.Add("userCoin", PlayerRuntimeData.PlayerGolds());

    internal static DAEventData AddTickets(this DAEventData data) => data.Add("userTicket", PlayerRuntimeData.PlayerTickets());

    internal static DAEventData AddPurse(this DAEventData data) => data.AddDiamonds().AddHearts().AddCoins().AddTickets();

    /// <summary>What later events report of earlier ones.</summary>
    internal sealed class Memory
    {
        public List<int> UsePropsBeforGame = [];
        public int FailTimes;
        public int FailTriggerCount;
        public EShopEnterSource ShopEnterSource;
    }
}
