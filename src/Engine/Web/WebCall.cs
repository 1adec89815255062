namespace Harborbite.Engine.Web;

/// <summary>A request that is under way. A routine waits for it with <c>yield return Wait.For(call);</c></summary>
public sealed class WebCall : IPending
{
    private readonly long sentInFrame = Time.Frame;
    private readonly double sentAt = Time.Unscaled;
    private readonly Action<WebReply>? done;
    private readonly Func<WebRequest, WebReply>? localServer;
    private readonly HttpTransfer? transfer;
    private WebReply? localReply;
    private bool isAborted;

    internal WebCall(WebRequest request, Action<WebReply>? done, Func<WebRequest, WebReply>? localServer, HttpTransfer? transfer)
    {
        Request = request;
        this.done = done;
        this.localServer = localServer;
        this.transfer = transfer;
    }

    public WebRequest Request { get; }

    /// <summary>Null until the call is done.</summary>
    public WebReply? Reply { get; private set; }

    public bool IsDone => Reply is not null;

    public int BytesReceived => Reply?.Bytes.Length ?? transfer?.BytesReceived ?? 0;

    /// <summary>From 0 to 1. Stays at 0 until the end if the server does not say how long its reply is.</summary>
    public float Progress
    {
        get
        {
            if (IsDone)
                return 1;
            return transfer is { BytesExpected: > 0 } ? (float)transfer.BytesReceived / transfer.BytesExpected : 0;
        }
    }

    /// <summary>Null for a call that is answered inside the process.</summary>
    internal Task? NetworkReply => transfer?.Reply;

    private double Age => Time.Unscaled - sentAt;

    /// <summary>Gives the call up. It still ends as every call does, with <see cref="WebFailure.Aborted"/>.</summary>
    public void Abort()
    {
        isAborted = true;
        transfer?.Cancel();
    }

    internal void EndIfDue()
    {
        if (Time.Frame == sentInFrame)
            return;
        WebReply? reply = TryFinish();
        if (reply is null)
            return;
        Reply = reply;
        transfer?.Cancel();
        if (done is not null)
            Deliver(done, reply);
    }

    private void Deliver(Action<WebReply> callback, WebReply reply) => Log.Guard(() => callback(reply), Request);

    private WebReply? TryFinish()
    {
        if (isAborted)
            return WebReply.Failed(WebFailure.Aborted);
        if (TryReceive() is { } received)
            return received;
        return Age >= Request.TimeoutSeconds ? WebReply.Failed(WebFailure.TimedOut) : null;
    }

    private WebReply? TryReceive()
    {
        try
        {
            if (transfer is not null)
                return transfer.Reply.IsCompleted ? transfer.Reply.Result : null;
            localReply ??= localServer?.Invoke(Request) ?? WebReply.Failed(WebFailure.BadAddress);
            if (localReply.Bytes.Length > Request.MaxReplyBytes)
                return WebReply.Failed(WebFailure.TooLarge);
            return Age >= localReply.DelaySeconds ? localReply : null;
        }
        catch (Exception exception)
        {
            Log.Error(exception, Request);
            return WebReply.Failed(WebFailure.Network);
        }
    }
}
