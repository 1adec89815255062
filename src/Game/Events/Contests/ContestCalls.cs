using Harborbite.Online.HarborbiteApi;

namespace Harborbite.Events.Contests;

/// <summary>A call of the game server, as <see cref="ServerApi"/> has it.</summary>
public delegate void ContestCall<TRequest, TResult>(TRequest request, Action<TResult?>? done, Action<ResultError>? failed);

/// <summary>The game server's calls about one kind of contest.</summary>
/// <param name="Data">Describes a run.</param>
/// <param name="UserData">Tells the player's group, and may enter the player into one.</param>
/// <param name="Score">Reports the player's score.</param>
/// <param name="Grant">Tells that the reward was had.</param>
public sealed record ContestCalls(
    ContestCall<GetEventDataRequest, GetEventDataResult> Data,
    ContestCall<GetEventUserDataRequest, GetEventUserDataResult> UserData,
    ContestCall<UpdateEventUserScoreRequest, UpdateEventUserScoreResult> Score,
    ContestCall<GrantEventUserRewardsRequest, ResultEmpty> Grant)
{
    /// <summary>
    /// Sends a call that ends in exactly one of its callbacks, in a later frame. The transport drops calls without connection or ticket
    /// and says nothing; here they have failed.
    /// </summary>
    public static void Send<TRequest, TResult>(
        ContestCall<TRequest, TResult> call, TRequest request, Action<TResult?> done, Action? failed = null)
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
