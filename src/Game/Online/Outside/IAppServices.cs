namespace Harborbite.Online.Outside;

/// <summary>A push message: who has sent it, and its data if it has any.</summary>
public sealed record PushMessage(string From, IReadOnlyDictionary<string, string>? Data);

/// <summary>Remote configuration, push messages and crash reports.</summary>
public interface IAppServices
{
    /// <summary>The sender of the game's own push messages.</summary>
    string SenderId { get; }

    /// <summary>Nothing else may be used before this has succeeded.</summary>
    void CheckDependencies(Action<ServiceReply<Done>> done);

    void SetCrashUserId(string userId);

    void Listen(Action<string> tokenReceived, Action<PushMessage> messageReceived);

    void SetDefaults(IReadOnlyDictionary<string, string> values);

    /// <summary>Fetches the configuration and answers the time of the fetch. The values count only after <see cref="Activate"/>.</summary>
    void Fetch(TimeSpan cacheExpiration, Action<ServiceReply<DateTime>> done);

    void Activate();

    string GetValue(string key);
}
