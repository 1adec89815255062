using Harborbite.Core.CommonDefine;
using Harborbite.Events.Contests;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts into a contest.</summary>
public static class ContestWays
{
    /// <summary>Takes a player whose calendar has the contest from the title to a map, where he leaves its invitation for later.</summary>
    public static void EnterContest(this GameDriver game, EventActivityBaseManager contest, int keys)
    {
        game.WaitForLogin();
        game.EnterNewestCity(keys);
        game.WaitForQuietMap();
        Announcing.Resume($"{contest.eventType}");
        game.WaitUntil(() => contest.GetActivityStatus() == EventActivityStatus.isWaitRegister);
        game.Seconds(1.5);
        UIManager.ClosePanel(contest.IntroductionPanel);
        game.Seconds(1);
    }

    /// <summary>Gives himself a name, as every contest asks for.</summary>
    public static void EnterName(this GameDriver game, string name)
    {
        game.TapWhenReady($"{Common.ModifyNameDialog}/BG/EnterNameInputField");
        game.Type(name);
        game.TapAndSettle($"{Common.ModifyNameDialog}/BG/EnterBtn");
    }

    public static void Join(this GameDriver game, EventActivityBaseManager contest)
    {
        contest.GetEventUserData(isNeedAutoJoin: true);
        game.WaitUntil(() => contest.GetActivityStatus() == EventActivityStatus.IsAcitve);
    }
}
