/*
 * Takes the game into a contest's ranking at a moment drawn from the seed. The calendar is
 * searched first, then the game restarts at that moment, and only afterwards is the contest
 * entered, joined and its panel opened.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Features;
using Harborbite.Events.Contests;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Services.Calendar;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>In the ranking of some contest, in the middle of it or a minute before its end.</summary>
public sealed class InAContest : IStartingPoint
{
    private const int Keys = 120;

    private static readonly TimeSpan lastMinute = TimeSpan.FromMinutes(1);

    public string Name => "contest";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        var random = new Random(game.Options.Seed);
        // A kind without a row in the table drops out too, as null is never less than Keys.
        string[] kinds =
        [
            .. FeatureList.Of<EventActivityBaseManager>().Select(contest => $"{contest.eventType}")
                .Where(kind => CDManager.Table<LiveRunInfoTable>().Get(kind)?.keys < Keys),
        ];
        string kind = kinds[random.Next(kinds.Length)];
        // Takes the first run found from today up to 29 days ahead, and throws if there is none.
        Run run = Enumerable.Range(0, 30).Select(day => LocalCalendar.At(kind, Time.UtcNow.AddDays(day))).First(run => run is not null)!;
        DateTime moment = random.Next(2) == 0 ? run.Start.AddHours(9) : run.End - lastMinute;
        // A moment already past, as in a run begun days ago, gives no shift.
        game.Restart(moment > Time.UtcNow ? moment - Time.UtcNow : TimeSpan.Zero);

        // Only the kind's name is carried over the restart; the manager is looked up afterwards.
        EventActivityBaseManager contest = FeatureList.Of<EventActivityBaseManager>().First(contest => $"{contest.eventType}" == kind);
        game.EnterContest(contest, Keys);
        PlayerRuntimeData.PlayerLocalName("Ada");
        game.Join(contest);
        UIManager.OpenPanel(contest.MainPanel);
    }
}
