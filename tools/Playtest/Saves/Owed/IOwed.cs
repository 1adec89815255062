using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>
/// Something that the player has earned or bought and has not had yet. The game is killed around that moment, and afterwards he has to get
/// it, and get it once. Every class that implements this is found by itself.
/// </summary>
public interface IOwed
{
    /// <summary>What it is, for the figures.</summary>
    string Name { get; }

    /// <summary>What the player has of it in the end.</summary>
    int Due { get; }

    /// <summary>What he has of it now.</summary>
    int Had { get; }

    /// <summary>It comes from outside, and so also to the cloud's progress if the player goes on with that.</summary>
    bool IsSent => false;

    /// <summary>Brings a new player, on the title, to where he can earn it.</summary>
    void Approach(GameDriver game);

    /// <summary>Earns or buys it. From the first file that this writes it is owed.</summary>
    void Earn(GameDriver game);

    /// <summary>Has it handed over, from the title of a later start; nothing to do for what comes by itself.</summary>
    void Take(GameDriver game)
    {
    }
}
