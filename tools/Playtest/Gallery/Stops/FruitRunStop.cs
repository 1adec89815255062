/*
 * Plays two fruit runs, the first to a win and the second to a lesser place. The first goes
 * through the panels by taps and shows each stage, while the second joins through the race's
 * manager, as its panels have been seen. Progress comes from reported wins with a number of
 * combos, and time passes by leaving the game and coming back. Configure sets the clock on which
 * the calendar's races depend.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.FruitRun;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Services.Calendar;
using static Harborbite.Playtest.Maps.ContestWays;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A whole fruit run: invitation, choice, a win that carries the racer forward, the end, the podium and the claim.</summary>
public sealed class FruitRunStop : IGalleryStop
{
    private const int Keys = 64;
    private const string Entry = "FruitRunBtn";
    private const string Track = $"{Common.FruitRunPanel}/BG";

    /// <summary>
    /// The start is a fixed weekday in UTC, so the calendar offers the same race on each visit.
    /// </summary>
    private static readonly DateTime tuesday = new(2027, 3, 2, 9, 0, 0, DateTimeKind.Utc);

    public string Name => "fruit-run";

    private static FruitRunDataMgr Race => FruitRunDataMgr.Instance;

    public DriverOptions Configure(DriverOptions usual) => usual with { StartUtc = tuesday };

    public void Visit(GameDriver game, Album album)
    {
        game.EnterContest(Race, Keys);
        // Set before the race is joined, so that its panels can show the name.
        PlayerRuntimeData.PlayerLocalName("Mara", needUp: false);
        album.Take("map");
        game.TapWhenReady(Entry);
        album.TakeAfter(3, "invitation");
        game.TapWhenReady($"{Common.FruitRunIntroductionPanel}/BG/ContinueBtn");
        game.WaitFor("Players/4");
        album.TakeAfter(1.5, "choice");
        game.Tap("Players/4");
        album.TakeAfter(0.6, "chosen");
        game.Tap("ComformButton");
        album.TakeAfter(2.5, "start");
        game.Tap($"{Track}/HelpButton");
        album.TakeAfter(2.5, "help");
        game.Tap($"{Track}/HelpPanel");
        game.TapAndSettle($"{Track}/CloseBtn");
        album.Take("left");

        ComeBack(game, TimeSpan.FromDays(1.5));
        ReportWin(combos: 170);
        game.WaitFor($"{Entry}/AdditionScoreText");
        album.TakeAfter(0.3, "gain");
        game.TapWhenReady(Entry);
        album.TakeAfter(2.4, "running");
        album.TakeAfter(3, "race");
        // Takes the first package button below the track, and fails if there is none.
        game.Tap(game.Find(Track).AllBelow<FruitRunPackageBtnCtr>()[0].Node);
        album.TakeAfter(0.6, "prize");
        game.Tap("PackageReward/Catcher");
        // Together with the 170 from before, this has to be enough to finish first, for the
        // pictures of the win below.
        ReportWin(combos: 400);

        // Comes back two seconds before the end, so that the race ends before the player's eyes.
        // With ten hours left the game is away for 9:59:58, and the picture four seconds later
        // shows it over.
        game.Minimise(LocalCalendar.Current("fruitrun")!.End - Global.GetServerTimeUtc() - TimeSpan.FromSeconds(2));
        album.TakeAfter(4, "over");
        ComeBack(game, TimeSpan.FromHours(1));
        album.TakeAfter(3.5, "won");
        game.Tap("Result/ClaimButton");
        album.TakeAfter(3, "claimed");

        game.Restart(TimeSpan.FromDays(4));
        game.EnterContest(Race, Keys);
        // Joining, updating and choosing racer 2 replace the taps on the invitation and the
        // choice. They must come before the win, which would otherwise have no racer to carry.
        game.Join(Race);
        Race.CheckAndUpdateLocalInfo();
        Race.SetPlayerSelectIndex(2);
        // Far fewer combos than the 570 of the first race, so that others finish ahead.
        ReportWin(combos: 120);
        ComeBack(game, TimeSpan.FromDays(3));
        album.TakeAfter(3.5, "also-ran");
    }

    /// <summary>
    /// Adds three seconds to the driver's own ComeBack, for the map to settle before anything is
    /// pictured or tapped.
    /// </summary>
    private static void ComeBack(GameDriver game, TimeSpan later)
    {
        game.ComeBack(Keys, later);
        game.Seconds(3);
    }
}
