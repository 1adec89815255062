using Harborbite.Engine.Text;
using Harborbite.Events.Contests;
using Harborbite.Save;

namespace Harborbite.Events.FruitRun;

/// <summary>Turns a group of players into racers: who is ahead, who runs on which lane, and who has moved since the last look.</summary>
public static class FruitRunStandings
{
    /// <summary>The lanes, and the racers at most.</summary>
    public const int MAX_PLAYER_COUNT = 7;

    private const int CharacterCount = 8;

    /// <summary>The characters that can be read on a racer's card.</summary>
    private const int MaxNameLength = 16;

    /// <summary>The racers by their places. Too many give way from behind, but never the player.</summary>
    /// <param name="group">Always in the same order, from which the other racers have their lanes.</param>
    /// <param name="self">The player's id.</param>
    /// <param name="ownLane">The player's lane; without so many racers it is the last.</param>
    /// <param name="ownRacer">The fruit that the player has chosen, which the server may not know yet; negative for none.</param>
    public static IReadOnlyList<FruitRunPlayerData> TranslateUserData(
        IEnumerable<UserEventsGroup> group, string self, int ownLane, int ownRacer)
    {
        List<UserEventsGroup> users = [.. group.Where(user => user.UserId == self || user.UserName != ProfileSave.PlaceholderName)];
        HashSet<UserEventsGroup> racing =
            [.. users.OrderByDescending(user => user.UserId == self).ThenByDescending(user => user.Score).Take(MAX_PLAYER_COUNT)];
        users.RemoveAll(user => !racing.Contains(user));

        int reserved = users.Exists(user => user.UserId == self) ? Math.Min(ownLane, users.Count - 1) : -1;
        Queue<int> lanes = new(Enumerable.Range(0, users.Count).Where(lane => lane != reserved));
        List<FruitRunPlayerData> racers = [];
        foreach (UserEventsGroup user in users)
        {
            bool isSelf = user.UserId == self;
            int racer = isSelf && ownRacer >= 0 ? ownRacer : user.CharacterId;
            racers.Add(new FruitRunPlayerData(
                user.UserId,
                rank: 0,
                user.Score,
                playerIndex: racer is >= 0 and < CharacterCount ? racer : 0,
                user.UserName.Abbreviated(MaxNameLength),
                trackIndex: isSelf ? reserved : lanes.Dequeue(),
                user.AvatarUrl,
                user.AvatarFrame));
        }
        return Ranked(racers, self);
    }

    /// <summary>The same racers at the distances at which the player saw them last; who is new stands where he is.</summary>
    public static IReadOnlyList<FruitRunPlayerData> AsSeen(
        IReadOnlyList<FruitRunPlayerData> now, IReadOnlyList<FruitRunPlayerData> seen, string self) => Ranked(
        now.Select(racer => racer with { score = seen.FirstOrDefault(earlier => earlier.id == racer.id)?.score ?? racer.score }), self);

    /// <summary>Who has come further since.</summary>
    public static IReadOnlyList<FruitRunPlayerData> GetPlayerDataListOfDiffentScore(
        IReadOnlyList<FruitRunPlayerData> now, IReadOnlyList<FruitRunPlayerData> before) =>
        [.. now.Where(racer => before.Any(earlier => earlier.id == racer.id && earlier.score < racer.score))];

    /// <summary>Among equals the player is ahead.</summary>
    private static IReadOnlyList<FruitRunPlayerData> Ranked(IEnumerable<FruitRunPlayerData> racers, string self) =>
    [
        .. racers.OrderByDescending(racer => racer.score).ThenByDescending(racer => racer.id == self)
            .Select((racer, index) => racer with { rank = index + 1 }),
    ];
}
