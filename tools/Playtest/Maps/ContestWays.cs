using Harborbite.Events.Contests;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts into a contest.</summary>
public static class ContestWays
{
    /// <summary>Takes a player whose calendar has the contest from the title to a map, where it asks him to join.</summary>
    public static void EnterContest(this GameDriver game, EventActivityBaseManager contest, int keys)
    {
        game.WaitForLogin();
        game.EnterCity(keys: keys);
        game.WaitForQuietMap();
        Announcing.Resume($"{contest.eventType}");
        game.WaitUntil(() => contest.GetActivityStatus() == EventActivityStatus.isWaitRegister);
        game.Seconds(1);
    }

    public static void Join(this GameDriver game, EventActivityBaseManager contest)
    {
        contest.GetEventUserData(isNeedAutoJoin: true);
        game.WaitUntil(() => contest.GetActivityStatus() == EventActivityStatus.IsAcitve);
    }
}
