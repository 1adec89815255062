namespace Harborbite.Online.Outside;

/// <summary>A picture with a few words that a campaign shows the player. Parameters make it an offer.</summary>
/// <param name="Picture">The path of one of the game's sprites.</param>
public sealed record ImageMessage(string Heading, string Text, string Picture, IReadOnlyDictionary<string, object?> Parameters);

/// <summary>The service that knows the player across sessions and answers with the running campaigns.</summary>
public interface IEngagement
{
    /// <summary>The player's identifier at this service.</summary>
    string UserId { get; }

    /// <summary>Where the service would send push messages; empty if nowhere.</summary>
    string DeviceToken { get; }

    /// <summary>From now on, what the campaigns send goes to these handlers.</summary>
    void Start(Action<IReadOnlyDictionary<string, object?>> gameParameters, Action<ImageMessage?> imageMessage);

    /// <summary>Records an event and runs the campaigns that it triggers.</summary>
    void Record(string eventName, IReadOnlyDictionary<string, object?> parameters);

    /// <summary>Asks a decision point. The reply is a JSON object that may hold "heading", "message" and "parameters".</summary>
    void RequestEngagement(string decisionPoint, IReadOnlyDictionary<string, object> parameters, Action<ServiceReply<string>> done);
}
