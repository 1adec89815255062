namespace Harborbite.Playtest.Calendar;

/// <summary>
/// What a player does with one feature of the live game, and what has to hold for it. Every class that implements this is found by itself,
/// and each player has one of its own, so that it can remember things from one day to the next.
/// </summary>
public interface ILiveFeature
{
    /// <summary>The panels by which it presents itself unasked. A return to the map may bring one of all these at most.</summary>
    IReadOnlyList<string> Introductions => [];

    /// <summary>Deals with a panel that has opened by itself. Any that nobody answers is closed.</summary>
    bool TryAnswer(string panel, LivePlayer player) => false;

    /// <summary>The map is the player's: in the morning, and after each win.</summary>
    void Visit(LivePlayer player)
    {
    }

    /// <summary>Leads the player from the map into a level of the feature's own. He then plays that in place of his usual one.</summary>
    bool TryEnterLevel(LivePlayer player) => false;

    /// <summary>The last moment of a day on the map: what has to be there by now. It only looks.</summary>
    void EndDay(LivePlayer player)
    {
    }

    /// <summary>What a player does after that, if he has the time.</summary>
    void Linger(LivePlayer player)
    {
    }
}
