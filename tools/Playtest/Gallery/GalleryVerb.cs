/*
 * Runs the stops in games side by side, then merges their results into one verdict. Stops are
 * found by discovery, split, and narrowed by "--only"; each visit hands back pictures,
 * descriptions and flaws, while one lookout shared by the visits gathers what was seen and what
 * never answered. Only after the visits are done are the pictures compared with an older gallery
 * and the descriptions judged against the accepted state. A run on a few stops must not report as
 * lost what the other stops would have shown, so several checks depend on whether the gallery is
 * whole.
 */
using Harborbite.Playtest.Accepted;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Playtest.Gallery;

/// <summary>Visits every stop, each in a game of its own and side by side.</summary>
public sealed class GalleryVerb : IVerb
{
    public string Name => "gallery";

    public string Usage => "DIR [--language CODE] [--only NAME] [--against OLD]";

    public string Summary =>
        "A PNG of every scene and panel; fails on what is missing, overflows, is never seen, never answers or is not as accepted.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        string folder = arguments.Word(0, "The folder for the pictures");
        Comparison? comparison = ComparisonFor(folder, arguments.Text("--against"));
        DriverOptions options = LanguageOption.Read(arguments);
        // Splitting comes before the choice, so "--only" is matched against the names of the stops
        // that result from it.
        IReadOnlyList<IGalleryStop> all = [.. Discovery.All<IGalleryStop>().SelectMany(stop => stop.Split())];
        IReadOnlyList<IGalleryStop> stops = arguments.Only(all, stop => stop.Name);
        var lookout = new Lookout();
        var visits = SideBySide.Run(stops, stop => Visit.To(stop, options, folder, lookout));

        // What one stop leaves folded away another shows, so only the whole gallery can miss a button.
        bool isWhole = stops.Count == all.Count;
        List<string> flaws = [.. visits.SelectMany(visit => visit.Flaws), .. lookout.Unanswered, .. isWhole ? lookout.NeverSeen : []];
        flaws.ForEach(output.WriteLine);
        var pictures = visits.SelectMany(visit => visit.Pictures).ToList();
        string figures = $"{stops.Count} stops, {pictures.Count} pictures in {folder}, {lookout.Seen.Count()} buttons and texts seen, "
            + $"{flaws.Count} flaws";
        if (comparison is not null)
            figures += "; " + WriteChanges(comparison.Changes(pictures, WasDue), comparison.PairsFolder, output);

        // It is known in English. The words of all languages are judged with the content.
        int unaccepted = 0;
        if (arguments.Text("--language") is null)
        {
            unaccepted = new AcceptedState().Judge(visits.SelectMany(visit => visit.Descriptions), IsVisited, output);
            figures += $", {unaccepted} differences from the accepted state";
        }
        // A run without pictures fails even when it has no flaws. Changes against an older gallery
        // are reported but do not alter the verdict.
        return new Verdict(pictures.Count > 0 && flaws.Count == 0 && unaccepted == 0, figures);

        // A name that belongs to no stop at all counts as visited only in a whole run.
        bool IsVisited(string name) => stops.Any(stop => stop.Name == name) || (isWhole && all.All(stop => stop.Name != name));

        // A picture belongs to the stop with the longest name that begins its own.
        bool WasDue(string file)
        {
            // A file that begins with "map-finished" also begins with "map"; the longer name wins,
            // so a run of "map" alone does not expect it.
            IGalleryStop? owner = all.Where(stop => file.StartsWith(stop.Name)).MaxBy(stop => stop.Name.Length);
            return owner is null ? isWhole : stops.Contains(owner);
        }
    }

    private static Comparison? ComparisonFor(string folder, string? older)
    {
        if (older is null)
            return null;
        // A relative path of "." means that both arguments lead to the same folder, however they
        // are spelt.
        if (!Directory.Exists(older) || Path.GetRelativePath(folder, older) == ".")
            throw new UsageException("--against needs the folder of an older gallery, other than the new one's.");
        return new Comparison(folder, older);
    }

    private static string WriteChanges(List<(string File, Change Change)> changes, string pairsFolder, TextWriter output)
    {
        foreach ((string file, Change change) in changes)
        {
            string path = change == Change.Differs ? Path.Combine(pairsFolder, file) : file;
            output.WriteLine($"{change.ToString().ToLowerInvariant()}: {path}");
        }
        return $"{Count(Change.Differs)} differ, {Count(Change.New)} new, {Count(Change.Gone)} gone";

        int Count(Change kind) => changes.Count(one => one.Change == kind);
    }
}
