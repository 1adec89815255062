using Harborbite.ConfigureTable;

namespace Harborbite.Core.Features;

public enum LevelEnding { Won, Lost, Quit }

/// <summary>How a try at a level ended and what it brought. The features hear it, and the next map takes it.</summary>
public sealed record LevelOutcome(LevelInfo Level, LevelEnding Ending)
{
    private static readonly PerStart<LevelOutcome?> waiting = new();

    /// <summary>That of the last level, until a map has taken it.</summary>
    public static LevelOutcome? Waiting => waiting.Value;

    public bool IsWon => Ending == LevelEnding.Won;

    /// <summary>A level of a city's own path, and not of an event.</summary>
    public bool IsCityLevel => Level.levelType == (int)LevelType.LT_Normal;

    public bool CountsForEvents => Level.CountsForEvents;

    /// <summary>The status that a won city level had before; 0 for any other.</summary>
    public int StatusBefore { get; init; }

    public bool IsFirstWin => StatusBefore == (int)ELevelStatus.LS_Usable;

    public int Gold { get; init; }

    public int Diamonds { get; init; }

    public int Keys { get; init; }

    public int Tickets { get; init; }

    public static LevelOutcome? Take()
    {
        LevelOutcome? last = waiting.Value;
        waiting.Value = null;
        return last;
    }

    public void LeaveForMap() => waiting.Value = this;
}
