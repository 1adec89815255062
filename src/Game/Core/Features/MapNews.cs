namespace Harborbite.Core.Features;

/// <summary>What a piece of news is about. If several wait, the kind that stands first is shown first.</summary>
public enum NewsKind
{
    /// <summary>Belongs to the city that the player has just reached, and so comes after the voyage too.</summary>
    Arrival,

    /// <summary>The player has earned something.</summary>
    Earned,

    /// <summary>Today's gift.</summary>
    Gift,

    /// <summary>An event invites the player, or has moved on.</summary>
    Event,
    Offer,

    /// <summary>The game asks something of the player.</summary>
    Request,
}

/// <summary>What a feature would show on a city's map by itself. It is over as soon as the player is free again.</summary>
public sealed record MapNews(NewsKind Kind, Action Show);
