namespace Harborbite.ConfigureTable;

/// <summary>A prize on one of the jackpot's wheels, in the order of its slots.</summary>
public sealed class WheelPrizeInfo
{
    /// <summary>The wheel, from 1.</summary>
    public int stage { get; init; }

    /// <summary>How many wins in a row it takes to spin the wheel.</summary>
    public int wins { get; init; }

    public int itemId { get; init; }
    public int num { get; init; }

    /// <summary>The prize's share of the draws.</summary>
    public int wt { get; init; }
}

/// <summary>The wheels as the campaign announces them. The game itself only knows what is announced.</summary>
public sealed class WheelPrizeInfoTable : ConfigTable<WheelPrizeInfo>;
