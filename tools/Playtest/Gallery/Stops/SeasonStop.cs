/*
 * Plays two seasons, one month apart, and then the start of the month after them. Each round
 * restarts the game on the first of its month for the notice, and again three days later for the
 * map, the ticket, the stages and the purchase. Score is added straight to the save data between
 * visits to the panel, which is closed and opened again to show it. The last restart pictures the
 * rewards that are still owed.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Season;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Both kinds of season: announced, at their beginning and far on, with and without the gold ticket.</summary>
public sealed class SeasonStop : IGalleryStop
{
    private const string Entry = "BattlePassBtn";
    private const int LastTreasureMonth = 10;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public string Name => "season";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        // The first of September at 9:00 UTC in the server's current year. One month ahead is 1
        // October, two are 1 November, and the three used for the debts are 1 December.
        DateTime month = new(Global.GetServerTimeUtc().Year, LastTreasureMonth - 1, 1, 9, 0, 0, DateTimeKind.Utc);
        foreach (int ahead in new[] { 1, 2 })
        {
            // The jump is measured from the server time of the moment, so the second round still
            // lands on 1 November although the first one moved on by three days.
            game.Restart(month.AddMonths(ahead) - Global.GetServerTimeUtc());
            Begin(game);
            UIManager.OpenPanel(Common.BattlePassNoticeDialog);
            album.TakeAfter(1.5, $"notice-{ahead}");
            game.Restart(TimeSpan.FromDays(3));
            Begin(game);
            album.TakeAfter(1.5, $"map-{ahead}");
            game.TapAndSettle(Entry);
            album.Take($"lesson-{ahead}");
            // The lesson is followed in the first round, and only while there is no score yet.
            // Otherwise the ticket is opened before its first stage. Both ways must end with the
            // season panel open, as its close button is tapped next.
            if (PlayerRuntimeData.GetBattlePassScore() == 0 && ahead == 1)
                TakeLesson(game, album);
            else
                TakeWholeTicket(game, album);
            game.Tap("BG/CloseBtn");
            game.Seconds(1);

            PlayerRuntimeData.AddBattlePassScore(140);
            game.TapAndSettle(Entry);
            album.TakeAfter(2, $"season-{ahead}");
            game.Tap("GoBtn");
            album.TakeAfter(1.5, $"treasure-{ahead}");
            game.Tap("Stage19/Gold");
            album.TakeAfter(1, $"tip-{ahead}");
            game.Tap("TicketBtn");
            album.TakeAfter(1.5, $"ticket-{ahead}");
            game.Tap("BuyBtn");
            game.TapWhenReady(GameDriver.PayButton);
            album.TakeAfter(1.5, $"bought-{ahead}");
            game.Tap("BuyResultDialog/BG/EnterBtn");
            album.TakeAfter(2.5, $"unlocking-{ahead}");
            album.TakeAfter(3.5, $"unlocked-{ahead}");
            // Comes on top of the 140 from before, so at least 360 are reached when the panel
            // opens again.
            PlayerRuntimeData.AddBattlePassScore(220);
            game.Tap("BG/CloseBtn");
            game.Seconds(1);
            game.TapAndSettle(Entry);
            album.TakeAfter(4, $"finished-{ahead}");
        }
        TakeDebts(game, album, month.AddMonths(3));
    }

    /// <summary>What a season still owes when it is over, on both tracks, comes with the next map.</summary>
    private static void TakeDebts(GameDriver game, Album album, DateTime nextSeason)
    {
        game.Restart(nextSeason - Global.GetServerTimeUtc());
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitFor(Common.RewardsPanel);
        album.TakeAfter(2, "debts");
    }

    /// <summary>
    /// Needed after each restart within a round: it goes back to the map, lets the season's
    /// announcement go on and returns only when the season is running.
    /// </summary>
    private static void Begin(GameDriver game)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        game.Seconds(0.5);
        Announcing.Resume("season");
        game.WaitUntil(() => Season.CheckIfActivityNotTimeOut());
    }

    /// <summary>Before the first stage the ticket shows what waits on all.</summary>
    private static void TakeWholeTicket(GameDriver game, Album album)
    {
        game.Tap("TicketBtn");
        album.TakeAfter(1.5, "whole-ticket");
        game.Tap("BG/CloseBtn");
        game.Seconds(1);
    }

    private static void TakeLesson(GameDriver game, Album album)
    {
        game.Tap("TutorialPanel");
        game.Seconds(1);
        game.Tap("TutorialPanel");
        album.TakeAfter(1, "lesson-free");
        game.Tap("TutorialPanel");
        album.TakeAfter(3, "points");
        game.Tap("Points");
        game.Seconds(0.5);
    }
}
