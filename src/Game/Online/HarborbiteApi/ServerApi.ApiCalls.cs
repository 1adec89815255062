/*
 * Names the server's paths in one place for the methods of ServerApi, which hand them to Url or
 * Get. The first segment groups them by area of the server. A path does not tell how it is called,
 * since the calling method picks the kind of request. The strings must match the server exactly,
 * so changing one redirects every call that uses it.
 */
namespace Harborbite.Online.HarborbiteApi;

public static partial class ServerApi
{
    /// <summary>The paths of the calls.</summary>
    public static class ApiCalls
    {
        /// <summary>
        /// The tournament and the golden hat have paths of their own beside the general
        /// GetEventData, and the same holds for the user data below.
        /// </summary>
        public const string GetTournamentData = "/event/GetTournamentData";
        public const string GetGoldenHatData = "/event/GetGoldenHatData";
        public const string GetEventData = "/event/GetEventData";
        public const string GetTournamentUserData = "/event/GetTournamentUserData";
        public const string GetGoldenHatUserData = "/event/GetGoldenHatUserData";
        public const string GetEventUserData = "/event/GetEventUserData";
        public const string UpdateEventUserScore = "/event/UpdateEventUserScore";
        public const string UpdateEventUserCharacterId = "/event/UpdateEventUserCharacterId";
        public const string GrantEventUserRewards = "/event/GrantEventUserRewards";
        public const string GetJackpotData = "/event/GetJackpotData";
        public const string RecordJackpot = "/event/RecordJackpot";
        /// <summary>
        /// This path and the next two lie under "/event" although they concern the clock, errors
        /// and profiles; the segment follows the server's layout, not the topic.
        /// </summary>
        public const string GetServerTime = "/event/GetServerTime";
        public const string CommitError = "/event/CommitError";
        public const string UpdateUserProfile = "/event/UpdateUserProfile";

        public const string GetLeaderboard = "/leaderboard/GetLeaderboard";

        public const string GetMailList = "/mail/GetMailList";
        /// <summary>
        /// Used with a list of mail ids, as is DeleteMail, so one call can cover several mails.
        /// </summary>
        public const string UpdateMailStatus = "/mail/UpdateMailStatus";
        public const string DeleteMail = "/mail/DeleteMail";

        public const string GetMessages = "/message/GetMessages";
        public const string SendMessage = "/message/SendMessage";
        public const string SendHelpRequest = "/message/SendHelpRequest";
        /// <summary>
        /// Shared by ClaimHelp and SendHelp, which both name the message by its id.
        /// </summary>
        public const string InteractMessage = "/message/InteractMessage";

        public const string GetSeasonData = "/season/GetSeasonData";
        /// <summary>
        /// Lies under "/season", not with the user paths at the end.
        /// </summary>
        public const string UpdateUserAvatarFrame = "/season/UpdateUserAvatarFrame";

        /// <summary>
        /// Joining goes out through MakePutCall, leaving through MakeDeleteCall and creating
        /// through MakePostCall, so the paths are not interchangeable even where their records look
        /// alike.
        /// </summary>
        public const string JoinTeam = "/team/JoinTeam";
        public const string LeaveTeam = "/team/LeaveTeam";
        public const string CreateTeam = "/team/CreateTeam";
        public const string UpdateTeamProfile = "/team/UpdateTeamProfile";
        public const string InviteUsers = "/team/InviteUsers";
        public const string SearchTeam = "/team/SearchTeam";
        public const string QueryTeam = "/team/QueryTeam";
        public const string GetTopTeams = "/team/GetTopTeams";
        public const string GetTeamInvitations = "/team/GetTeamInvitations";
        public const string GetJoinableTeams = "/team/GetJoinableTeams";
        public const string GetInvitablePlayers = "/team/GetInvitablePlayers";
        public const string GetInvitableFriends = "/team/GetInvitableFriends";
        public const string GetTeamData = "/team/GetTeamData";
        /// <summary>
        /// Serves accepting and rejecting alike; the join member of the request tells them apart.
        /// </summary>
        public const string ResolveInvitation = "/team/ResolveInvitation";
        public const string RequestTeams = "/team/RequestTeams";
        public const string GetTeamRequests = "/team/GetTeamRequests";
        /// <summary>
        /// The counterpart of ResolveInvitation for players who asked to join, again with join as
        /// the answer.
        /// </summary>
        public const string ResolveRequest = "/team/ResolveRequest";

        public const string GetTeamTournamentData = "/teamtournament/GetTeamTournamentData";
        public const string GetTeamTournamentUserData = "/teamtournament/GetTeamTournamentUserData";
        /// <summary>
        /// Takes a team and an event, whereas GetTeamTournamentUserData also takes a user.
        /// </summary>
        public const string GetTeamTournamentTeamData = "/teamtournament/GetTeamTournamentTeamData";
        public const string UpdateTeamTournamentUserScore = "/teamtournament/UpdateTeamTournamentUserScore";
        /// <summary>
        /// The constant and path say "UserRewards", while the records of this call are named
        /// ClaimTeamTournamentRewardsRequest and ClaimTeamTournamentRewardsResult.
        /// </summary>
        public const string ClaimTeamTournamentUserRewards = "/teamtournament/ClaimTeamTournamentUserRewards";

        public const string GetUserFriends = "/user/GetUserFriends";
        public const string GetUserProfile = "/user/GetUserProfile";
    }
}
