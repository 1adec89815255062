namespace Harborbite.Online.HarborbiteApi;

/// <summary>A call of the game server, as <see cref="ServerApi"/> has it.</summary>
public delegate void ApiCall<TRequest, TResult>(TRequest request, Action<TResult?>? done, Action<ResultError>? failed);

/// <summary>For whoever waits for the answer.</summary>
public static class AnsweredCall
{
    /// <summary>
    /// Sends a call that ends in exactly one of its callbacks, in a later frame. The transport drops calls without connection or ticket
    /// and says nothing; here they have failed.
    /// </summary>
    public static void Send<TRequest, TResult>(
        ApiCall<TRequest, TResult> call, TRequest request, Action<TResult?> done, Action? failed = null)
    {
        bool isOver = false;
        if (ServerApiHttp.IsCannotAllowRequest())
            App.Current.Post(Fail);
        else
            call(request, result => End(() => done(result)), _ => Fail());

        void Fail() => End(() => failed?.Invoke());

        void End(Action answer)
        {
            if (isOver)
                return;
            isOver = true;
            answer();
        }
    }
}
