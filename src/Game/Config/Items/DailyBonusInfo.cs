namespace Harborbite.ConfigureTable;

/// <summary>One reward package. Every reward in the game is one of these.</summary>
public sealed class DailyBonusInfo
{
    public int id { get; init; }

    /// <summary>The day of the login calendar that may draw it, 1 to 7; 0 for all other packages.</summary>
    public int days { get; init; }

    /// <summary>Its share in that draw.</summary>
    public int weight { get; init; }

    public int flag { get; init; }
    public List<BonusItem> items { get; init; } = [];
}
