using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>How a level's customers and their orders come. The dynamic difficulty moves between the ends of each min/max pair.</summary>
public sealed record Orders
{
    /// <summary>A customer's patience, in seconds.</summary>
    public double maxWait { get; set; }

    public double minWait { get; set; }

    /// <summary>The seconds that a timed level has beyond its limit; none where this is below 0.</summary>
    public double maxExtraTime { get; set; }

    public double minExtraTime { get; set; }

    /// <summary>
    /// The highest difficulty at which the level is played, from 0 to 1. Whoever wins every star early on has more, and still meets it as
    /// it was tuned.
    /// </summary>
    public double hardest { get; set; } = 1;

    /// <summary>Seconds before the first customer.</summary>
    public double startWait { get; set; }

    /// <summary>Seconds between customers.</summary>
    public double maxSpawn { get; set; }

    public double minSpawn { get; set; }
    public int posiCorrection { get; set; }
    public int negCorrection { get; set; }

    /// <summary>The customers of a rush. They come on a clock of their own, <see cref="refreshTime"/> seconds apart.</summary>
    public int numOfVistors { get; set; }

    /// <summary>How many customers come before a rush; 0 if the level begins with it.</summary>
    public int rushAfter { get; set; }

    /// <summary>Dishes per customer.</summary>
    public double minDensity { get; set; }

    public double maxDensity { get; set; }

    /// <summary>The complexity of an order.</summary>
    public double minCmplx { get; set; }

    public double maxCmplx { get; set; }
    public int minCombo { get; set; }
    public int maxCombo { get; set; }
    public double minTips { get; set; }
    public double maxTips { get; set; }

    /// <summary>Combo gold per dish.</summary>
    public double minCpd { get; set; }

    public double maxCpd { get; set; }

    /// <summary>Seconds between the customers of a rush.</summary>
    public int refreshTime { get; set; }

    /// <summary>How orders are made: 1 at random, 2 by configuration, 3 fixed, 4 fixed and by configuration.</summary>
    public int type { get; set; }

    /// <summary>The number of orders.</summary>
    public int num { get; set; }

    /// <summary>The dishes of each order. When present, no orders are generated.</summary>
    [RefersTo(Referent.Dish)]
    public List<List<int>>? fixedOrders { get; set; }

    /// <summary>The fewest dishes per customer.</summary>
    public int randBase { get; set; }

    /// <summary>The most dishes per customer.</summary>
    public int randMax { get; set; }

    /// <summary>When present it replaces the weights of the dish groups; a group left out weighs 0.</summary>
    public Dictionary<string, int>? dishGroupWeight { get; set; }

    public List<List<int>>? dishWeight { get; set; }
    public List<List<int>>? backWeight { get; set; }

    /// <summary>
    /// A copy of the level's own orders, for a tournament: without a rush and without gold from combos. The lists stay shared with the
    /// source.
    /// </summary>
    public static Orders DeepClone(Orders orders) => orders with
    {
        numOfVistors = 0,
        rushAfter = 0,
        refreshTime = 0,
        minCombo = 0,
        maxCombo = 0,
        posiCorrection = 0,
        negCorrection = 0,
        randBase = 0,
        randMax = 0,
        dishWeight = null,
        backWeight = null,
    };
}
