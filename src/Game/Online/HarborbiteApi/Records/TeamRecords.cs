/*
 * Holds the data that ServerApi sends and receives for teams, their members, invitations and join
 * requests. Records with the same content share a base: JoinTeamResult for calls that answer with
 * a whole team, CreateTeamRequest for the editable profile. Lists and texts are nullable, so
 * readers must expect a reply that lacks them.
 */
namespace Harborbite.Online.HarborbiteApi;

// The requests and results of teams.

public sealed record Team(
    int teamId, string? teamName, string? type, string? ownerId, int avatar, int score, int minStar, string? description,
    int maxSize, int curSize, int weeklyHelps, string? country, int league);

public sealed record JoinTeamRequest(string? userId, int userKeys, int teamId, bool isInvited) : Request;

/// <summary>
/// Base of the results for creating and querying a team and for resolving an invitation or a
/// request. Its members are init properties, not constructor parameters, so the derived records
/// need no constructor of their own. A member added here appears in all of them.
/// </summary>
public record JoinTeamResult
{
    public Team? teamProfile { get; init; }
    public List<TeamMember>? teamMembers { get; init; }
    public List<Message>? messages { get; init; }
}

public sealed record LeaveTeamRequest(string? userId) : Request;

/// <summary>
/// Has no members; it exists so that the done callback of LeaveTeam has a result type.
/// </summary>
public sealed record LeaveTeamResult;

public sealed record InviteUsersResult;

public sealed record UpdateTeamProfileResult;

public sealed record InviteUsersRequest(int teamId, List<string>? users) : Request;

/// <summary>
/// Left unsealed for UpdateTeamProfileRequest, so a parameter added here has to be passed on there
/// too.
/// </summary>
public record CreateTeamRequest(string? ownerId, string? name, string? type, int avatar, int minStar, string? description) : Request;

public sealed record SearchTeamRequest(string? name, int limit) : Request;

public sealed record QueryTeamRequest(int teamId) : Request;

public sealed record GetTopTeamsRequest(int limit, string? countryCode) : Request;

public sealed record SearchTeamResult(List<Team>? teams);

public sealed record GetTopTeamsResult(List<Team>? teams);

public sealed record GetJoinableTeamsResult(List<Team>? teams);

public sealed record GetTeamInvitationsRequest(string? userId, int page, int limit) : Request;

/// <summary>
/// Each invitation is given as the team that sent it, not as a record of its own.
/// </summary>
public sealed record GetTeamInvitationsResult(List<Team>? invitations);

public sealed record GetJoinableTeamsRequest(int userStar, int limit = 20) : Request;

public sealed record GetInvitablePlayersRequest(int teamId, int userStar, int limit = 30) : Request;

/// <summary>
/// Candidates come as TeamMember although they are not in the team yet.
/// </summary>
public sealed record GetInvitablePlayersResult(List<TeamMember>? players);

public sealed record GetInvitableFriendsRequest(string? userId, int teamId) : Request;

public sealed record GetInvitableFriendsResult(List<TeamMember>? friends);

public sealed record GetTeamDataRequest(string? userId) : Request;

/// <summary>
/// Repeats the members of JoinTeamResult without deriving from it, and adds the open invitations.
/// </summary>
public sealed record GetTeamDataResult(Team? teamProfile, List<TeamMember>? teamMembers, List<Team>? invitations, List<Message>? messages);

/// <summary>
/// One record for both answers: AcceptInvitation sends join as true, RejectInvitation as false.
/// </summary>
public sealed record ResolveInvitationRequest(string? userId, int teamId, bool join) : Request;

public sealed record ResolveRequestRequest(string? userId, int teamId, bool join) : Request;

public sealed record RequestTeamsRequest(string? userId, List<int>? teams) : Request;

public sealed record GetTeamRequestsRequest(int teamId, int page, int limit) : Request;

public sealed record GetTeamRequestsResult(List<TeamMember>? users);

public sealed record CreateTeamResult : JoinTeamResult;

public sealed record QueryTeamResult : JoinTeamResult;

public sealed record ResolveInvitationResult : JoinTeamResult;

public sealed record ResolveRequestResult : JoinTeamResult;

/// <summary>
/// Passes six values to the base and adds the teamId, which a team being created does not have yet.
/// </summary>
public sealed record UpdateTeamProfileRequest(
    string? ownerId, string? name, string? type, int avatar, int minStar, string? description, int teamId)
    : CreateTeamRequest(ownerId, name, type, avatar, minStar, description);

/// <summary>
/// Inherits the clean-up of displayName from UserProfile, so control characters are removed and
/// long names cut here as well. Unsealed because TeamTournamentTeamMember adds a score to it.
/// </summary>
public record TeamMember : UserProfile
{
    public int helps { get; init; }
    public int userLevel { get; init; }
    public int userStars { get; init; }
    public int online { get; init; }
}
