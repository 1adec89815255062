namespace Harborbite.Online;

/// <summary>The service that knows the player across sessions and answers with the running campaigns.</summary>
public interface IEngagement
{
    /// <summary>The player's identifier at this service.</summary>
    string UserId { get; }

    /// <summary>Asks a decision point. The reply is a JSON object that may hold "heading", "message" and "parameters".</summary>
    void RequestEngagement(string decisionPoint, IReadOnlyDictionary<string, object> parameters, Action<ServiceReply<string>> done);
}
