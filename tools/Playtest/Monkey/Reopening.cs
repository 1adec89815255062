using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey;

/// <summary>Closes the game and opens it again at once, which may change nothing that the player has or has chosen.</summary>
public static class Reopening
{
    private const double WayToMapSeconds = 20;

    /// <summary>Some features know how they stand only when the game server has answered.</summary>
    private const double AnswerSeconds = 10;

    private static bool IsOnMap => !Global.IsJumpingScene && MainSceneManager.instance is not null;

    /// <summary>Yesterday's festival tasks stay for as long as their list is open.</summary>
    private static bool IsTaskListOpen => UIManager.CheckPanelOpeningByName(Common.ChristmasTaskPanel);

    /// <summary>Nothing is compared where closing pays a win: its customers are still walking off, or its goal is met.</summary>
    private static bool CanCompare => PlayerRuntimeData.SaveDataRef is not null && !IsWinBeingPaid;

    private static bool IsWinBeingPaid => GameLogicManager.Current is { } level && (level.IsWinDue || GameModeBase.IsWonEarly());

    /// <param name="wereServicesUpset">Some feature may not have heard yet what runs, which a restart would tell it.</param>
    public static void CloseAndOpen(this GameDriver game, bool wereServicesUpset)
    {
        if (wereServicesUpset && IsOnMap)
            AnnounceEvents(game);
        KeptState? before = CanCompare ? KeptState.Take(game) : null;
        KeptState? onMap = IsOnMap && !IsTaskListOpen ? KeptState.TakeFeatures() : null;
        game.Restart();
        game.WaitUntil(() => PlayerRuntimeData.SaveDataRef is not null);
        Compare(game, before, KeptState.Take(game));
        if (onMap is null || !TryReachMap(game))
            return;
        double deadline = game.SecondsPlayed + AnswerSeconds;
        while (game.SecondsPlayed < deadline && onMap.DescribeChanges(KeptState.TakeFeatures()) is not null)
            game.Seconds(0.5);
        Compare(game, onMap, KeptState.TakeFeatures());
    }

    private static void AnnounceEvents(GameDriver game)
    {
        ServiceSwitches.SetAll(ServiceCondition.Normal);
        if (!Global.FBPFmanager.IsPFLogined(social: false))
        {
            // The game server answers nobody who was not logged in as the game started.
            Global.FBPFmanager.LoginPlayFabWithDeviceID();
            game.Seconds(1);
        }
        DataAnalysis.RecordSceneEntered(loadingTime: 0);
        game.Seconds(1);
    }

    private static void Compare(GameDriver game, KeptState? before, KeptState now)
    {
        if (before?.DescribeChanges(now) is { } change)
            throw game.Failure($"A restart has changed something:\n{change}");
    }

    /// <summary>A player who has hardly begun comes into a level instead.</summary>
    private static bool TryReachMap(GameDriver game)
    {
        game.WaitForTitle();
        if (game.CanTap(GameDriver.PlayButton))
            game.Tap(GameDriver.PlayButton);
        double end = game.SecondsPlayed + WayToMapSeconds;
        while (!IsOnMap && game.SecondsPlayed < end)
            game.Seconds(0.5);
        return IsOnMap;
    }
}
