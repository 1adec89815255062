using System.Text.Json;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Web;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Services.Accounts;
using Harborbite.Services.Calendar;
using ApiCalls = Harborbite.Online.HarborbiteApi.ServerApi.ApiCalls;

namespace Harborbite.Services.GameServer;

/// <summary>A request to the game server from a logged-in player.</summary>
/// <param name="Path">The values that follow the call's own path.</param>
public sealed record ServerCall(Account Player, string[] Path, WebRequest Request)
{
    /// <exception cref="JsonException">The body is not such a record.</exception>
    public T Body<T>() => JsonSerializer.Deserialize<T>(Request.BodyText, ServerApiHttp.Json) ?? throw new JsonException("No body.");

    /// <summary>Whether the address asks for something that can be had or not.</summary>
    public bool Has(string flag) => new Uri(Request.Address).Query.Contains($"{flag}={true}", StringComparison.OrdinalIgnoreCase);
}

/// <summary>A part of the stand-in that answers the calls about one subject. Every class that implements this is found by itself.</summary>
public interface IServerEndpoints
{
    /// <summary>The answers by the paths of their calls. One that throws a <see cref="JsonException"/> refuses a bad request.</summary>
    Dictionary<string, Func<ServerCall, object?>> Routes { get; }
}

/// <summary>Stands in for the game server, behind the same HTTP requests as a real one. A call without a route is not found.</summary>
public sealed class LocalGameServer
{
    private readonly AccountBook accounts;
    private readonly Dictionary<string, Func<ServerCall, object?>> routes;

    public LocalGameServer(AccountBook accounts)
    {
        this.accounts = accounts;
        routes = new()
        {
            [ApiCalls.GetUserProfile] = call => new GetUserProfileResult(ProfileOf(accounts.ById(call.Path.FirstOrDefault()))),
            [ApiCalls.UpdateUserAvatarFrame] = UpdateAvatarFrame,
            [ApiCalls.GetServerTime] = _ => new GetServerTimeResult(Time.UtcNow.ToString(Common.DateTimeFormat)),
            [ApiCalls.CommitError] = _ => null,
        };
        foreach ((string call, Func<ServerCall, object?> answer) in Parts.All<IServerEndpoints>().SelectMany(endpoints => endpoints.Routes))
            routes.Add(call, answer);
        new ServiceLine(OutsideService.GameServer).Serve(ServerApiSettings.LocalAddress + "/", Answer);
    }

    public WebReply Answer(WebRequest request)
    {
        if (accounts.ByTicket(request.Headers.GetValueOrDefault(ServerApiHttp.TicketHeader)) is not { } player)
            return Refusal(401, "Unauthorized");
        if (new Uri(request.Address).AbsolutePath.Split('/') is not ["", var group, var name, .. var values])
            return Refusal(404, "Not Found");
        if (!routes.TryGetValue($"/{group}/{name}", out Func<ServerCall, object?>? route))
            return Refusal(404, "Not Found");
        try
        {
            object? data = route(new ServerCall(player, [.. values.Select(Uri.UnescapeDataString)], request));
            return Envelope(new HttpResponse(200, "OK", JsonSerializer.SerializeToElement(data), null, 0));
        }
        catch (JsonException)
        {
            return Refusal(400, "Bad Request");
        }
    }

    internal static UserProfile? ProfileOf(Account? account) => account is null ? null : new()
    {
        userId = account.Id,
        displayName = account.DisplayName,
        avatarUrl = account.AvatarUrl,
        avatarFrame = account.AvatarFrame,
        countryCode = "",
    };

    private static WebReply Refusal(int code, string reason) => Envelope(new HttpResponse(code, reason, null, reason, code));

    private static WebReply Envelope(HttpResponse response) => WebReply.Ok(JsonSerializer.SerializeToUtf8Bytes(response));

    private object? UpdateAvatarFrame(ServerCall call)
    {
        int frame = call.Body<UpdateUserAvatarFrameRequest>().avatarFrame;
        if (frame > 0 && LocalCalendar.Current("season") is { } season)
            frame = SeasonEndpoints.KindOf(season);
        call.Player.AvatarFrame = frame;
        accounts.Save();
        return null;
    }
}
