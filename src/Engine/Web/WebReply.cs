using System.Text;

namespace Harborbite.Engine.Web;

/// <summary>Why no answer came.</summary>
public enum WebFailure
{
    None,
    BadAddress,
    Network,
    TimedOut,
    TooLarge,
    Aborted,
}

/// <summary>How a web call ended: with the server's status and body, or with status 0 and a failure.</summary>
public sealed record WebReply(int Status, byte[] Bytes)
{
    public WebFailure Failure { get; private init; }

    /// <summary>For a local server: how long the reply is under way, in seconds.</summary>
    public double DelaySeconds { get; init; }

    public bool Succeeded => Status is >= 200 and < 300;

    /// <summary>No server answered.</summary>
    public bool IsNetworkError => Failure != WebFailure.None;

    /// <summary>A server answered, but not with success.</summary>
    public bool IsHttpError => !IsNetworkError && !Succeeded;

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>What went wrong, for the log; null on success.</summary>
    public string? Error
    {
        get
        {
            if (IsNetworkError)
                return Failure.ToString();
            return IsHttpError ? $"HTTP {Status}" : null;
        }
    }

    public static WebReply Ok(string text) => new(200, Encoding.UTF8.GetBytes(text));

    public static WebReply Ok(byte[] bytes) => new(200, bytes);

    public static WebReply Failed(WebFailure failure) => new(0, []) { Failure = failure };
}
