/*
 * Sends one question to the engagement service and turns its JSON reply into an EngagementMessage.
 * RequestEngagement sets a deadline, and the service's callback reads the reply only while that
 * deadline lies ahead. Both announcement and version fetchers build on this and poll IsFetching.
 */
using System.Text.Json;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Online.HarborbiteApi;

/// <summary>What a decision point has answered. Parameters that are not texts are kept as their JSON.</summary>
public sealed record EngagementMessage(string Heading, string Message, IReadOnlyDictionary<string, string> Parameters)
{
    public static EngagementMessage Empty => new("", "", new Dictionary<string, string>());
}

/// <summary>Asks the engagement service one question. A failure, nonsense or ten seconds of silence count as an empty answer.</summary>
public sealed class DDNASimpleMessageFetcher
{
    private const double LimitSeconds = 10;
    private const string Platform = "PC_CLIENT";

    /// <summary>
    /// Serves as time limit and as "waiting" flag at once. Asked at 100 s, it is 110: a reply at
    /// 105 s is taken and sets it to 0, while one at 111 s is dropped.
    /// </summary>
    private double deadline;

    public bool IsFetching => Time.Unscaled < deadline;

    /// <param name="onFetched">Not called for an answer that comes too late.</param>
    public void RequestEngagement(string decisionPoint, Action<EngagementMessage> onFetched)
    {
        // Without a service the deadline stays unset, so IsFetching does not turn true and
        // onFetched is not called.
        if (Session.Find<IEngagement>() is not { } service)
            return;
        deadline = Time.Unscaled + LimitSeconds;
        var parameters = new Dictionary<string, object>
        {
            ["clientVersion"] = HarborbiteGame.Version,
            ["platform"] = Platform,
            ["userLanguage"] = HostDevice.Language.Split('-')[0],
            ["userKey"] = PlayerRuntimeData.PlayerAllKeys(),
            ["userCountry"] = Global.ClientCountryCode,
        };
        service.RequestEngagement(decisionPoint, parameters, reply =>
        {
            if (!IsFetching)
                return;
            // Cleared before onFetched runs, so the receiver already sees IsFetching as false, and
            // a second reply to the same request is ignored.
            deadline = 0;
            if (!reply.Succeeded)
                Log.Warning($"[DDNA]获取公告错误: {reply.Error.Message}");
            onFetched(reply.Succeeded ? Read(reply.Value) : EngagementMessage.Empty);
        });
    }

    private static EngagementMessage Read(string json)
    {
        EngagementMessage message = EngagementMessage.Empty;
        try
        {
            Dictionary<string, string> reply = Members(json);
            // Stored before the parameters are parsed, so that broken parameters cost only
            // themselves: the catch below then returns heading and message with an empty
            // dictionary.
            message = message with { Heading = reply.GetValueOrDefault("heading", ""), Message = reply.GetValueOrDefault("message", "") };
            return message with { Parameters = Members(reply.GetValueOrDefault("parameters", "{}")) };
        }
        catch (JsonException error)
        {
            Log.Warning($"[DDNA]解析公告错误: {error.Message}");
            return message;
        }
    }

    /// <summary>
    /// A JSON string loses its quotes, a number or object keeps its JSON text, and null becomes "".
    /// The text "null" as a whole gives an empty dictionary.
    /// </summary>
    private static Dictionary<string, string> Members(string json) =>
        JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json)?.ToDictionary(pair => pair.Key, pair => $"{pair.Value}") ?? [];
}
