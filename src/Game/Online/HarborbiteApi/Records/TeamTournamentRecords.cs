/*
 * Holds the data for the tournament between teams, at three levels: the event itself, the standing
 * of a player's team in its group, and the scores of a team's members. ServerApi fetches each
 * level with its own request, sends new scores and claims the rewards.
 */
namespace Harborbite.Online.HarborbiteApi;

// The requests and results of the tournament of teams.

public sealed record TeamListItem(int teamId, string? teamName, int avatar, int currentScore, string? countryCode);

public sealed record GetTeamTournamentDataRequest(int eventId) : Request;

/// <summary>
/// The rewards are a list of maps from item id to count, as in EventDetail.
/// </summary>
public sealed record GetTeamTournamentDataResult(
    int eventId, string? eventName, long startTime, long endTime, long resultTime, int resultDuration, string? eventStatus,
    List<Dictionary<int, int>>? rewards);

public sealed record GetTeamTournamentUserDataRequest(string? userId, int teamId, int eventId) : Request;

/// <summary>
/// Carries the group's teams along with the player's own score, so no further call is needed to
/// list them.
/// </summary>
public sealed record GetTeamTournamentUserDataResult(
    string? userId, int teamId, int eventId, int currentScore, int groupLeague, int teamLeague, int upRanking,
    int downRanking, List<Dictionary<int, int>>? rewards, List<TeamListItem>? groupTeams);

public sealed record GetTeamTournamentTeamDataRequest(int teamId, int eventId) : Request;

public sealed record GetTeamTournamentTeamDataResult(List<TeamTournamentTeamMember>? teamMembers);

public sealed record UpdateTeamTournamentUserScoreRequest(string? userId, int eventId, int teamId, int score) : Request;

public sealed record UpdateTeamTournamentUserScoreResult(
    string? teamId, int eventId, int groupId, int currentScore, List<Dictionary<int, int>>? rewards,
    List<TeamListItem>? groupTeams);

public sealed record ClaimTeamTournamentRewardsRequest(string? userId, int eventId) : Request;

/// <summary>
/// Adds nothing to ResultEmpty and only gives the claim a result type of its own.
/// </summary>
public sealed record ClaimTeamTournamentRewardsResult : ResultEmpty;

/// <summary>
/// Third step of a chain: profile from UserProfile, team data from TeamMember, and the tournament
/// score here.
/// </summary>
public sealed record TeamTournamentTeamMember(int score) : TeamMember;
