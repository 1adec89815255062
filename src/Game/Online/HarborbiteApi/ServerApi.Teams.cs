/*
 * Wraps each server call for teams, chat, team tournament and mail in a typed method. Calls that
 * change something hand the whole request record to a Make…Call method of ServerApiHttp, while
 * reads go through Get, which takes the request's values one by one. Results come back through
 * done, errors through the optional failed. The wrappers check nothing and keep no state, so the
 * caller must supply valid ids and handle a null result.
 */
namespace Harborbite.Online.HarborbiteApi;

// Teams, their chat and their tournament, and mail. The server offers them; no feature of the game calls them.
public static partial class ServerApi
{
    /// <summary>
    /// The reply is typed by the done callback, which is the place where a wrapper names its result
    /// record; changing that type changes what the reply is read as.
    /// </summary>
    public static void JoinTeam(JoinTeamRequest request, Action<JoinTeamResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.JoinTeam), request, done, failed);

    /// <summary>
    /// Hands over a request record like the put and post calls do, so the user to remove travels in
    /// the request and not in the path constant.
    /// </summary>
    public static void LeaveTeam(LeaveTeamRequest request, Action<LeaveTeamResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakeDeleteCall(Url(ApiCalls.LeaveTeam), request, done, failed);

    public static void CreateTeam(CreateTeamRequest request, Action<CreateTeamResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.CreateTeam), request, done, failed);

    /// <summary>
    /// The request carries the teamId besides the profile values, and all the values are sent, so
    /// fill in the unchanged ones as well.
    /// </summary>
    public static void UpdateTeamProfile(
        UpdateTeamProfileRequest request, Action<UpdateTeamProfileResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateTeamProfile), request, done, failed);

    public static void InviteUsers(InviteUsersRequest request, Action<InviteUsersResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.InviteUsers), request, done, failed);

    /// <summary>
    /// The empty list is for values passed without a name, of which there are none here; the pairs
    /// that follow are named. A member added to the request record is not sent until it is also
    /// added as a pair here.
    /// </summary>
    public static void SearchTeam(SearchTeamRequest request, Action<SearchTeamResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.SearchTeam, done, failed, [], ("name", request.name), ("limit", request.limit));

    /// <summary>
    /// Answers with the same members as joining does, since QueryTeamResult derives from
    /// JoinTeamResult.
    /// </summary>
    public static void QueryTeam(QueryTeamRequest request, Action<QueryTeamResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.QueryTeam, done, failed, [], ("teamId", request.teamId));

    public static void GetTopTeams(GetTopTeamsRequest request, Action<GetTopTeamsResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTopTeams, done, failed, [], ("limit", request.limit), ("countryCode", request.countryCode));

    /// <summary>
    /// Page and limit come from the caller without a default, and nothing here asks for a following
    /// page.
    /// </summary>
    public static void GetTeamInvitations(
        GetTeamInvitationsRequest request, Action<GetTeamInvitationsResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTeamInvitations, done, failed, [], ("userId", request.userId), ("page", request.page), ("limit", request.limit));

    public static void GetJoinableTeams(
        GetJoinableTeamsRequest request, Action<GetJoinableTeamsResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetJoinableTeams, done, failed, [], ("userStar", request.userStar));

    public static void GetInvitablePlayers(
        GetInvitablePlayersRequest request, Action<GetInvitablePlayersResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetInvitablePlayers, done, failed, [], ("teamId", request.teamId), ("userStar", request.userStar));

    /// <summary>
    /// Needs both ids: the user whose friends are looked through and the team they could be invited
    /// to.
    /// </summary>
    public static void GetInvitableFriends(
        GetInvitableFriendsRequest request, Action<GetInvitableFriendsResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetInvitableFriends, done, failed, [], ("userId", request.userId), ("teamId", request.teamId));

    /// <summary>
    /// Asks by user, not by team, and so needs no teamId; QueryTeam is the call for a known team.
    /// </summary>
    public static void GetTeamData(GetTeamDataRequest request, Action<GetTeamDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTeamData, done, failed, [], ("userId", request.userId));

    /// <summary>
    /// Builds the request itself, so callers cannot mix up the answers. The record takes the user
    /// first and the team second, the reverse of this method, but their types differ and a swap
    /// would not compile.
    /// </summary>
    public static void AcceptInvitation(
        int teamId, string userId, Action<ResolveInvitationResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakeDeleteCall(
            Url(ApiCalls.ResolveInvitation), new ResolveInvitationRequest(userId, teamId, join: true), done, failed);

    /// <summary>
    /// Differs from AcceptInvitation only in join, so a change to one usually belongs in the other
    /// too.
    /// </summary>
    public static void RejectInvitation(
        int teamId, string userId, Action<ResolveInvitationResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakeDeleteCall(
            Url(ApiCalls.ResolveInvitation), new ResolveInvitationRequest(userId, teamId, join: false), done, failed);

    /// <summary>
    /// Sends a list of teams, so a player can ask several of them in one call; the reply holds no
    /// data.
    /// </summary>
    public static void RequestTeams(RequestTeamsRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.RequestTeams), request, done, failed);

    /// <summary>
    /// Lists the players who asked to join; AcceptRequest and RejectRequest then settle them one at
    /// a time.
    /// </summary>
    public static void GetTeamRequests(
        GetTeamRequestsRequest request, Action<GetTeamRequestsResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTeamRequests, done, failed, [], ("teamId", request.teamId), ("page", request.page), ("limit", request.limit));

    /// <summary>
    /// Here userId is the player who asked to join, and the path is the one for requests, not
    /// invitations.
    /// </summary>
    public static void AcceptRequest(int teamId, string userId, Action<ResolveRequestResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakeDeleteCall(Url(ApiCalls.ResolveRequest), new ResolveRequestRequest(userId, teamId, join: true), done, failed);

    /// <summary>
    /// Uses the same path and record as AcceptRequest, with join as false.
    /// </summary>
    public static void RejectRequest(int teamId, string userId, Action<ResolveRequestResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakeDeleteCall(Url(ApiCalls.ResolveRequest), new ResolveRequestRequest(userId, teamId, join: false), done, failed);

    /// <summary>
    /// Passes all four members of the request by name, including the limit, which is 30 if the
    /// caller leaves it out.
    /// </summary>
    public static void GetMessages(GetMessagesRequest request, Action<GetMessagesResult?>? done, Action<ResultError>? failed = null) =>
        Get(
            ApiCalls.GetMessages, done, failed, [], ("teamId", request.teamId), ("userId", request.userId),
            ("lastMsgId", request.lastMsgId), ("limit", request.limit));

    public static void SendMessage(SendMessageRequest request, Action<SendMessageResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.SendMessage), request, done, failed);

    /// <summary>
    /// Its result adds nothing to SendMessageResult: both give the id of the new message.
    /// </summary>
    public static void SendHelpRequest(
        SendHelpRequestRequest request, Action<SendHelpRequestResult?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.SendHelpRequest), request, done, failed);

    public static void ClaimHelp(int msgId, string userId, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.InteractMessage), new InteractMessageRequest(msgId, userId, action: null), done, failed);

    public static void SendHelp(int msgId, string userId, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePostCall(Url(ApiCalls.InteractMessage), new InteractMessageRequest(msgId, userId, action: null), done, failed);

    /// <summary>
    /// The event id goes into the list of unnamed values, so here its position counts and not a
    /// name.
    /// </summary>
    public static void GetTeamTournamentData(
        GetTeamTournamentDataRequest request, Action<GetTeamTournamentDataResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTeamTournamentData, done, failed, [request.eventId]);

    /// <summary>
    /// Mixes both ways of passing values: the user id is unnamed, while team and event are named
    /// pairs.
    /// </summary>
    public static void GetTeamTournamentUserData(
        GetTeamTournamentUserDataRequest request, Action<GetTeamTournamentUserDataResult?>? done,
        Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTeamTournamentUserData, done, failed, [request.userId], ("teamId", request.teamId), ("eventId", request.eventId));

    /// <summary>
    /// Both ids are unnamed integers, so only their order tells them apart: team first, then event.
    /// Swapping them would compile and ask for the wrong data.
    /// </summary>
    public static void GetTeamTournamentTeamData(
        GetTeamTournamentTeamDataRequest request, Action<GetTeamTournamentTeamDataResult?>? done,
        Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetTeamTournamentTeamData, done, failed, [request.teamId, request.eventId]);

    /// <summary>
    /// The reply includes the group's teams, so a display of the standings can be refreshed without
    /// a further read.
    /// </summary>
    public static void UpdateTeamTournamentUserScore(
        UpdateTeamTournamentUserScoreRequest request, Action<UpdateTeamTournamentUserScoreResult?>? done,
        Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateTeamTournamentUserScore), request, done, failed);

    /// <summary>
    /// Needs only the user and the event; unlike the score update, it sends no team.
    /// </summary>
    public static void ClaimTeamTournamentUserRewards(
        ClaimTeamTournamentRewardsRequest request, Action<ClaimTeamTournamentRewardsResult?>? done,
        Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.ClaimTeamTournamentUserRewards), request, done, failed);

    /// <summary>
    /// Sends the language stored in the request when it was created, along with lastMailId.
    /// </summary>
    public static void GetMailList(GetMailListRequest request, Action<GetMailListResult?>? done, Action<ResultError>? failed = null) =>
        Get(ApiCalls.GetMailList, done, failed, [], ("userId", request.userId), ("lastMailId", request.lastMailId), ("lang", request.lang));

    /// <summary>
    /// The request sets isRead and isClaimed together, so a caller that means to change one must
    /// also give the right value for the other.
    /// </summary>
    public static void UpdateMailStatus(UpdateMailStatusRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakePutCall(Url(ApiCalls.UpdateMailStatus), request, done, failed);

    /// <summary>
    /// Deletes by list of ids, and the reply carries no data, so the caller has to drop the mails
    /// from its own list.
    /// </summary>
    public static void DeleteMail(DeleteMailRequest request, Action<ResultEmpty?>? done, Action<ResultError>? failed = null) =>
        ServerApiHttp.MakeDeleteCall(Url(ApiCalls.DeleteMail), request, done, failed);
}
