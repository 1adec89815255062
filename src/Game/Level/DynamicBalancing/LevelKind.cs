using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>What decides the gap between two customers.</summary>
public enum Pace
{
    /// <summary>No timer: the level's range alone.</summary>
    Untimed,

    /// <summary>A timer and no range: the customers are spread over the whole time.</summary>
    Spread,

    /// <summary>A timer and a range: the range, as far as enough customers still arrive in time.</summary>
    Ranged,
}

/// <summary>How tips follow the difficulty.</summary>
public enum TipsRule
{
    Fall,
    Rise,
}

/// <summary>One way of tuning a level; <see cref="LevelControllerFactory"/> has one for each goal and pace.</summary>
public sealed record LevelKind(string Name, GoalType Goal, Pace Pace, TipsRule Tips);
