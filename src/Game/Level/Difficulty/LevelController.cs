using Harborbite.ConfigureTable;
using Harborbite.Level.OrderGeneration;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>The numbers and the orders of one try at a level. A subclass for each kind of level completes them in its constructor.</summary>
public partial class LevelController
{
    private readonly float _controlPoint;
    private List<List<int>> _originOrders = [];
    private List<List<int>> _orders = [];

    public LevelController(LevelInfo levelInfo, float controlPoint, bool isSimple)
    {
        LevelInfo = levelInfo;
        _controlPoint = controlPoint;
        SimpleMode = isSimple;
        TargetWaitTime = CalculateWaitTime(1 - ControlPoint);
        TargetComplexity = CalculateComplexity(controlPoint);
        TargetComboPerDish = CalculateComboPerDish(controlPoint);
        TargetCombo = CalculateCombo(controlPoint);
    }

    public LevelInfo LevelInfo { get; }

    /// <summary>This try is much easier than the level's ranges allow.</summary>
    public bool SimpleMode { get; }

    public float ControlPoint => SimpleMode ? 0 : _controlPoint;

    /// <summary>A customer's patience, in seconds.</summary>
    public float TargetWaitTime { get; set; }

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
        set => (_originOrders, _orders) = (value, [.. value]);
    }

    private OrderGeneratorBase Generator => OrderGeneratorFactory.Create(this);

    /// <summary>
    /// The next customer's dishes, not to be changed. Once all are handed out they repeat at random; null if there are none.
    /// </summary>
    public List<int>? Generate() => GenerateFromOrders() ?? GenerateRandomOrder();

    /// <summary>Fixes the dishes, and as many orders as the density gives and as can hold them.</summary>
    protected void AimAtDishes(int dishes) =>
        (TargetDishNum, TargetOrderNum) = (dishes, OrderGeneratorUtility.FeasibleOrderNum(dishes, Round(dishes / Density)));

    /// <summary>Fixes the orders, and as many dishes as the density gives.</summary>
    protected void AimAtOrders(int orders) => (TargetOrderNum, TargetDishNum) = (orders, Round(Density * orders));

    /// <summary>Takes the counts from the orders that were made.</summary>
    protected void AimAtResult() => (TargetOrderNum, TargetDishNum) = (OrderNum, DishNum);

    /// <summary>Spaces the customers within the level's range, closely enough for this many, and aims at all that then fit.</summary>
    protected void FillTimer(int ordersNeeded)
    {
        TargetSpawn = CalculateSpawnWithMax(ControlPoint, SpawnToFit(ordersNeeded));
        AimAtOrders(CalculateOrderNumWithSpawn(LevelInfo.limits.timer, Spawn));
    }

    protected float SpawnToFit(int orders) => CalculateMaxSpawn(LevelInfo.limits.timer, orders);

    protected void OrderByDishes() => Orders = Generator.CreateOrdersWithDish(TargetOrderNum, TargetDishNum);

    protected void OrderByCustomers() => Orders = Generator.CreateOrdersWithOrder(TargetOrderNum, TargetDishNum);

    protected void OrderByGold() =>
        Orders = Generator.CreateOrdersWithMoneyAndDensity(LevelInfo.goals.gold - Combo, LevelInfo.goals.gold, Density);

    protected void OrderByComboGold() =>
        Orders = Generator.CreateOrdersWithComboMoneyCpdAndDensity(LevelInfo.goals.combo, ComboPerDish, Density);

    private List<int>? GenerateFromOrders()
    {
        if (_orders is not [var next, ..])
            return null;
        _orders.RemoveAt(0);
        return next;
    }

    private List<int>? GenerateRandomOrder() => _originOrders.Count == 0 ? null : Rng.Pick(_originOrders);
}
