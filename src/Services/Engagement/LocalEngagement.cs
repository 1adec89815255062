using Harborbite.Engagement;
using Harborbite.Online.Outside;

namespace Harborbite.Services.Engagement;

/// <summary>
/// Stands in for the engagement service. It sets no bounds on the version, and runs its campaigns whenever a scene is entered.
/// </summary>
public sealed class LocalEngagement(IAnalyticsSinks events) : IEngagement
{
    /// <summary>Never an event that a handler itself records: that would not end.</summary>
    private const string Trigger = "sceneEntered";

    private readonly ServiceLine line = new(OutsideService.Engagement);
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

    /// <summary>The image messages that are still to be sent; each goes out once.</summary>
    public Queue<ImageMessage> Messages { get; } = [];

    public void Start(Action<IReadOnlyDictionary<string, object?>> gameParameters, Action<ImageMessage?> imageMessage) =>
        (parameterHandler, messageHandler) = (gameParameters, imageMessage);

    public void Record(string eventName, IReadOnlyDictionary<string, object?> parameters)
    {
        events.Send(AnalyticsSink.Engagement, eventName, parameters);
        if (eventName != Trigger)
            return;
        switch (line.Condition)
        {
            case ServiceCondition.Normal:
                RunCampaigns();
                break;
            case ServiceCondition.Slow:
                line.After(ServiceLine.SlowSeconds, RunCampaigns);
                break;
            case ServiceCondition.Nonsense:
                parameterHandler?.Invoke(
                    Parameters.Keys.Append(DDNAManager.lockMission).Distinct().ToDictionary(key => key, object? (_) => "{["));
                messageHandler?.Invoke(null);
                break;
        }
    }

    public void RequestEngagement(
        string decisionPoint, IReadOnlyDictionary<string, object> parameters, Action<ServiceReply<string>> done) =>
        line.Answer(done, () => """{"parameters":{}}""", nonsense: () => """{"parameters":[""");

    private void RunCampaigns()
    {
        parameterHandler?.Invoke(Parameters.Select(entry => (entry.Key, Value: entry.Value()))
            .Where(entry => entry.Value is not null).ToDictionary());
        while (messageHandler is not null && Messages.TryDequeue(out ImageMessage? message))
            messageHandler(message);
    }
}
