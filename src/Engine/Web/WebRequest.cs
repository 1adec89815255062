using System.Text;

namespace Harborbite.Engine.Web;

/// <summary>What to ask of a web server. <see cref="Send"/> asks it, as often as it is called.</summary>
public sealed record WebRequest(HttpMethod Method, string Address)
{
    public Dictionary<string, string> Headers { get; init; } = new(StringComparer.OrdinalIgnoreCase);

    public byte[]? Body { get; init; }

    public string ContentType { get; init; } = "application/octet-stream";

    /// <summary>For the whole call, up to the last byte of the reply.</summary>
    public double TimeoutSeconds { get; init; } = 30;

    /// <summary>A longer reply is broken off and counts as a failure.</summary>
    public int MaxReplyBytes { get; init; } = 16 * 1024 * 1024;

    public string BodyText => Encoding.UTF8.GetString(Body ?? []);

    public static WebRequest Get(string address) => new(HttpMethod.Get, address);

    public static WebRequest Put(string address, byte[] body) => new(HttpMethod.Put, address) { Body = body };

    public static WebRequest Json(HttpMethod method, string address, string json) =>
        new(method, address) { Body = Encoding.UTF8.GetBytes(json), ContentType = "application/json" };

    public static WebRequest Form(string address, IEnumerable<KeyValuePair<string, string>> fields)
    {
        IEnumerable<string> pairs = fields.Select(field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}");
        return new WebRequest(HttpMethod.Post, address)
        {
            Body = Encoding.UTF8.GetBytes(string.Join('&', pairs)),
            ContentType = "application/x-www-form-urlencoded",
        };
    }

    /// <summary>Starts the call. Whatever happens, it ends exactly once, on the main thread and in a later frame.</summary>
    public WebCall Send(Action<WebReply>? done = null) => Session.Get<WebTraffic>().Start(this, done);

    /// <summary>Leaves out the query and the headers, where secrets travel.</summary>
    public override string ToString() => $"{Method} {Address.Split('?')[0]}";
}
