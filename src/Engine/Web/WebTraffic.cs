namespace Harborbite.Engine.Web;

/// <summary>The calls of one start that are under way. Ends those that are due at the beginning of each frame.</summary>
internal sealed class WebTraffic : IDisposable
{
    private readonly List<(string BaseAddress, Func<WebRequest, WebReply> Server)> localServers = [];
    private readonly List<WebCall> calls = [];
    private HttpClient? client;

    public WebTraffic() => App.Current.EveryFrame(FramePhase.Input, EndDueCalls);

    public bool IsWaitingForNetwork => calls.Exists(static call => call.NetworkReply is not null);

    public void GiveTime(TimeSpan atMost)
    {
        if (IsWaitingForNetwork)
            Task.WaitAny([.. calls.Select(call => call.NetworkReply).OfType<Task>()], atMost);
    }

    /// <summary>The latest server comes first, so that a test can put its own before a stand-in.</summary>
    public void Serve(string baseAddress, Func<WebRequest, WebReply> server) => localServers.Insert(0, (baseAddress, server));

    public WebCall Start(WebRequest request, Action<WebReply>? done)
    {
        bool isValid = Network.IsWebAddress(request.Address);
        Func<WebRequest, WebReply>? localServer =
            isValid ? localServers.Find(local => request.Address.StartsWith(local.BaseAddress)).Server : null;
        HttpTransfer? transfer = null;
        if (isValid && localServer is null)
        {
            client ??= NewClient();
            transfer = new HttpTransfer(client, request);
        }
        var call = new WebCall(request, done, localServer, transfer);
        calls.Add(call);
        return call;
    }

    public void Dispose()
    {
        calls.ForEach(call => call.Abort());
        client?.Dispose();
    }

    /// <summary>Each call watches its own time and follows its own redirects.</summary>
    private static HttpClient NewClient() =>
        new(new SocketsHttpHandler { AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };

    private void EndDueCalls()
    {
        for (int i = 0; i < calls.Count; i++)
            calls[i].EndIfDue();
        calls.RemoveAll(static call => call.IsDone);
    }
}
