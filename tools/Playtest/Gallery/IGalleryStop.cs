using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery;

/// <summary>A walk through the game past some of its screens. Every class that implements this is found by itself.</summary>
public interface IGalleryStop
{
    /// <summary>Begins the names of its pictures, and is what "--only" takes.</summary>
    string Name { get; }

    /// <summary>The stops that take its place, each with a game of its own: one for each kitchen, say.</summary>
    IEnumerable<IGalleryStop> Split() => [this];

    /// <summary>How the stop's own new game starts.</summary>
    DriverOptions Configure(DriverOptions usual) => usual;

    /// <summary>Reaches each screen as a player does, and has the album take it.</summary>
    void Visit(GameDriver game, Album album);
}
