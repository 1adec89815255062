/*
 * Holds the data that ServerApi sends and receives for team chat and mail. Member names double as
 * JSON keys, so renaming one changes what goes over the wire. Requests derive from Request, while
 * results are plain records whose lists may be null.
 */
namespace Harborbite.Online.HarborbiteApi;

// The requests and results of a team's chat and of mail.

public sealed record Message(int msgId, string? msgType, string? fromUserId, string? fromUserName, string? content, long sendTime);

public sealed record Mail(
    int mailId, string? mailType, string? subject, string? body, long sendTime, long expireTime, bool isRead,
    Dictionary<int, int>? rewards);

/// <summary>
/// Unless the caller sets another limit, 30 is sent.
/// </summary>
public sealed record GetMessagesRequest(string? userId, int teamId, int lastMsgId, int limit = 30) : Request;

public sealed record GetMessagesResult(List<Message>? messages);

public sealed record SendMessageRequest(int teamId, string? userId, string? text) : Request;

/// <summary>
/// Left unsealed because SendHelpRequestResult derives from it and hands its msgId down.
/// </summary>
public record SendMessageResult(int msgId);

public sealed record SendHelpRequestRequest(int teamId, string? userId) : Request;

public sealed record InteractMessageRequest(int msgId, string? userId, string? action) : Request;

public sealed record GetMailListResult(List<Mail>? mails);

/// <summary>
/// Takes a list of ids, so one call can set both flags on several mails.
/// </summary>
public sealed record UpdateMailStatusRequest(string? userId, List<int>? mailIds, bool isRead, bool isClaimed) : Request;

public sealed record DeleteMailRequest(string? userId, List<int>? mailIds) : Request;

public sealed record SendHelpRequestResult(int msgId) : SendMessageResult(msgId);

public sealed record GetMailListRequest(string? userId, int lastMailId) : Request
{
    /// <summary>
    /// Read from the settings when the request is created, so a request that is kept does not
    /// follow a later change of language; an initializer can override it.
    /// </summary>
    public string lang { get; init; } = ServerApiSettings.GetLanguageCode();
}

/// <summary>The answers to a message, spelt as the server spells them.</summary>
public static class MessageInteraction
{
    public const string Accept = "ACCPET";
    public const string Reject = "REJECT";
}
