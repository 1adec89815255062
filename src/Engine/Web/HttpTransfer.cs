/*
 * Sends a request on a worker task, follows its redirects and collects the reply within a size
 * limit. Run makes a message for each address in turn, Redirected decides on the next one, and
 * Receive reads the body. The outcome comes through Reply, where network errors and cancelling
 * become a failed WebReply instead of an exception. WebCall reads that task and the byte counters
 * while the worker is still writing, which is why the counters are volatile.
 */
using System.Net;

namespace Harborbite.Engine.Web;

/// <summary>One request on the real network, carried out away from the main thread.</summary>
internal sealed class HttpTransfer
{
    private const int ChunkBytes = 64 * 1024;
    private const int MaxRedirects = 10;

    private readonly CancellationTokenSource cancellation = new();
    private volatile int bytesReceived;
    private volatile int bytesExpected;

    public HttpTransfer(HttpClient client, WebRequest request) => Reply = Task.Run(() => Run(client, request));

    public Task<WebReply> Reply { get; }

    public int BytesReceived => bytesReceived;

    /// <summary>0 while the length of the reply is not known.</summary>
    public int BytesExpected => bytesExpected;

    /// <summary>
    /// WebCall calls this on Abort and again when the call ends, so it must bear a second call and
    /// one after the reply is in.
    /// </summary>
    public void Cancel() => cancellation.Cancel();

    private static HttpRequestMessage MessageFor(WebRequest request)
    {
        var message = new HttpRequestMessage(request.Method, request.Address);
        if (request.Body is { } body)
            message.Content = new ByteArrayContent(body) { Headers = { { "Content-Type", request.ContentType } } };
        // Names that belong to the content, such as Content-Type, are left out here without an
        // error; that one is taken from ContentType above.
        foreach ((string? name, string? value) in request.Headers)
            message.Headers.TryAddWithoutValidation(name, value);
        return message;
    }

    /// <summary>
    /// The request to make after a redirect; null if it leads nowhere that a request may go. The headers, where tickets travel, are for
    /// the host that was asked, and what was asked in secret is not repeated in the open.
    /// </summary>
    private static WebRequest? Redirected(WebRequest request, HttpStatusCode status, string location)
    {
        var from = new Uri(request.Address);
        // A relative location is resolved against the address just asked.
        if (!Uri.TryCreate(from, location, out Uri? to) || !Network.IsWebAddress(to.AbsoluteUri))
            return null;
        bool losesEncryption = from.Scheme == "https" && to.Scheme != "https";
        if (losesEncryption)
            return null;
        // 303 turns any method into a GET, 301 and 302 do so only for a POST, and 307 and 308
        // repeat the method and body.
        bool asksAnew = status == HttpStatusCode.SeeOther
            || (request.Method == HttpMethod.Post && (status is HttpStatusCode.Moved or HttpStatusCode.Found));
        return request with
        {
            Address = to.AbsoluteUri,
            Method = asksAnew ? HttpMethod.Get : request.Method,
            Body = asksAnew ? null : request.Body,
            Headers = to.Host == from.Host ? request.Headers : [],
        };
    }

    private static string? RedirectLocation(HttpResponseMessage response)
    {
        bool isRedirect = response.StatusCode is HttpStatusCode.Moved or HttpStatusCode.Found or HttpStatusCode.SeeOther
            or HttpStatusCode.TemporaryRedirect or HttpStatusCode.PermanentRedirect;
        // A redirect without a Location counts as the final reply and keeps its 3xx status.
        return isRedirect && response.Headers.TryGetValues("Location", out IEnumerable<string>? locations) ? locations.First() : null;
    }

    private async Task<WebReply> Run(HttpClient client, WebRequest request)
    {
        try
        {
            WebRequest current = request;
            // Follows up to 10 redirects, so it makes 11 requests at most; an eleventh redirect
            // ends as BadAddress.
            for (int redirects = 0; redirects <= MaxRedirects; redirects++)
            {
                using HttpRequestMessage message = MessageFor(current);
                using HttpResponseMessage response =
                    await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
                if (RedirectLocation(response) is not { } location)
                    return await Receive(response, request.MaxReplyBytes);
                if (Redirected(current, response.StatusCode, location) is not { } next)
                    break;
                current = next;
            }
            return WebReply.Failed(WebFailure.BadAddress);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException)
        {
            // Cancelling lands here too, but after Abort the caller still gets Aborted, since
            // WebCall checks for that before it looks at this reply.
            return WebReply.Failed(WebFailure.Network);
        }
    }

    private async Task<WebReply> Receive(HttpResponseMessage response, int maxBytes)
    {
        // An unknown length is null and compares as false, so such a reply is measured only while
        // it is read. Past this check a known length fits an int.
        if (response.Content.Headers.ContentLength > maxBytes)
            return WebReply.Failed(WebFailure.TooLarge);
        bytesExpected = (int)(response.Content.Headers.ContentLength ?? 0);

        await using Stream source = await response.Content.ReadAsStreamAsync(cancellation.Token);
        using var body = new MemoryStream();
        byte[] chunk = new byte[ChunkBytes];
        while (true)
        {
            int count = await source.ReadAsync(chunk, cancellation.Token);
            if (count == 0)
                break;
            // Checked before writing, so the body never grows past the limit; a reply of exactly
            // maxBytes passes.
            if (body.Length + count > maxBytes)
                return WebReply.Failed(WebFailure.TooLarge);
            body.Write(chunk, 0, count);
            bytesReceived = (int)body.Length;
        }

        return new WebReply((int)response.StatusCode, body.ToArray());
    }
}
