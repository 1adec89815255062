/*
 * Shows the activity dialogs by opening them directly and putting the progress they display into
 * the game, without playing a level. The local Take function opens, pictures and closes one panel,
 * and names the picture after the panel. The walk goes from plain descriptions to the busy days
 * with their payment, then, after a restart, to the winning streak. The cooking contest comes
 * last, in a further restart, because it fills global event data by hand.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events;
using Harborbite.Online;
using Harborbite.Online.Legacy;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Services.Players;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The activities of the activity table, also those that are never scheduled.</summary>
public sealed class ActivitiesStop : IGalleryStop
{
    private const int BusyDays = 100001;
    private const int WinningStreak = 100014;

    public string Name => "activities";

    private static LevelInfo Level => CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 22, 1)!;

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        string[] panels =
            [Common.ActivityDrinkPanel, Common.ActivityFruitPanel, Common.ActivityMaxcomboPanel, Common.Rank5ActivityBeforeDialog];
        foreach (string panel in panels)
            Take(panel, activity: 0);

        Take(Common.ActivityDayDialog, BusyDays);
        // The features are told of LastStep wins directly, which brings the activity to its end.
        // The next picture needs the suffix "-done", as the same panel has been taken before.
        for (int win = 0; win < LocalActivityManager.LastStep; win++)
            FeatureList.Tell(feature => feature.LevelEnded(new LevelOutcome(Level, LevelEnding.Won)));
        Take(Common.ActivityDayDialog, BusyDays, "-done");
        // Entering the city again is what brings up the rewards of the finished activity.
        game.EnterCity(keys: 24);
        game.WaitFor(Common.RewardsPanel);
        album.TakeAfter(2, "busy-days-paid");

        game.Restart(away: TimeSpan.FromDays(5));
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        foreach (int steps in (int[])[1, 5, LocalActivityManager.LastStep])
        {
            // Progress is written into every local activity record, so the streak's record need
            // not be looked up. Steps of 1 and 5 give pictures that end in "-1" and "-5".
            PlayerRuntimeData.SaveDataRef!.LActData.LocalActs.ForEach(record => record.progress = steps);
            Take(Common.PassedLevelDialog, WinningStreak, $"-{steps}");
        }

        TakeCookingContest(game, album);

        // Without a different suffix, two calls for one panel would give their pictures the same
        // name.
        void Take(string panel, int activity, string more = "")
        {
            UIManager.Open(new ActivityDescriptionPanel.Args(panel, activity));
            album.TakeAfter(1.5, panel + more);
            UIManager.ClosePanel(panel);
            game.Seconds(1);
        }
    }

    /// <summary>The older user server, which would announce it, sends nothing; so it is shown with a group of the cast.</summary>
    private static void TakeCookingContest(GameDriver game, Album album)
    {
        const int Contest = 7;
        game.Restart();
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        // The end lies two days after the server's time, so the contest is still running when it
        // is pictured.
        string end = $"{Global.GetServerTimeUtc().AddDays(2):s}";
        Global.ServerEvents.Add(new ServerEvent(Contest, ActType: 2, Flag: 0, Status: 1, StartDate: "", end));
        PlayerRuntimeData.PlayerGameID(1);
        PlayerRuntimeData.AddNewEvent(Contest, eventType: 2);
        PlayerRuntimeData.EventProgress(640, isInc: false);
        PlayerRuntimeData.SetCookingLevel(4);
        // The ranking must carry the same event ID as the server event and the player's own entry.
        Global.MyEventRank.EventID = Contest;
        // Ranks start at 1 and scores fall by 60: the first cook has 1200, the second 1140 and a
        // twentieth 60.
        Global.MyEventRank.RankInf.AddRange(Cast.Of("contest").Members.Take(20).Select((cook, index) =>
            new DispRankInf(index + 1, cook.Name, 1200 - 60 * index, CookingLevel: 4, $"{cook.Picture}")));
        game.TapAndSettle("ScoreRankBtn");
        album.Take("cooking-contest");
        game.TapAndSettle("LeagueBtn");
        album.Take("cooking-contest-leagues");
        game.Tap("CookingLevelInfoPanel");
        game.TapAndSettle($"{Common.Rank5ActivityRunningDialog}/BG/CloseBtn");
        PlayerRuntimeData.SetEventRank(3);
        UIManager.OpenPanel(Common.ActivityRewardPanelNew);
        album.TakeAfter(1.5, "cooking-contest-reward");
    }
}
