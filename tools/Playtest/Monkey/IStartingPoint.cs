using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey;

/// <summary>A state of the game from which the monkey plays on. Every class that implements this is found by itself.</summary>
public interface IStartingPoint
{
    /// <summary>The name that "--only" takes.</summary>
    string Name { get; }

    /// <summary>Whether the tutorial runs.</summary>
    bool Tutorial => false;

    /// <summary>
    /// Whether all that goes on there goes on after a restart. An event that was begun by hand does not, so the monkey, which holds the
    /// game to that, begins elsewhere.
    /// </summary>
    bool OutlastsRestart => true;

    /// <summary>
    /// Brings a game that has just been started on an empty folder there, by taps or by changing the save and restarting.
    /// </summary>
    void Reach(GameDriver game);
}
