using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;

namespace Harborbite.Online;

/// <summary>The rankings by stars, and the player's own figures for them.</summary>
public static class StarBoards
{
    private const string StarsBoard = "Stars";

    private static WorldBoard World => Session.Get<WorldBoard>();

    extension(TmFacebookPlayFabManager account)
    {
        /// <summary>A new list of the friends, without the player.</summary>
        public List<TmPlayerStatistics> GetPlayFabFriendStatistics() =>
            [.. account.GetTotalPFFriendInfoList().Select(friend => RowOf(friend, friend.level, friend.stars))];

        /// <summary>A new list of the world's board as it was last fetched. The server decides whether the player is on it.</summary>
        public List<TmPlayerStatistics> GetGlobalLeaderboardList() =>
            [.. World.Board.Select(user => RowOf(user, user.level, user.stars))];

        /// <summary>The player's name for the player's own eyes, also before one was chosen.</summary>
        public string GetSelfName() => PlayerRuntimeData.PlayerLocalName() is { Length: > 0 } name and not ProfileSave.PlaceholderName
            ? name
            : LanguageManager.Instance.GetText(TextIds.You);

        /// <summary>The player's own row, with what this computer knows best.</summary>
        public TmPlayerStatistics GetSelfStatistics() => new(
            account.GetLocalPlayFabID(), account.GetSelfName(), PlayerRuntimeData.PlayerRealPassedMaxLevelInCity(),
            Math.Max(0, PlayerRuntimeData.PlayerGetTotalStars()), "", PlayerRuntimeData.GetPlayerPersonalAvatarFrameId());

        /// <param name="done">Always called, and told whether there is a board now.</param>
        public void GetGlobalLeaderboardListFromPlayFab(Action<bool>? done = null) =>
            AnsweredCall.Send<GetLeaderboardRequest, GetLeaderboardResult>(
                ServerApi.GetLeaderboard, new GetLeaderboardRequest(StarsBoard), result =>
                {
                    World.Board = [.. result?.leaderboard?.Where(user => !string.IsNullOrEmpty(user?.userId)) ?? []];
                    done?.Invoke(World.Board.Count > 0);
                },
                () => done?.Invoke(false));

        public void UpdatePlayerStatistics_MaxLevel() =>
            account.SendStatistic("UpdatePlayerLevels", PlayerRuntimeData.PlayerRealPassedMaxLevelInCity(), value => new { Level = value });

        public void UpdatePlayerStatistics_TotalStars() =>
            account.SendStatistic("UpdatePlayerStars", PlayerRuntimeData.PlayerGetTotalStars(), value => new { Stars = value });

        /// <summary>Sends the highest level and the stars for the boards.</summary>
        internal void UpPlayerStatistics()
        {
            if (!CheckNetwork.Check() || !account.IsPFLogined(social: true))
                return;
            account.UpdatePlayerStatistics_MaxLevel();
            account.UpdatePlayerStatistics_TotalStars();
        }
    }

    private static void SendStatistic(this TmFacebookPlayFabManager account, string function, int value, Func<int, object> argument)
    {
        if (value >= 0)
            account.RunScript(function, argument(value), onError: null, () => Log.Info($"{function}: {value}"));
    }

    private static TmPlayerStatistics RowOf(UserProfile player, int level, int stars) =>
        new(player.userId ?? "", player.NameToShow(), level, stars, player.avatarUrl ?? "", player.avatarFrame);

    private sealed class WorldBoard
    {
        public IReadOnlyList<LeaderboardUser> Board = [];
    }
}
