namespace Harborbite.Save;

/// <summary>A feature with a map of its own, whose progress stands in for a city's while that map is played.</summary>
public interface IEventMap
{
    /// <summary>Whether its levels can be played now.</summary>
    bool IsMapOpen { get; }

    /// <summary>The level of the main path that the player has reached. Map -1 is the one that was played last.</summary>
    int ReachedLevel(int map);

    /// <summary>The highest passed level of the main path, or 0.</summary>
    int PassedLevel(int map);
}
