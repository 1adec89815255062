using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Cooking;

/// <summary>How a level went.</summary>
public sealed record Shift(ECheckResult Result, int Gold = 0)
{
    /// <summary>Every dish that was asked for, as often as it was.</summary>
    public IReadOnlyList<int> Ordered { get; init; } = [];

    /// <summary>The dishes of which at least one was served.</summary>
    public IReadOnlyCollection<int> Served { get; init; } = [];

    /// <summary>The share of the timer that had run when the goal was met; null without a timer, or if it never was.</summary>
    public double? GoalMetAt { get; init; }

    /// <summary>The customers who left unserved though the cook had time for them: a device was too slow.</summary>
    public int LostToDevices { get; init; }

    /// <summary>How busy the counter was.</summary>
    public CounterTime Counter { get; init; } = new();

    public bool Won => Result is ECheckResult.ECR_TimeOverWin or ECheckResult.ECR_CustomerOverWin;
}

/// <summary>Plays the level that is on screen as a person with a mouse would: he notices, decides, reaches and clicks.</summary>
public sealed class Cook
{
    /// <summary>Halves the cost of a play, and moves its gold by less than one in a hundred.</summary>
    public const double CheapFrame = 0.1;

    private const double LookSeconds = 0.15;
    private const double ReadSeconds = 0.5;
    private const double MaxLevelSeconds = 600;

    /// <summary>Whoever has had so much time during a customer's wait could have served him.</summary>
    private const double SpareSeconds = 3;

    private readonly GameDriver game;
    private readonly CookSkill skill;
    private readonly KitchenController kitchen;
    private readonly Hand hand;
    private readonly List<int> ordered = [];
    private readonly HashSet<int> served = [];

    /// <summary>When the order of each waiting customer appeared, and how long there had been nothing to do until then.</summary>
    private readonly Dictionary<Customer, (double Time, double Idle)> orderedAt = [];

    private CounterTime counter = new();
    private int gold;
    private double? goalMetAt;
    private int lostToDevices;

    /// <param name="slips">Where his hand goes wide. Who plays many levels keeps one, or he would slip at the same moments of each.</param>
    public Cook(GameDriver game, CookSkill skill, Random? slips = null)
    {
        this.game = game;
        this.skill = skill;
        kitchen = (KitchenController)game.Level;
        hand = new Hand(game, skill, slips ?? new Random(game.Options.Seed), PassTime);
    }

    /// <summary>How long the frames between two clicks may be. Long ones make a play cheap.</summary>
    public double LongestFrame { get; init; } = GameDriver.FrameSeconds;

    private IEnumerable<Customer> Noticed => kitchen.CusManager.CurOnSeatCustomer
        .Where(customer => orderedAt.TryGetValue(customer, out var since) && game.SecondsPlayed >= since.Time + skill.NoticeSeconds);

    /// <summary>A level has begun, and is still to be decided.</summary>
    public static bool IsNeeded =>
        GameLogicManager.Current is { } level && IsNeededIn(level) && GameInstance.GetGameStatus() > EGameStatus.EGSPresent;

    /// <summary>Whether the level is still to be decided. One that was lost and continued keeps its old result while it runs.</summary>
    public static bool IsNeededIn(GameLogicManager level) => level.GameResult switch
    {
        ECheckResult.ECR_Normal => true,
        ECheckResult.ECR_TimeOverWin or ECheckResult.ECR_CustomerOverWin => false,
        _ => GameInstance.GetGameStatus() == EGameStatus.EGSRunning,
    };

    /// <summary>Plays until the level is won or lost.</summary>
    /// <param name="betweenMoves">What else the player does, such as reaching for a booster.</param>
    public Shift Play(Action? betweenMoves = null)
    {
        double deadline = game.SecondsPlayed + MaxLevelSeconds;
        while (IsNeededIn(kitchen))
        {
            betweenMoves?.Invoke();
            Act();
            if (game.SecondsPlayed > deadline)
                throw game.Failure("The level does not end.");
        }
        return new Shift(kitchen.GameResult, gold)
        {
            Ordered = ordered,
            Served = served,
            GoalMetAt = goalMetAt,
            Counter = counter,
            LostToDevices = lostToDevices,
        };
    }

    /// <summary>Makes the next move and takes the time that it needs, or looks around for a moment.</summary>
    public void Act()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            PassTime(ReadSeconds);
            game.TryTutorialStep();
        }
        else if (new CookPlan(kitchen, skill, Noticed).Next() is { } move)
        {
            Make(move);
        }
        else
        {
            double waitedSince = counter.Seconds;
            PassTime(LookSeconds);
            counter = counter with { Idle = counter.Idle + counter.Seconds - waitedSince };
        }
    }

    private void Make(CookMove move)
    {
        hand.MoveTo(move.Target);
        if (!IsNeededIn(kitchen) || BeginnerGuideManager.IsTutorialOpening)
            return;
        int servedBefore = PlayerLevelData.CurProductCount;
        hand.Click(move);
        if (move.Serves != 0 && PlayerLevelData.CurProductCount > servedBefore)
            served.Add(move.Serves);
    }

    private void PassTime(double seconds)
    {
        int frames = (int)Math.Ceiling(seconds / LongestFrame);
        for (int i = 0; i < frames; i++)
        {
            game.Frame(seconds / frames);
            WatchCustomers();
            if (!IsNeededIn(kitchen))
                continue;
            WatchResult();
            if (ordered is not [])
                counter = counter.With(orderedAt.Count, seconds / frames);
        }
    }

    private void WatchCustomers()
    {
        foreach (var (customer, since) in orderedAt)
        {
            if (customer.IsSeated)
                continue;
            orderedAt.Remove(customer);
            if (customer.Satisfaction <= 0 && counter.Idle > since.Idle + SpareSeconds)
                lostToDevices++;
        }
        foreach (Customer customer in kitchen.CusManager.CurOnSeatCustomer)
        {
            if (customer is not { IsShowMenu: true, IsSeated: true } || orderedAt.ContainsKey(customer))
                continue;
            orderedAt.Add(customer, (game.SecondsPlayed, counter.Idle));
            ordered.AddRange(customer.DemandList.Select(demand => demand.DemandProductID));
        }
    }

    /// <summary>The tally has to be read while the level runs: a win clears it.</summary>
    private void WatchResult()
    {
        gold = PlayerLevelData.GetGameSceneTotalGolds();
        if (goalMetAt is null && GameModeBase.HasTimeLimit && GameModeBase.IsWin())
            goalMetAt = GameInstance.PlayTime / GameModeBase.MaxTime;
    }
}
