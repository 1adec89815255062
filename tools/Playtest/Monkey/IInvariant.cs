using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey;

/// <summary>Something that must hold whatever the player does. Each class of this kind is found, and made anew for each run.</summary>
public interface IInvariant
{
    /// <summary>Asked after every move: what is wrong, or null.</summary>
    string? Breach(GameDriver game);
}
