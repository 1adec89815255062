using Harborbite.Playtest.Accepted;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Playtest.Gallery;

/// <summary>What a visit to one stop has brought home.</summary>
public sealed record Visit(IReadOnlyList<string> Pictures, IReadOnlyList<string> Flaws, IReadOnlyList<Description> Descriptions)
{
    /// <summary>Visits the stop in a game of its own. Whatever goes wrong there is a flaw.</summary>
    /// <param name="folder">Where the pictures go; null for one who only describes what he sees.</param>
    public static Visit To(IGalleryStop stop, DriverOptions options, string? folder, Lookout lookout)
    {
        Album? album = null;
        try
        {
            using var game = new GameDriver(stop.Configure(options));
            album = new Album(game, folder, stop.Name, lookout);
            stop.Visit(game, album);
            return new Visit(album.Pictures, album.Flaws, album.Descriptions);
        }
        catch (Exception exception)
        {
            string flaw = $"{stop.Name}: {PlayFailure.Describe(exception)}";
            return new Visit(album?.Pictures ?? [], [.. album?.Flaws ?? [], flaw], album?.Descriptions ?? []);
        }
    }
}
