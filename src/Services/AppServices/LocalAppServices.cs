using Harborbite.Online.Outside;

namespace Harborbite.Services.AppServices;

/// <summary>Stands in for the app services. Left alone, it changes no default, hands out no token and pushes nothing.</summary>
public sealed class LocalAppServices : IAppServices
{
    private const string Gibberish = "[{\"channelName\":";

    private readonly ServiceLine line = new(OutsideService.AppServices);
    private IReadOnlyDictionary<string, string> defaults = new Dictionary<string, string>();
    private Dictionary<string, string> fetched = [];
    private Dictionary<string, string> active = [];
    private Action<PushMessage>? listener;

    public string SenderId => "harborbite";

    /// <summary>The configuration that a fetch brings.</summary>
    public Dictionary<string, string> RemoteValues { get; } = [];

    /// <summary>How long a fetch takes when all is well.</summary>
    public double FetchSeconds { get; set; }

    public void CheckDependencies(Action<ServiceReply<Done>> done) => line.Answer(done, () => new Done(), nonsense: () => new Done());

    public void SetCrashUserId(string userId) => Log.Info($"Crash reports belong to {userId}.");

    public void Listen(Action<string> tokenReceived, Action<PushMessage> messageReceived) => listener = messageReceived;

    public void SetDefaults(IReadOnlyDictionary<string, string> values) => defaults = values;

    public void Fetch(TimeSpan cacheExpiration, Action<ServiceReply<DateTime>> done) => line.Answer(
        done,
        () => SetFetched(new(RemoteValues)),
        nonsense: () => SetFetched(defaults.ToDictionary(entry => entry.Key, _ => Gibberish)),
        FetchSeconds);

    public void Activate() => active = fetched;

    public string GetValue(string key) => active.GetValueOrDefault(key) ?? defaults.GetValueOrDefault(key, "");

    /// <summary>Delivers a message, as a push from outside would.</summary>
    public void Push(PushMessage message) => line.After(0, () => listener?.Invoke(message));

    private DateTime SetFetched(Dictionary<string, string> values)
    {
        fetched = values;
        return Time.UtcNow;
    }
}
