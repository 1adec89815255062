namespace Harborbite.Events.FruitRun;

/// <summary>How far a race has come. The numbers do not follow its course.</summary>
public enum FruitRunActivityState
{
    Invalid = 0,

    /// <summary>It runs, and wins count.</summary>
    Normal = 1,

    /// <summary>The result is shown.</summary>
    Settlement = 2,

    /// <summary>It is over, and the result is awaited.</summary>
    Resulting = 3,

    /// <summary>The result is no longer shown, but the player's reward still waits.</summary>
    WaitForRecivedRewards = 4,
}
