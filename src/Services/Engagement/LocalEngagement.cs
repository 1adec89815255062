using Harborbite.Online;

namespace Harborbite.Services.Engagement;

/// <summary>Stands in for the engagement service. It sets no bounds on the version and announces nothing.</summary>
public sealed class LocalEngagement : IEngagement
{
    private readonly ServiceLine line = new(OutsideService.Engagement);

    public string UserId => $"user{HostDevice.Id}";

    public void RequestEngagement(string decisionPoint, IReadOnlyDictionary<string, object> parameters, Action<ServiceReply<string>> done) =>
        line.Answer(done, () => """{"parameters":{}}""", nonsense: () => """{"parameters":[""");
}
