using System.Text.Json;
using System.Text.Json.Serialization;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Web;

namespace Harborbite.Online.HarborbiteApi;

/// <summary>The base of all that is sent to the game server.</summary>
public abstract record Request;

/// <summary>The envelope around every answer. <paramref name="code"/> 200 means success.</summary>
public sealed record HttpResponse(int code, string? status, JsonElement? data, string? errorMessage, int errorCode);

/// <summary>
/// Why a call has failed. <paramref name="HttpCode"/> is the envelope's code, else the HTTP status, or 0 without a reply.
/// </summary>
public record ResultError(int HttpCode, string? ErrorMessage, int ErrorCode)
{
    /// <summary>The server has understood the call, and will never answer it otherwise.</summary>
    public bool IsRefusal => HttpCode is ServerApiHttp.BadRequest or ServerApiHttp.NotFound;
}

/// <summary>The result of a call that answers no data.</summary>
public record ResultEmpty;

/// <summary>Holds the ticket that calls to the game server carry. It stays until another replaces it.</summary>
public static class HBRequestData
{
    private static readonly PerStart<string?> ticket = new();

    public static ref string? sessionTicket => ref ticket.Value;
}

/// <summary>Carries calls to the game server and unwraps the answers. Without network or ticket, neither callback is called.</summary>
public static class ServerApiHttp
{
    public const string TicketHeader = "authToken";

    private const int Success = 200;
    internal const int BadRequest = 400;
    internal const int NotFound = 404;
    private const int Unauthorized = 401;

    [ProcessWide("Read-only once used, and it caches what is costly to find out about a type.")]
    public static readonly JsonSerializerOptions Json = new() { NumberHandling = JsonNumberHandling.AllowReadingFromString };

    private static string? Ticket =>
        string.IsNullOrEmpty(HBRequestData.sessionTicket) ? Global.FBPFmanager.GetPlayFabSessionTicket() : HBRequestData.sessionTicket;

    public static void MakeGetCall<T>(string url, Action<T?>? resultCallback, Action<ResultError>? errorCallback) =>
        HttpRequest(WebRequest.Get(url), resultCallback, errorCallback);

    public static void MakePostCall<T>(string url, Request request, Action<T?>? resultCallback, Action<ResultError>? errorCallback) =>
        HttpRequest(WithBody(HttpMethod.Post, url, request), resultCallback, errorCallback);

    public static void MakePutCall<T>(string url, Request request, Action<T?>? resultCallback, Action<ResultError>? errorCallback) =>
        HttpRequest(WithBody(HttpMethod.Put, url, request), resultCallback, errorCallback);

    public static void MakeDeleteCall<T>(string url, Request request, Action<T?>? resultCallback, Action<ResultError>? errorCallback) =>
        HttpRequest(WithBody(HttpMethod.Delete, url, request), resultCallback, errorCallback);

    /// <summary>Posts ready JSON whatever the network and the ticket are, and hands back the reply's text.</summary>
    public static void PostHttp(string url, string form, Action<string>? callback) =>
        Send(WebRequest.Json(HttpMethod.Post, url, form), reply =>
    {
        if (reply.Error is { } error)
            Log.Warning(error);
        else
            callback?.Invoke(reply.Text);
    });

    /// <summary>Whether a call would be dropped. A caller that covers the screen while it waits asks this first.</summary>
    public static bool IsCannotAllowRequest()
    {
        bool isOffline = !CheckNetwork.Check();
        if (isOffline)
            Log.Warning("未联网");
        bool hasNoTicket = string.IsNullOrEmpty(Ticket);
        if (hasNoTicket)
            Log.Warning("HBRequestData.sessionTicket  是 空");
        return isOffline || hasNoTicket;
    }

    private static WebRequest WithBody(HttpMethod method, string url, Request request) =>
        WebRequest.Json(method, url, JsonSerializer.Serialize(request, request.GetType(), Json));

    private static void Send(WebRequest request, Action<WebReply> done)
    {
        request.Headers[TicketHeader] = Ticket ?? "";
        request.Send(done);
    }

    private static void HttpRequest<T>(WebRequest request, Action<T?>? resultCallback, Action<ResultError>? errorCallback)
    {
        if (IsCannotAllowRequest())
            return;
        Send(request, reply =>
        {
            try
            {
                if (!reply.Succeeded)
                    Log.Warning($"请求地址:{request.Address}----{reply.Error}---");
                ProcessResponse(reply, resultCallback, Refuse);
            }
            catch (Exception exception)
            {
                // An unreadable reply is the server's fault; anything else was thrown by a callback of ours.
                if (exception is JsonException)
                    Log.Warning($"{request.Address} HTTP请求错误：{exception.Message}");
                else
                    Log.Error(exception, request);
                errorCallback?.Invoke(new ResultError(reply.Status, $"Unhandled exception: {exception.Message}", 0));
            }
        });

        void Refuse(ResultError error)
        {
            if (error.HttpCode == Unauthorized)
                Global.FBPFmanager.RenewTicket();
            errorCallback?.Invoke(error);
        }
    }

    private static void ProcessResponse<T>(WebReply reply, Action<T?>? resultCallback, Action<ResultError> errorCallback)
    {
        if (!reply.Succeeded && reply.Status != BadRequest)
        {
            errorCallback(new ResultError(reply.Status, reply.Error, 0));
            return;
        }

        HttpResponse envelope = JsonSerializer.Deserialize<HttpResponse>(reply.Bytes, Json) ?? throw new JsonException("No envelope.");
        if (reply.Succeeded && envelope.code == Success)
        {
            T? result = envelope.data is { } data ? data.Deserialize<T>(Json) : default;
            resultCallback?.Invoke(result);
        }
        else
        {
            errorCallback(new ResultError(envelope.code, envelope.errorMessage, envelope.errorCode));
        }
    }
}
