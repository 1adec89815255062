using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Achievements;
using Harborbite.Save;
using Harborbite.Services.Calendar;
using Harborbite.UI;

namespace Harborbite.Playtest.Calendar;

/// <summary>
/// Plays day after day: starts the game in the morning, looks after every feature on the map, cooks his wins, and quits. He changes the
/// game only with the mouse.
/// </summary>
public sealed partial class LivePlayer(Habits habits, GameDriver game)
{
    private const int DaysOfWeek = 7;
    private const int FirstLevel = 4;
    private const int NewLevels = 26;
    private const int LastSubLevel = 3;
    private const double LookSeconds = 0.5;
    private const double QuietSeconds = 2.5;
    private const double TimeoutSeconds = 90;

    private static readonly TimeSpan morning = TimeSpan.FromHours(9);

    private readonly IReadOnlyList<ILiveFeature> features = Discovery.All<ILiveFeature>();
    private readonly List<Income> weeks = [];

    /// <summary>When he came back from a level and the events could be announced.</summary>
    private readonly List<(DateTime Time, int Keys)> returns = [];

    /// <summary>All that he was paid, in its order.</summary>
    private readonly List<Reward> had = [];

    private DateTime today;
    private int firstCity;
    private int wins;

    public GameDriver Game => game;

    /// <summary>All that is worth telling, in the order in which it happened.</summary>
    public List<string> Story { get; } = [];

    public List<string> Faults { get; } = [];

    /// <summary>The run of an event that a player with so many keys has to find; null if there is none.</summary>
    public static Run? RunDue(string kind) =>
        LocalCalendar.Current(kind) is { } run && PlayerRuntimeData.PlayerAllKeys() >= run.Event.keys ? run : null;

    /// <summary>Whether a run ends within the next 24 hours, or has ended.</summary>
    public static bool IsLastDayOf(Run run) => (run.End - Global.GetServerTimeUtc()).TotalDays <= 1;

    public void Play(int weekCount)
    {
        if (!habits.HasLessons)
            Begin();
        if (habits.IsTroubled)
            PlayOnWrongClock("a year ahead", game.Options.StartUtc.Date.AddYears(1));
        int day = 0;
        while (day < weekCount * DaysOfWeek)
        {
            if (day % DaysOfWeek == 0)
                weeks.Add(new Income());
            today = FirstDate.AddDays(day);
            game.BeginChapter($"{habits.Name}, {today:yyyy-MM-dd}");
            if (habits.IsTroubled && day == DaysAway)
            {
                Note($"stays away for {DaysAway} days");
                day += DaysAway;
            }
            else
            {
                PlayDate(day);
            }
            day++;
        }
        ReportUnwatchedEvents();

        // Whoever is led by the lessons takes everything on the way, and nobody counts it.
        if (!habits.HasLessons)
            JudgeIncome();
    }

    private void PlayDate(int day)
    {
        if (habits.IsTroubled)
            PlayOnWrongClocks(day);
        if (habits.HasLessons)
        {
            PlayFirstSteps();
            return;
        }
        if (habits.Place is { } place)
        {
            PlayVisits(place, day);
            return;
        }
        Enter(today + morning);
        CheckNetwork.IsOffline = habits.IsTroubled && day % DaysOfWeek == 2;
        if (habits.IsBrief)
            PlayBriefDay();
        else
            PlayDay();
    }

    private void JudgeIncome()
    {
        foreach ((int index, Income week) in weeks.Index())
        {
            Story.Add($"{habits.Name}, week {index + 1}: {week}");
            if (habits.IsIncomeChecked && week.IsTooHigh)
                Faults.Add($"{habits.Name}: week {index + 1} pays too much: {week}");
        }
    }

    public void Note(string what) => Story.Add($"{habits.Name}, {today:yyyy-MM-dd}: {what}");

    public void Fault(string what) => Faults.Add($"{habits.Name}, {today:yyyy-MM-dd}: {what}");

    /// <summary>
    /// Holds an event's button against the calendar. A player meets new runs one after each level, so one may be missing until he has
    /// played a level for each event, and one for the welcome offer. A start without a network hears of none.
    /// </summary>
    /// <param name="isLeft">The event is over, but still has something for him.</param>
    public void CheckEntry(string kind, string entry, bool isLeft = false) => CheckEntry(RunDue(kind), kind, entry, isLeft);

    /// <param name="run">What the button should stand for; null if it should not be there.</param>
    /// <inheritdoc cref="CheckEntry(string, string, bool)"/>
    public void CheckEntry(Run? run, string kind, string entry, bool isLeft = false)
    {
        MarkWatched(run?.Event.kind ?? kind);
        bool isShown = game.IsShown(entry);
        if (isShown && run is null && !isLeft)
            Fault($"{kind} shows");
        if (!isShown && run is not null && !CheckNetwork.IsOffline && HasHadTimeToMeet(run))
            Fault($"{run.Mark} does not show");
        NoteMeeting(kind, run, isShown);
    }

    /// <summary>Collects something with a few taps, and holds the balances against what it should pay, once.</summary>
    /// <param name="isRegular">Whether it counts as income of the week.</param>
    public void Collect(string what, IReadOnlyList<Reward> due, Action taps, bool isRegular = true)
    {
        List<int> kept = [.. due.Select(reward => reward.Item).Where(IsKept).Distinct()];
        List<int> before = kept.ConvertAll(Wallet.Balance);
        int hadBefore = had.Count;
        taps();
        if (!TryQuit())
            Settle();

        // What has opened meanwhile may have paid as well.
        List<Reward> all = [.. due, .. had.Skip(hadBefore)];

        foreach ((int item, int balance) in kept.Zip(before))
        {
            int paid = Wallet.Balance(item) - balance;
            int owed = all.Where(reward => reward.Item == item).Sum(reward => reward.Count);
            if (paid != owed)
                Fault($"{what} paid {paid} of item {item} in place of {owed}");
        }
        if (isRegular)
            CountIncome(due);
        else
            had.AddRange(due);
    }

    /// <param name="asIncome">What counts towards the week, if other than what was paid.</param>
    public void CountIncome(IReadOnlyList<Reward> paid, IReadOnlyList<Reward>? asIncome = null)
    {
        had.AddRange(paid);
        foreach (Reward reward in asIncome ?? paid)
            weeks[^1].Add(reward);
    }

    /// <summary>Taps a button that sells something, pays, and lets the store answer.</summary>
    public void Buy(string button)
    {
        game.TapWhenReady(button);
        game.TapWhenReady(GameDriver.PayButton);
        game.Frames(3);
    }

    /// <summary>Answers all that opens by itself, until the map has been the player's for a moment.</summary>
    public void Settle()
    {
        List<string> introductions = [];
        double quietSince = game.SecondsPlayed;
        double deadline = game.SecondsPlayed + TimeoutSeconds;
        while (game.SecondsPlayed < quietSince + QuietSeconds)
        {
            if (game.SecondsPlayed > deadline)
                throw game.Failure($"The map is not free after {TimeoutSeconds} s.");
            if (Aim.TopPanel is { IsAnimationing: false } panel && !Input.IsLocked)
            {
                string name = panel.Node.Name;
                if (name == leavesAt)
                    return;
                if (features.Any(feature => feature.Introductions.Contains(name)) && !introductions.Contains(name))
                    introductions.Add(name);
                Answer(panel, name);
            }
            game.Seconds(LookSeconds);
            if (!IsAtRest)
                quietSince = game.SecondsPlayed;
        }
        if (introductions.Count > 1)
            Fault($"one return to the map brings {string.Join(" and ", introductions)}");
    }

    /// <summary>Hearts come by themselves, and what runs for a time runs out.</summary>
    private static bool IsKept(int item) => item != Reward.Hearts && PropManager.GetInfinitePropBaseID(item) < 0
        && (EItemType)CDManager.Table<BoosterInfoTable>().GetPropEffectType(item) != EItemType.IT_SuperHeart;

    /// <summary>The map is the player's, and nothing waits for the end of a banner.</summary>
    private static bool IsAtRest =>
        (MainSceneManager.instance is null ? Global.IsPlayerFree : MapWays.IsMapFree) && !PlayerRuntimeData.sIsNoticeAchi;

    private void NoteReturn() => returns.Add((Global.GetServerTimeUtc(), PlayerRuntimeData.PlayerAllKeys()));

    /// <summary>Whether he has come back from more levels than there were runs to meet since this one began, ended ones too.</summary>
    private bool HasHadTimeToMeet(Run run)
    {
        List<(DateTime Time, int Keys)> chances = returns.FindAll(back => back.Time >= run.Start && back.Keys >= run.Event.keys);
        int strangers = CDManager.Table<LiveRunInfoTable>().Rows
            .Where(row => PlayerRuntimeData.PlayerAllKeys() >= row.keys)
            .SelectMany(row => chances.Select(back => LocalCalendar.At(row.kind, back.Time)))
            .OfType<Run>().Distinct().Count();
        return chances.Count > strangers;
    }

    private void Begin()
    {
        game.EnterNewestCity(habits.Keys);
        firstCity = PlayerRuntimeData.PlayerSelectedWorld;
        int keys = PlayerRuntimeData.PlayerKeysInCity(firstCity);
        if (keys > 0)
            PlayerRuntimeData.LastEnterMaxLevel(Math.Min(keys + 1, PlayerRuntimeData.CurentCityMaxKey()), firstCity);
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        PlayerRuntimeData.MakeShopInfoIfNull(PlayerRuntimeData.PlayerCanSelectShopType());
        game.WaitForQuietMap();
        if (habits.HasGrowthPackage)
            TakeGrowthPackage();
    }

    /// <summary>A player with other habits, who takes over this game for one day.</summary>
    private LivePlayer CreateForOneDay(Habits otherHabits, DateTime date)
    {
        var other = new LivePlayer(otherHabits, game) { today = date, firstCity = firstCity };
        other.weeks.Add(new Income());
        return other;
    }

    /// <summary>A player who has hardly begun finds himself in a level.</summary>
    private void Enter(DateTime time)
    {
        Start(time);
        game.WaitUntil(() => !Global.IsJumpingScene && (MainSceneManager.instance is not null || Cook.IsNeeded));
        if (Cook.IsNeeded)
            CookToTheEnd();
        NoteReturnAfterClosing();
        Settle();
    }

    private void Start(DateTime time)
    {
        game.Restart(time - Time.UtcNow);
        game.WaitForTitle();
        game.TapWhenReady(GameDriver.PlayButton);
    }

    private void PlayDay()
    {
        Visit();
        for (int win = 0; win < habits.WinsADay; win++)
        {
            CookWin();
            Visit();
        }
        EndDay();
        foreach (ILiveFeature feature in features)
            feature.Linger(this);
    }

    private void EndDay()
    {
        int metBefore = met.Count;
        foreach (ILiveFeature feature in features)
            feature.EndDay(this);
        CountMeetings(metBefore);
        NoteRunningEvents();
    }

    private void Visit()
    {
        foreach (ILiveFeature feature in features)
            feature.Visit(this);
    }

    /// <summary>Plays until a level is won.</summary>
    private void CookWin()
    {
        LevelStart start = ChooseLevel();
        bool hasWon;
        do
        {
            if (!TryEnterFeatureLevel())
                Global.JumpSceneAsync(start.Prepare());
            game.WaitUntil(() => !Global.IsJumpingScene && Cook.IsNeeded);
            hasWon = CookToTheEnd();
            if (!isLeaving)
                Settle();
        }
        while (!hasWon);
        wins++;
    }

    private bool TryEnterFeatureLevel()
    {
        foreach (ILiveFeature feature in features)
        {
            if (feature.TryEnterLevel(this))
                return true;
        }
        return false;
    }

    /// <summary>
    /// A new player goes on from key to key. All others play for a third star, over and over, of a hard level: that pays a diamond.
    /// </summary>
    private LevelStart ChooseLevel()
    {
        if (habits.IsBrief)
            return NextKey();
        if (habits.Keys == 0 && wins < NewLevels)
            return new LevelStart(FirstLevel + wins) { Upgrades = Upgrades.Full };
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        int hard = Enumerable.Range(FirstLevel, NewLevels)
            .First(level => levels.GetRewardDiamond(levels.GetLevelInfo(firstCity, level, LastSubLevel)!.id) > 0);
        return new LevelStart(hard, LastSubLevel, firstCity) { Upgrades = Upgrades.Full };
    }

    /// <summary>Plays the level that is on screen, and answers whether it was won once the map is there.</summary>
    private bool CookToTheEnd()
    {
        bool hasWon = new Cook(game, CookSkill.Good) { LongestFrame = Cook.CheapFrame }.Play().Won;
        if (hasWon && isLeaving)
        {
            WaitForWinPanel();
            return true;
        }
        while (GameLogicManager.Current is not null || Global.IsJumpingScene)
        {
            if (Aim.TopPanel is { IsAnimationing: false } panel && !Input.IsLocked)
                Answer(panel, panel.Node.Name);
            game.Seconds(LookSeconds);
        }
        game.WaitUntil(() => MainSceneManager.instance is not null);
        if (!CheckNetwork.IsOffline)
            NoteReturn();
        return hasWon;
    }

    private void Answer(WinBase panel, string name)
    {
        if (TryCloseUnseen(name))
            return;
        foreach (ILiveFeature feature in features)
        {
            if (feature.TryAnswer(name, this))
                return;
        }
        string? button = new[] { $"{name}/BG/CloseBtn", "tocontinue/Button", "LevelSelectExitBtn", "closebtn" }.FirstOrDefault(game.CanTap);
        if (button is not null)
            game.Tap(button);
        else if (Aim.Reaching(panel.Node) is not null)
            game.Tap(panel.Node);
    }
}
