namespace Harborbite.Events.Contests;

/// <summary>The kinds of contest, by the names that the game server knows and the numbers that the records file has.</summary>
public enum ActivityEventType { none = 0, tournament = 1, goldenhat = 2, fruitrun = 4 }

/// <summary>How far a contest has come for this player.</summary>
public enum EventActivityStatus
{
    /// <summary>None is known, or it is over and forgotten.</summary>
    None,

    /// <summary>Announced, but the player has not come far enough for it.</summary>
    NoQualify,

    /// <summary>Announced; the server is asked about it.</summary>
    isGetDDNAInfo,

    /// <summary>It runs, and the player has yet to join.</summary>
    isWaitRegister,

    /// <summary>The player is in a group, and wins count.</summary>
    IsAcitve,

    /// <summary>It is over, and the result is awaited.</summary>
    IsPending,

    /// <summary>The result is there, and its reward can be had.</summary>
    IsCanGetReward,

    /// <summary>The reward was had; the ranking stays for a while.</summary>
    IsJustShow,
}
