using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Inputs;
using Harborbite.Offers;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Journey;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using Harborbite.Services.Calendar;
using Harborbite.Services.Engagement;

namespace Harborbite.Playtest.Calendar;

// Those who look in for three minutes, and what must not pass them by.
public sealed partial class LivePlayer
{
    /// <summary>
    /// Whoever has come back from a level on so many days of an event has to have met it since the last time. Those on which another was
    /// new to him do not count: a return brings one at most.
    /// </summary>
    private const int DaysToMeet = 7;

    private readonly Traveller firstSteps = new(game, CookSkill.Good, new Diary(TextWriter.Null));

    /// <summary>For each event, the days since he has met it on which he could have done so again.</summary>
    private readonly Dictionary<string, int> daysUnmet = [];

    /// <summary>The kinds of events that have run, and those whose button a feature has held against the calendar.</summary>
    private readonly HashSet<string> running = [], watched = [];

    /// <summary>The runs that he has met, and what he has not met today.</summary>
    private readonly HashSet<string> met = [], unmet = [];

    private int returnsSeen;

    /// <summary>The level that is being played is the day's last, and its win panel is all that is still seen of the day.</summary>
    private bool isLeaving;

    /// <summary>Notes whether he has met an event that is on.</summary>
    public void NoteMeeting(string what, Run? run, bool isMet)
    {
        if (isMet)
            daysUnmet[what] = 0;
        else if (run is not null)
            unmet.Add(what);
        if (isMet && run is not null)
            met.Add(run.Mark);
    }

    /// <summary>Counts the days on which he could have met an event, from one meeting to the next.</summary>
    private void CountMeetings(int metBefore)
    {
        int returnsToday = returns.Count - returnsSeen;
        int metToday = met.Count - metBefore;
        returnsSeen = returns.Count;
        if (returnsToday > metToday && !CheckNetwork.IsOffline)
        {
            foreach (string what in unmet)
            {
                daysUnmet[what] = daysUnmet.GetValueOrDefault(what) + 1;
                if (daysUnmet[what] == DaysToMeet)
                    Fault($"{what} has not come on {DaysToMeet} days on which he had played");
            }
        }
        unmet.Clear();
    }

    /// <summary>For an event whose button is not always there to be held against the calendar.</summary>
    public void MarkWatched(string kind) => watched.Add(kind);

    private void NoteRunningEvents() => running.UnionWith(Campaign.Kinds.Where(kind => RunDue(kind) is not null));

    private void ReportUnwatchedEvents()
    {
        foreach (string kind in running.Except(watched))
            Faults.Add($"nobody looks after the event {kind}: it needs an {nameof(ILiveFeature)} with {nameof(CheckEntry)}");
    }

    private void PlayBriefDay()
    {
        int winsToday = habits.OnlyLooksOn.Contains(today.DayOfWeek) ? 0 : habits.WinsADay;
        bool closesOnLastWin = habits.ClosesOnWin && winsToday > 0;
        int winsBeforeLook = closesOnLastWin ? winsToday - 1 : winsToday;
        for (int win = 0; win < winsBeforeLook; win++)
            CookWin();
        EndDay();
        isLeaving = closesOnLastWin;
        if (isLeaving)
            CookWin();
    }

    /// <summary>
    /// Does what the lessons say and plays on to a win, with which the day is over. On each map he first looks whether anything comes.
    /// </summary>
    private void PlayFirstSteps()
    {
        bool isRewardDue = false;
        MainSceneManager? seen = null;
        Start(today + morning);
        int had = PlayerRuntimeData.PlayerSeqLoginDays();
        firstSteps.PlayUntil(() =>
        {
            LookAtNewMap();
            return game.IsShown(Common.GameWinPanel);
        });
        if (isRewardDue && PlayerRuntimeData.PlayerSeqLoginDays() == had)
            Fault("no login reward was offered");

        void LookAtNewMap()
        {
            MainSceneManager? map = MainSceneManager.instance;
            isRewardDue |= map is not null && LoginCalendar.IsOffered;
            if (map == seen || !MapWays.IsMapFree)
                return;
            seen = map;
            game.Seconds(QuietSeconds);
        }
    }

    /// <summary>Waits for the win panel. The next morning begins where the game was closed.</summary>
    private void WaitForWinPanel()
    {
        while (!game.IsShown(Common.GameWinPanel))
        {
            if (Aim.TopPanel is { IsAnimationing: false } panel && !Input.IsLocked)
                Answer(panel, panel.Node.Name);
            game.Seconds(LookSeconds);
        }
    }

    /// <summary>Whoever has closed the game after a win comes back from that level with the next start.</summary>
    private void NoteReturnAfterClosing()
    {
        if (isLeaving)
            NoteReturn();
        isLeaving = false;
    }

    /// <summary>The level of the next key, or the last there is. One served guest wins it: it is not about the cooking.</summary>
    private static LevelStart NextKey()
    {
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        int city = PlayerRuntimeData.GetLastActiveCity();
        int level = PlayerRuntimeData.PlayerKeysInCity(city) + 1;
        if (level > levels.GetCurrentCityMaxKey(city))
        {
            bool hasNextCity = levels.GetCurrentCityMaxKey(city + 1) > 0;
            (city, level) = hasNextCity ? (city + 1, 1) : (city, level - 1);
        }
        return new LevelStart(level, levels.GetRewardGoldenCardSubLevel(city, level), city) { Upgrades = Upgrades.Full, Change = Shorten };

        static void Shorten(LevelInfo level)
        {
            level.goals = new Goals { dishes = 1 };
            level.limits = new Limits { visitors = 3 };
        }
    }

    private static void TakeGrowthPackage()
    {
        Announcing.Begin("growth");
        GrowthPackageDataMgr.Deliver();
    }
}
