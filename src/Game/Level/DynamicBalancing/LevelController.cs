using Harborbite.ConfigureTable;
using Harborbite.Level.OrderGeneration;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>The numbers and the orders of one try at a level. <see cref="LevelControllerFactory"/> plans them by its kind.</summary>
public sealed partial class LevelController
{
    private readonly float _controlPoint;
    private readonly Help help;
    private List<List<int>> _originOrders = [];
    private List<List<int>> _orders = [];

    public LevelController(LevelInfo levelInfo, float controlPoint, bool isSimple)
    {
        LevelInfo = levelInfo;
        _controlPoint = Math.Min(controlPoint, (float)levelInfo.orders.hardest);
        SimpleMode = isSimple;
        help = Help.For(levelInfo.Goal, levelInfo.HasTime(), mayLoseCustomers: !levelInfo.limits.noAwayVistors);
        TargetWaitTime = CalculateWaitTime(1 - ControlPoint);
        TargetExtraTime = CalculateExtraTime(1 - ControlPoint);
        TargetComplexity = CalculateComplexity(ControlPoint);
        TargetComboPerDish = CalculateComboPerDish(ControlPoint);
        TargetCombo = CalculateCombo(ControlPoint);
    }

    public LevelInfo LevelInfo { get; }

    /// <summary>This try is much easier: it begins at the lowest difficulty, and goes on by the level's <see cref="Help"/>.</summary>
    public bool SimpleMode { get; }

    public float ControlPoint => SimpleMode ? 0 : _controlPoint;

    /// <summary>A customer's patience, in seconds.</summary>
    public float TargetWaitTime { get; set; }

    /// <summary>The seconds that the clock has beyond the level's limit.</summary>
    public int TargetExtraTime { get; set; }

    /// <summary>The seconds on the clock of a timed level.</summary>
    public int ClockSeconds => LevelInfo.limits.timer + TargetExtraTime;

    /// <summary>Seconds between two customers.</summary>
    public float TargetSpawn { get; set; }

    public int TargetOrderNum { get; set; }
    public int TargetDishNum { get; set; }

    /// <summary>Dishes per order.</summary>
    public float TargetDensity { get; set; }

    public float TargetComplexity { get; set; }

    /// <summary>The part of a gold goal that combos have to earn.</summary>
    public int TargetCombo { get; set; }

    /// <summary>A tip as a share of the order's price.</summary>
    public float TargetTipsRate { get; set; }

    public float TargetComboPerDish { get; set; }

    public float WaitTime => TargetWaitTime;
    public float Spawn => TargetSpawn;
    public float Density => TargetDensity;
    public int Combo => TargetCombo;
    public float TipsRate => TargetTipsRate;
    public float ComboPerDish => TargetComboPerDish;

    // Of the orders as they came out, not as they were aimed at.
    public int OrderNum => _originOrders.Count;
    public int DishNum => _originOrders.Sum(order => order.Count);
    public float Complexity => OrderGeneratorUtility.CalculateComplexityForOrders(_originOrders);

    /// <summary>The orders still to be handed out.</summary>
    public List<List<int>> Orders
    {
        get => _orders;
        set
        {
            _originOrders = value;
            _orders = [.. value];
        }
    }

    /// <summary>All orders of this try, handed out or not. Guests beyond them order one of these again.</summary>
    public IReadOnlyList<List<int>> PlannedOrders => _originOrders;

    /// <summary>
    /// The next customer's dishes, not to be changed. Once all are handed out they repeat at random; null if there are none.
    /// </summary>
    public List<int>? Generate() => GenerateFromOrders() ?? GenerateRandomOrder();

    private List<int>? GenerateFromOrders()
    {
        if (_orders is not [var next, ..])
            return null;
        _orders.RemoveAt(0);
        return next;
    }

    private List<int>? GenerateRandomOrder() => _originOrders.Count == 0 ? null : Rng.Pick(_originOrders);
}
