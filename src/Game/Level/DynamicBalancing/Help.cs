using Harborbite.ConfigureTable;
using static Harborbite.ConfigureTable.GoalType;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>
/// What helps a player who keeps losing, goal by goal. With each loss the dynamic difficulty falls, and a level moves towards what its line
/// in this table says: the content compiler gives every row the ranges for that. After some losses at a key a much easier try may come. It
/// begins where those ranges end, and the level engine goes on from there by the same line. What a line does not name stays as it is.
/// </summary>
public sealed record Help(GoalType Goal, bool IsTimed = false)
{
    private static readonly IReadOnlyList<Help> table =
    [
        new(ForGolds) { Patience = Longer(2), LatePatience = Longer(4), Combo = Less, KeepsPace = true },
        new(ForGolds, IsTimed: true) { Time = Longest, Patience = Longer(1.5), Gap = Sooner, Tips = Higher, Combo = Less },
        new(ForComboGolds) { Patience = Longer(1.5), Tips = Higher, ComboPerDish = Lower },
        new(ForComboGolds, IsTimed: true) { Time = Longest, Patience = Longer(1.5), Gap = Sooner, Tips = Higher, ComboPerDish = Lower },
        new(ForDishes) { Patience = Longer(1.5), Gap = Later(1.5), OrderSize = Smaller(0.6), Complexity = Simpler(0.6), Spares = More },
        new(ForDishes, IsTimed: true) { Time = Longest, Patience = Longer(1.5), Gap = Sooner, Complexity = new(0.05), Spares = More },
        new(ForLikes) { Patience = Longer(1.5), Gap = Later(1.5), OrderSize = Smaller(0.6), Complexity = Simpler(0.6), Spares = More },
        new(ForLikes, IsTimed: true)
        {
            Time = Longest, Patience = Longer(1.5), Gap = Sooner, OrderSize = Smaller(0.6), Complexity = new(0.6), Spares = More,
        },
        new(ForTime) { Patience = Longer(1.5), Gap = Later(1.5), OrderSize = Smaller(0.6), Complexity = Simpler(0.6) },
    ];

    /// <summary>The seconds that a guest waits.</summary>
    public required Adjustment Patience { get; init; }

    /// <summary>
    /// The same wherever a player may be stuck. Whoever loses late in the game has won so much before that a run of losses leaves the
    /// difficulty in its upper third, so that is where guests have to get patient.
    /// </summary>
    public Adjustment? LatePatience { get; init; }

    /// <summary>
    /// The clock of a timed level, which gets longer by as much with each loss, until it has doubled. No other help speeds slow hands up.
    /// </summary>
    public Adjustment Time { get; init; } = Adjustment.None;

    /// <summary>The seconds between two guests.</summary>
    public Adjustment Gap { get; init; } = Adjustment.None;

    /// <summary>The dishes of an order.</summary>
    public Adjustment OrderSize { get; init; } = Adjustment.None;

    public Adjustment Complexity { get; init; } = Adjustment.None;

    /// <summary>The share of its price that is paid on top of an order.</summary>
    public Adjustment Tips { get; init; } = Adjustment.None;

    /// <summary>The gold of the goal that has to come from combos: the orders are worth that much less.</summary>
    public Adjustment Combo { get; init; } = Adjustment.None;

    /// <summary>The gold that each dish has to bring in combos.</summary>
    public Adjustment ComboPerDish { get; init; } = Adjustment.None;

    /// <summary>The dishes or guests that come beyond the goal.</summary>
    public Adjustment Spares { get; init; } = Adjustment.None;

    /// <summary>
    /// Guests come and order alike at any difficulty. Where they come sooner and order more, for the combos, that is no help to slow hands.
    /// </summary>
    public bool KeepsPace { get; init; }

    /// <summary>A longer clock lets more guests in, any of whom may end the level by leaving. So there it is patience that helps.</summary>
    private Help WhereNobodyMayLeave => this with { LatePatience = Longer(4), Time = new(1.25), Gap = Adjustment.None };

    /// <summary>Small orders help where guests are to be served well. Elsewhere there would be less to earn from each.</summary>
    public bool IsForSmallOrders => OrderSize.Times < 1;

    private static Adjustment Longest => new(3, Change: 5);
    private static Adjustment Sooner => new(Change: -0.5f);
    private static Adjustment Higher => new(Change: 0.05f);
    private static Adjustment Less => new(Change: -50);
    private static Adjustment Lower => new(Change: -2.5f);
    private static Adjustment More => new(Change: 2);

    /// <summary>A level without any goal is taken for one that asks for gold.</summary>
    public static Help For(GoalType goal, bool isTimed, bool mayLoseCustomers)
    {
        Help line = table.FirstOrDefault(line => line.Goal == goal && line.IsTimed == (isTimed && goal != ForTime)) ?? table[0];
        return mayLoseCustomers || !line.IsTimed ? line : line.WhereNobodyMayLeave;
    }

    private static Adjustment Longer(double times) => new(times, Change: 6);

    private static Adjustment Later(double times) => new(times, Change: 0.5f, Min: 3, Max: 4);

    private static Adjustment Smaller(double share) => new(share, Change: -0.4f, Min: 1.7f, Max: 2.9f);

    private static Adjustment Simpler(double share) => new(share, Change: -0.5f, Min: 2.75f);
}
