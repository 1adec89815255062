using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement;

/// <summary>
/// Stands in for the engagement service. It sets no bounds on the version, and runs its campaigns whenever a scene is entered: those of
/// the calendar, each of which is a <see cref="Campaign"/>, and whatever has been put into its parameters and messages.
/// </summary>
public sealed class LocalEngagement(IAnalyticsSinks events) : IEngagement
{
    /// <summary>Never an event that a handler itself records: that would not end.</summary>
    private const string Trigger = "sceneEntered";

    private readonly ServiceLine line = new(OutsideService.Engagement);
    private readonly Introductions introductions = new();

    /// <summary>The runs whose messages the game has had since it started; it keeps them for as long.</summary>
    private readonly HashSet<string> delivered = [];

    private Action<IReadOnlyDictionary<string, object?>>? parameterHandler;
    private Action<ImageMessage?>? messageHandler;

    public string UserId => $"user{HostDevice.Id}";

    public string DeviceToken => "";

    /// <summary>
    /// The game parameters by their keys. All are sent each time, with the value of that moment; one that is null is left out.
    /// </summary>
    public Dictionary<string, Func<object?>> Parameters { get; } = new()
    {
        [DDNAManager.interstitialAds] = () => false,
        [DDNAManager.needDiamondUpgrade] = () => false,
    };

    /// <summary>One for each kind of event that can be announced.</summary>
    public List<Campaign> Campaigns { get; } = Parts.All<Campaign>();

    /// <summary>The image messages that are still to be sent; each goes out once.</summary>
    public Queue<ImageMessage> Messages { get; } = [];

    public void Start(Action<IReadOnlyDictionary<string, object?>> gameParameters, Action<ImageMessage?> imageMessage)
    {
        parameterHandler = gameParameters;
        messageHandler = imageMessage;
    }

    public void Record(string eventName, IReadOnlyDictionary<string, object?> parameters)
    {
        events.Send(AnalyticsSink.Engagement, eventName, parameters);
        if (eventName != Trigger || (line.Condition is ServiceCondition.Offline or ServiceCondition.Failing))
            return;
        string scene = $"{parameters.GetValueOrDefault("sceneName")}";
        int keys = parameters.GetValueOrDefault("userKey") as int? ?? 0;
        CampaignMail mail = Compose(scene, keys);
        switch (line.Condition)
        {
            case ServiceCondition.Normal:
                Deliver(mail);
                break;
            case ServiceCondition.Slow:
                line.After(ServiceLine.SlowSeconds, () => Deliver(mail));
                break;
            case ServiceCondition.Nonsense:
                parameterHandler?.Invoke(
                    mail.Parameters.Keys.Append(DDNAManager.lockMission).Distinct().ToDictionary(key => key, object? (_) => "{["));
                messageHandler?.Invoke(null);
                break;
        }
    }

    public void RequestEngagement(
        string decisionPoint, IReadOnlyDictionary<string, object> parameters, Action<ServiceReply<string>> done) =>
        line.Answer(done, () => """{"parameters":{}}""", nonsense: () => """{"parameters":[""");

    private CampaignMail Compose(string scene, int keys)
    {
        var mail = new CampaignMail();
        foreach ((string key, Func<object?> value) in Parameters)
        {
            if (value() is { } current)
                mail.Parameters[key] = current;
        }
        foreach ((Campaign campaign, Run run) in introductions.Choose(Campaigns, scene, keys))
            campaign.Announce(run, mail);
        return mail;
    }

    private void Deliver(CampaignMail mail)
    {
        parameterHandler?.Invoke(mail.Parameters);
        foreach ((string run, ImageMessage message) in mail.Messages)
        {
            if (delivered.Add(run))
                messageHandler?.Invoke(message);
        }
        while (messageHandler is not null && Messages.TryDequeue(out ImageMessage? message))
            messageHandler(message);
    }
}
