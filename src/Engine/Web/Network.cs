namespace Harborbite.Engine.Web;

/// <summary>Decides who answers web requests: a server inside this process, or the real network.</summary>
public static class Network
{
    /// <summary>Whether calls are waiting for the real network.</summary>
    public static bool IsBusy => Session.Get<WebTraffic>().IsWaitingForNetwork;

    /// <summary>
    /// For a driven game, which cannot speed up the real network: waits until a call has its reply, for so long at most. Without such a
    /// call it does not wait.
    /// </summary>
    public static void WaitForReply(TimeSpan atMost) => Session.Get<WebTraffic>().GiveTime(atMost);

    /// <summary>Answers every address that begins with <paramref name="baseAddress"/> on the main thread, without a socket.</summary>
    public static void Serve(string baseAddress, Func<WebRequest, WebReply> server) => Session.Get<WebTraffic>().Serve(baseAddress, server);

    /// <summary>Whether the text is a whole http or https address.</summary>
    public static bool IsWebAddress(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? parsed) && (parsed.Scheme is "http" or "https");
}
