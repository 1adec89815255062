using Harborbite.Online.HarborbiteApi;

namespace Harborbite.Events.Contests;

/// <summary>The game server's calls about one kind of contest.</summary>
/// <param name="Data">Describes a run.</param>
/// <param name="UserData">Tells the player's group, and may enter the player into one.</param>
/// <param name="Score">Reports the player's score.</param>
/// <param name="Grant">Tells that the reward was had.</param>
public sealed record ContestCalls(
    ApiCall<GetEventDataRequest, GetEventDataResult> Data,
    ApiCall<GetEventUserDataRequest, GetEventUserDataResult> UserData,
    ApiCall<UpdateEventUserScoreRequest, UpdateEventUserScoreResult> Score,
    ApiCall<GrantEventUserRewardsRequest, ResultEmpty> Grant);
