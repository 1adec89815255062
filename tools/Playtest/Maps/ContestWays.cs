using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Level;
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

    /// <summary>Closes the game, and comes back to the map later.</summary>
    public static void ComeBack(this GameDriver game, int keys, TimeSpan later = default, Action? whileClosed = null)
    {
        game.Restart(later, whileClosed);
        game.WaitForLogin();
        game.EnterNewestCity(keys);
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

    /// <summary>Wins a level, as the contests hear of it.</summary>
    public static void ReportWin(LevelInfo level) => EventStateManager.Instance.LevelEnded(new LevelOutcome(level, LevelEnding.Won));

    /// <summary>Wins a level of the first city, with what the golden hat and the fruit run count there.</summary>
    public static void ReportWin(int level = 30, int tries = 1, int combos = 0)
    {
        LevelInfo row = CDManager.Table<LevelInfoTable>().GetLevelInfo(1, level, 1)!;
        for (int count = 0; count < tries; count++)
            GoldenHatActivity.Instance.LevelBegan(row);
        PlayerLevelData.CurComboScore = combos;
        ReportWin(row);
    }
}
