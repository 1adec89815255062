/*
 * Works out the standing of the player's cast on each call, from a cook's zeal and the days the
 * player has played; nothing is stored. StandingOf turns these into a level and stars, FriendOf
 * puts them on a profile, and Board reuses that for its rows, adds the player, sorts and numbers
 * them.
 */
using System.Text.Json;
using Harborbite.ConfigureTable;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.Services.Accounts;
using Harborbite.Services.Players;
using ApiCalls = Harborbite.Online.HarborbiteApi.ServerApi.ApiCalls;

namespace Harborbite.Services.GameServer;

/// <summary>Tells how the other cooks stand: the player's friends, and the board by stars, which always has the player too.</summary>
internal sealed class PeopleEndpoints : IServerEndpoints
{
    private const string StarsBoard = "Stars";
    private const int MaxStars = 3;

    public Dictionary<string, Func<ServerCall, object?>> Routes => new()
    {
        [ApiCalls.GetUserFriends] = call =>
            new GetFriendsResult([.. Cast.Of(call.Player.Id).Friends.Select(cook => FriendOf(cook, call.Player))]),
        [ApiCalls.GetLeaderboard] = call =>
            call.Path is [StarsBoard] ? new GetLeaderboardResult(Board(call.Player)) : throw new JsonException("There is no such board."),
    };

    private static Friend FriendOf(CastMember cook, Account player)
    {
        (int level, int stars) = StandingOf(cook, player);
        return cook.Profile.As(new Friend(level, stars));
    }

    private static List<LeaderboardUser> Board(Account player)
    {
        // The position 0 only fills the place until the rows are sorted.
        List<LeaderboardUser> users =
        [
            .. Cast.Of(player.Id).Members.Select(cook => FriendOf(cook, player))
                .Select(cook => cook.As(new LeaderboardUser(0, cook.level, cook.stars))),
            LocalGameServer.ProfileOf(player)!.As(new LeaderboardUser(0, player.Level, player.Stars)),
        ];
        // Comparing b with a puts the most stars first, and the higher level first among equal
        // stars. Rows equal in both still get different positions.
        users.Sort((a, b) => (b.stars, b.level).CompareTo((a.stars, a.level)));
        return [.. users.Select((user, index) => user with { position = index + 1 })];
    }

    /// <summary>The furthest level, packed with its city and stars, and the stars of all levels up to it.</summary>
    private static (int Level, int Stars) StandingOf(CastMember cook, Account player)
    {
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        int ahead = cook.LevelsWon(player.DaysPlayed, int.MaxValue);
        int passed = 0;
        int city = 1;
        // Takes off whole cities until the rest fits. With cities of 40 levels, 95 won levels
        // leave 15 in city 3, with 80 passed. The last city ends the walk, and the minimum below
        // then caps the level there.
        while (ahead > levels.GetMaxLevelInCity(city) && levels.GetMaxLevelInCity(city + 1) > 0)
        {
            ahead -= levels.GetMaxLevelInCity(city);
            passed += levels.GetMaxLevelInCity(city);
            city++;
        }
        int level = Math.Min(ahead, levels.GetMaxLevelInCity(city));
        // From 1 star a level for the laziest up to nearly 3 for the keenest. A zeal of 0.5 gives
        // 2, so 95 levels make 190 stars; the packed level takes the rounded number, the sum the
        // exact one.
        double starsALevel = 1 + (MaxStars - 1) * cook.Zeal;
        int packedLevel = PlayerRuntimeData.PackLevel(city, level, (int)Math.Round(starsALevel));
        int stars = (int)((passed + level) * starsALevel);
        return (packedLevel, stars);
    }
}
