using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery;

/// <summary>Visits every stop, each in a game of its own and side by side.</summary>
public sealed class GalleryVerb : IVerb
{
    public string Name => "gallery";

    public string Usage => "DIR [--language CODE] [--only NAME]";

    public string Summary => "A PNG of every scene and panel; fails on a missing picture, sound or text and on text that overflows.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        string folder = arguments.Word(0, "The folder for the pictures");
        var options = new DriverOptions { SystemLanguage = arguments.Text("--language") ?? "en" };
        IReadOnlyList<IGalleryStop> stops = arguments.Only(Discovery.All<IGalleryStop>(), stop => stop.Name);
        IReadOnlyList<(int Pictures, IReadOnlyList<string> Flaws)> visits = SideBySide.Run(stops, stop => Visit(stop, options, folder));

        var flaws = visits.SelectMany(visit => visit.Flaws).ToList();
        flaws.ForEach(output.WriteLine);
        int pictures = visits.Sum(visit => visit.Pictures);
        return new Verdict(pictures > 0 && flaws.Count == 0, $"{stops.Count} stops, {pictures} pictures in {folder}, {flaws.Count} flaws");
    }

    private static (int Pictures, IReadOnlyList<string> Flaws) Visit(IGalleryStop stop, DriverOptions options, string folder)
    {
        Album? album = null;
        try
        {
            using var game = new GameDriver(stop.Configure(options));
            album = new Album(game, folder, stop.Name);
            stop.Visit(game, album);
            return (album.Pictures, album.Flaws);
        }
        catch (Exception exception)
        {
            return (album?.Pictures ?? 0, [.. album?.Flaws ?? [], $"{stop.Name}: {PlayFailure.Tell(exception)}"]);
        }
    }
}
