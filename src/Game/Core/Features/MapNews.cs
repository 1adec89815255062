namespace Harborbite.Core.Features;

/// <summary>
/// What a piece of news is about, in the order in which a map shows them: a first arrival, then all that is the player's, and then at most
/// one thing that wants something of him.
/// </summary>
public enum NewsKind
{
    /// <summary>Belongs to the city that the player has just reached.</summary>
    Arrival,

    /// <summary>One of the player's days has brought it. It comes on every map.</summary>
    Gift,

    /// <summary>The player has earned something.</summary>
    Earned,

    /// <summary>An event invites the player, or has moved on.</summary>
    Event,
    Offer,

    /// <summary>The game asks something of the player.</summary>
    Request,
}

/// <summary>What a feature would show on a city's map by itself. It is over as soon as the player is free again.</summary>
public sealed record MapNews(NewsKind Kind, Action Show)
{
    /// <summary>It is there for the player. All other news wants something of him.</summary>
    public bool IsForPlayer => Kind <= NewsKind.Earned;
}
