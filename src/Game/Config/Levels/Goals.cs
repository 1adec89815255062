namespace Harborbite.ConfigureTable;

/// <summary>What a level asks for; 0 sets no target of that kind.</summary>
public sealed record Goals
{
    public int gold { get; set; }
    public int likes { get; set; }
    public int tips { get; set; }
    public int dishes { get; set; }
    public int visitors { get; set; }

    /// <summary>Combo gold to earn.</summary>
    public int combo { get; set; }

    /// <summary>The longest combo to reach.</summary>
    public int maxCombo { get; set; }

    /// <summary>Items of the kind <see cref="fruitType"/> to make.</summary>
    public int fruit { get; set; }

    public int fruitType { get; set; }

    /// <summary>Items to make within combos.</summary>
    public int fruitCombo { get; set; }

    /// <summary>Seconds to hold out.</summary>
    public int time { get; set; }

    public static Goals DeepClone(Goals goals) => goals with { tips = 0 };
}

/// <summary>What ends a level and what it forbids.</summary>
public sealed record Limits
{
    /// <summary>No customer may leave unserved.</summary>
    public bool noAwayVistors { get; set; }

    public bool noTrash { get; set; }
    public bool noBurn { get; set; }

    /// <summary>The time limit in seconds; 0 for none.</summary>
    public int timer { get; set; }

    /// <summary>The number of customers; 0 for no limit.</summary>
    public int visitors { get; set; }

    public static Limits DeepClone(Limits limits) => limits with { };
}

/// <summary>What a win pays.</summary>
public sealed record Rewards
{
    public int diamond { get; set; }

    /// <summary>The chance in percent that the diamonds drop.</summary>
    public int diamondDrop { get; set; }

    /// <summary>Keys.</summary>
    public int goldCard { get; set; }

    /// <summary>Star tickets.</summary>
    public int star { get; set; }

    public static Rewards DeepClone(Rewards rewards) => rewards with { };
}
