/*
 * Checks how a contest group becomes a list of racers with ranks and lanes, and how two such lists
 * tell who has moved. The tests reach TranslateUserData through Race, which turns short pairs of
 * id and score into group users. AsSeen and GetPlayerDataListOfDiffentScore then compare a later
 * list with an earlier one. No game is started, so plain lists are enough.
 */
using Harborbite.Events.Contests;
using Harborbite.Events.FruitRun;

namespace Harborbite.Tests.Events;

public sealed class FruitRunStandingsTests
{
    private const string Self = "me";

    /// <summary>
    /// The player gets the lane he asks for, and the others fill the remaining ones in turn. With
    /// four racers a wish for lane 5 ends in lane 3, the last there is. Without the player no lane
    /// is kept free.
    /// </summary>
    [Theory]
    [InlineData("a b c me d e f", 3, "a0 b1 c2 me3 d4 e5 f6")]
    [InlineData("a b me c d e f", 0, "a1 b2 me0 c3 d4 e5 f6")]
    [InlineData("a b c me", 5, "a0 b1 c2 me3")]
    [InlineData("me", 5, "me0")]
    [InlineData("a b", 1, "a0 b1")]
    public void Everybody_has_a_lane_and_the_player_the_same_whoever_else_runs(string group, int ownLane, string lanes)
    {
        IReadOnlyList<FruitRunPlayerData> racers = Race(group.Split(' ').Select(id => (id, 10)), ownLane);
        Assert.Equal(lanes.Split(' ').Order(), racers.Select(racer => $"{racer.id}{racer.trackIndex}").Order());
        // All have 10 points, yet equals share no rank: it runs from 1 upwards without gaps.
        Assert.Equal(Enumerable.Range(1, racers.Count), racers.Select(racer => racer.rank));
    }

    [Fact]
    public void The_last_of_too_many_gives_way_but_never_the_player()
    {
        (string, int)[] group = [("a", 80), ("b", 70), ("c", 60), ("d", 50), ("e", 40), ("f", 30), ("g", 20), (Self, 10)];
        // Eight users want seven places. The player is last with 10 points, so g with 20 has to go
        // instead.
        IReadOnlyList<FruitRunPlayerData> racers = Race(group, ownLane: 6);
        Assert.Equal(["a", "b", "c", "d", "e", "f", Self], racers.Select(racer => racer.id));
        Assert.Equal(FruitRunStandings.MAX_PLAYER_COUNT, racers.DistinctBy(racer => racer.trackIndex).Count());
    }

    [Fact]
    public void Only_those_run_who_have_come_further_since_the_last_look()
    {
        IReadOnlyList<FruitRunPlayerData> seen = Race([("a", 30), ("b", 20), (Self, 10), ("gone", 5)], ownLane: 0);
        IReadOnlyList<FruitRunPlayerData> now = Race([("a", 30), ("b", 40), (Self, 30), ("new", 35)], ownLane: 0);
        // The racers of now get their earlier scores: a 30, b 20, me 10. The newcomer has none and
        // keeps his 35, which puts him first, and "gone" drops out.
        IReadOnlyList<FruitRunPlayerData> before = FruitRunStandings.AsSeen(now, seen, Self);
        Assert.Equal(["new1", "a2", "b3", "me4"], before.Select(racer => $"{racer.id}{racer.rank}"));
        Assert.Equal(["b", Self], FruitRunStandings.GetPlayerDataListOfDiffentScore(now, before).Select(racer => racer.id));
        // AsSeen must leave the list it was given as it was, with its own ranks.
        Assert.Equal(["b1", "new2", "me3", "a4"], now.Select(racer => $"{racer.id}{racer.rank}"));
        // With nothing seen before, everybody already stands where he is now, so nobody runs.
        Assert.Empty(FruitRunStandings.GetPlayerDataListOfDiffentScore(now, FruitRunStandings.AsSeen(now, [], Self)));
    }

    private static IReadOnlyList<FruitRunPlayerData> Race(IEnumerable<(string Id, int Score)> group, int ownLane) =>
        FruitRunStandings.TranslateUserData(
            group.Select(user => new UserEventsGroup { UserId = user.Id, UserName = user.Id, Score = user.Score }),
            Self, ownLane, ownRacer: -1);
}
