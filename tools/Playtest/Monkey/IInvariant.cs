using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey;

/// <summary>Something that must hold whatever the player does. Each class of this kind is found, and made anew for each run.</summary>
public interface IInvariant
{
    /// <summary>Asked after every move: what is wrong, or null.</summary>
    string? Check(GameDriver game);
}

/// <summary>Several invariants at once.</summary>
public static class InvariantList
{
    /// <summary>Fails at the first that is broken.</summary>
    public static void Check(this IEnumerable<IInvariant> invariants, GameDriver game)
    {
        foreach (IInvariant invariant in invariants)
        {
            if (invariant.Check(game) is { } breach)
                throw game.Failure(breach);
        }
    }
}
