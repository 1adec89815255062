namespace Harborbite.Events.Festival;

/// <summary>How a level of the festival map stands in the save.</summary>
public enum ActivityMapLevelStatus
{
    /// <summary>Shown on the map.</summary>
    NotPass = 0,

    /// <summary>Open to play.</summary>
    PreSelect = 1,
    Passed = 2,
}
