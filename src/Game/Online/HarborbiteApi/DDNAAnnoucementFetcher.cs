/*
 * Fetches the announcement of a decision point and holds it for whoever shows it. Fetch starts a
 * request, and its callback stores the reply and the popup settings together. Callers wait until
 * IsFetching is false and then check AnnouncementAvailable, because a request that gets no timely
 * reply ends without touching the stored values.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Harborbite.Online.HarborbiteApi;

/// <summary>Asks a decision point whether there is something to announce.</summary>
public sealed class DDNAAnnoucementFetcher
{
    private DDNASimpleMessageFetcher? fetcher;
    private EngagementMessage? reply;

    public bool IsFetching => fetcher?.IsFetching == true;

    public string Heading => reply?.Heading ?? "";

    /// <summary>
    /// Filled in on each read, so a player id that becomes known after the reply still gets into
    /// the text.
    /// </summary>
    public string Message => ReplacePlaceholders(reply?.Message ?? "");

    public PopupConfiguration? PopupConfiguration { get; private set; }

    public bool AnnouncementAvailable => Heading != "" && Message != "";

    /// <summary>Fills in "{userId}" and "{deviceid}", in whatever case they are written.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? ReplacePlaceholders(string? text)
    {
        // While the player id is null or empty, "{userId}" stays in the text as written.
        if (Global.FBPFmanager.GetLocalPlayFabID() is { Length: > 0 } playerId)
            text = text?.Replace("{userId}", playerId, StringComparison.OrdinalIgnoreCase);
        return text?.Replace("{deviceid}", HostDevice.Id, StringComparison.OrdinalIgnoreCase);
    }

    public void Fetch(string decisionPoint)
    {
        fetcher = new DDNASimpleMessageFetcher();
        fetcher.RequestEngagement(decisionPoint, fetched =>
        {
            reply = fetched;
            PopupConfiguration = ReadPopup(fetched.Parameters.GetValueOrDefault("popupConfiguration"));
        });
    }

    private static PopupConfiguration? ReadPopup(string? json)
    {
        try
        {
            // A parameter sent as a JSON object arrives here as its JSON text, so it can be parsed
            // like one sent as a string.
            return string.IsNullOrEmpty(json) ? null : JsonSerializer.Deserialize<PopupConfiguration>(json, ServerApiHttp.Json);
        }
        catch (JsonException error)
        {
            Log.Warning($"获取弹窗配置错误: {error.Message}");
            return null;
        }
    }
}
