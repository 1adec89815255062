/*
 * Turns typed requests into calls to the game server. Reads go through Get, which writes the
 * request's values into the address as path segments and query pairs; the other calls go to a bare
 * address and carry the request as a JSON body. ServerApiHttp then adds the ticket, sends the call
 * and unwraps the envelope, so done receives the data and failed the reason. CommitError takes a
 * route of its own, without the checks and the unwrapping.
 */
using System.Text.Json;

namespace Harborbite.Online.HarborbiteApi;

/// <summary>The game server's calls. Each answers later, through one of its two callbacks; see <see cref="ServerApiHttp"/>.</summary>
public static partial class ServerApi
{
    public static void GetTournamentData(
        GetEventDataRequest request, Action<GetEventDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTournamentData, done, failed, [request.eventId]);

    public static void GetGoldenHatData(
        GetEventDataRequest request, Action<GetEventDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetGoldenHatData, done, failed, [request.eventId]);

    /// <summary>
    /// This address takes the event's name ahead of its id: name "run" and id 7 make it end in
    /// /run/7. The order of the array is the order in the path.
    /// </summary>
    public static void GetFruitRunData(
        GetEventDataRequest request, Action<GetEventDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetEventData, done, failed, [request.eventName, request.eventId]);

    /// <summary>
    /// User 12 and event 7 give /12/7, and the options follow as a query. A null option is still
    /// sent, as a key with nothing after the equals sign.
    /// </summary>
    public static void GetTournamentUserData(
        GetEventUserDataRequest request, Action<GetEventUserDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(
            ApiCalls.GetTournamentUserData, done, failed, [request.userId, request.eventId], ("autoJoin", request.autoJoin),
            ("eventDetail", request.eventDetail));

    public static void GetGoldenHatUserData(
        GetEventUserDataRequest request, Action<GetEventUserDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(
            ApiCalls.GetGoldenHatUserData, done, failed, [request.userId, request.eventId], ("autoJoin", request.autoJoin),
            ("eventDetail", request.eventDetail));

    /// <summary>
    /// The path names the event here, so the user id moves into the query instead of leading the
    /// path.
    /// </summary>
    public static void GetFruitRunUserData(
        GetEventUserDataRequest request, Action<GetEventUserDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(
            ApiCalls.GetEventUserData, done, failed, [request.eventName, request.eventId], ("userId", request.userId),
            ("autoJoin", request.autoJoin), ("eventDetail", request.eventDetail));

    /// <summary>
    /// The tournament, Golden Hat and Fruit Run versions make the same PUT to the same address, so
    /// only the request body can tell the server which event the score belongs to.
    /// </summary>
    public static void UpdateTournamentUserScore(
        UpdateEventUserScoreRequest request, Action<UpdateEventUserScoreResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateEventUserScore), request, done, failed);

    public static void UpdateGoldenHatUserScore(
        UpdateEventUserScoreRequest request, Action<UpdateEventUserScoreResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateEventUserScore), request, done, failed);

    public static void UpdateFruitRunUserScore(
        UpdateEventUserScoreRequest request, Action<UpdateEventUserScoreResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateEventUserScore), request, done, failed);

    public static void UpdateFruitRunCharacterId(
        UpdateEventUserCharacterIdRequest request, Action<UpdateEventUserCharacterIdResult?>? done,
        Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateEventUserCharacterId), request, done, failed);

    /// <summary>
    /// A success without data calls done with null, so the call itself, not its argument, is the
    /// sign of success.
    /// </summary>
    public static void GrantTournamentUserRewards(
        GrantEventUserRewardsRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.GrantEventUserRewards), request, done, failed);

    public static void GrantGoldenHatUserRewards(
        GrantEventUserRewardsRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.GrantEventUserRewards), request, done, failed);

    public static void GrantFruitRunUserRewards(
        GrantEventUserRewardsRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.GrantEventUserRewards), request, done, failed);

    public static void GetJackpotData(
        GetJackpotDataRequest request, Action<GetJackpotDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetJackpotData, done, failed, [request.eventId], ("userId", request.userId));

    public static void RecordJackpot(RecordJackpotRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.RecordJackpot), request, done, failed);

    public static void GetSeasonData(
        GetSeasonDataRequest request, Action<GetSeasonDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetSeasonData, done, failed, [request.eventId]);

    public static void UpdateUserAvatarFrame(
        UpdateUserAvatarFrameRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateUserAvatarFrame), request, done, failed);

    public static void GetLeaderboard(
        GetLeaderboardRequest request, Action<GetLeaderboardResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetLeaderboard, done, failed, [request.name]);

    /// <summary>
    /// Without path values the query follows the address directly, as in ?userId=12.
    /// </summary>
    public static void GetUserFriends(GetFriendsRequest request, Action<GetFriendsResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetUserFriends, done, failed, [], ("userId", request.userId));

    public static void GetUserProfile(
        GetUserProfileRequest request, Action<GetUserProfileResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetUserProfile, done, failed, [request.userId]);

    public static void GetServerTime(Action<GetServerTimeResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetServerTime, done, failed, []);

    /// <summary>
    /// Shares its address with CommitError but is an ordinary call: it is dropped without network
    /// or ticket, and its answer reaches the callbacks.
    /// </summary>
    public static void RecordError(CommitErrorRequest request, Action<CommitErrorResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.CommitError), request, done, failed);

    /// <summary>Reports an error with every value as a text, even without network or ticket. Nothing is answered.</summary>
    public static void CommitError(CommitErrorRequest request)
    {
        // The member names here become the JSON field names, so renaming one changes what is sent.
        // Interpolation makes ServerErrorId a string: 5 becomes "5", and null an empty text.
        var form = new { userId = request.UserId, request.ClientErrorId, ServerErrorId = $"{request.ServerErrorId}", request.Msg };
        // PostHttp sends an empty ticket header if there is no ticket, so an error can be reported
        // before login too.
        ServerApiHttp.PostHttp(Url(ApiCalls.CommitError), JsonSerializer.Serialize(form), callback: null);
    }

    private static string Url(string apiCall) => ServerApiSettings.GetFullUrl(apiCall);

    /// <summary>
    /// T is inferred from done. Path and query values are escaped, but query keys are written as
    /// they stand and must already fit an address.
    /// </summary>
    private static void Get<T>(
        string apiCall, Action<T?>? done, Action<ResultError>? failed, object?[] path, params (string, object?)[] query) =>
        ServerApiHttp.MakeGetCall(ServerApiSettings.GetFullUrlWithParams(apiCall, path, query), done, failed);
}
