namespace Harborbite.ConfigureTable;

/// <summary>What using an item does.</summary>
public sealed record Effect
{
    /// <summary>Restores the patience of the least patient customer.</summary>
    public bool recoverMinCustomer { get; init; }

    /// <summary>The number of customers who tip double.</summary>
    public int addMoreTips { get; init; }

    /// <summary>Restores the patience of all customers.</summary>
    public bool recoverCurCustomers { get; init; }

    /// <summary>Seconds of automatic serving.</summary>
    public int autoServer { get; init; }

    /// <summary>The number of orders that are only drinks.</summary>
    public int onlyDrinks { get; init; }

    public int freezeCurCustomers { get; init; }
    public bool doubleGolds { get; init; }
    public bool instantCook { get; init; }
    public bool noBurn { get; init; }

    /// <summary>Extra seconds.</summary>
    public int addTime { get; init; }

    /// <summary>Extra customers.</summary>
    public int addMoreVistors { get; init; }

    /// <summary>Another chance after breaking a prohibition.</summary>
    public int addMorechance { get; init; }

    /// <summary>The item is the diamond currency.</summary>
    public bool addDiamond { get; init; }

    /// <summary>The item is city gold.</summary>
    public bool addGold { get; init; }

    /// <summary>The item is energy.</summary>
    public int addMoreLife { get; init; }

    /// <summary>Seconds of unlimited energy.</summary>
    public int immortality { get; init; }

    /// <summary>Triples the combo window.</summary>
    public bool freezeCombo { get; init; }

    /// <summary>Patience drains at 100 / (100 + this) of its rate.</summary>
    public int delayCurCustomers { get; init; }
}
