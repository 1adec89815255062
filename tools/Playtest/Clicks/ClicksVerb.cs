/*
 * Tries the gallery's buttons and back keys in three rounds and turns what went wrong into a
 * verdict. The first round visits the chosen stops and collects their spots. The second clicks on
 * each distinct spot, and also several times quickly if something else came to its place. The
 * third clicks too early on the buttons that the second brought. Each round works on the results
 * of the one before, and the last two share one Findings, whose counts make the verdict.
 */
using System.Collections.Concurrent;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Gallery;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Playtest.Clicks;

/// <summary>Clicks on every button of the gallery: when it was just missed, and on and on in the same place.</summary>
public sealed class ClicksVerb : IVerb
{
    private const int MaxClicks = 4;

    /// <summary>
    /// Seconds between two quick clicks. A button has up to three places, so one spot takes up to 2
    /// x 3 = 6 games of quick clicks.
    /// </summary>
    private static readonly IReadOnlyList<double> gaps = [0.35, 0.7];

    /// <summary>Sooner, what has been clicked is still going; later, what it brings is there.</summary>
    private static readonly IReadOnlyList<double> eagerDelays = [0.3, 0.5];

    private enum Flaw
    {
        Missed,
        Arrived,
        Eager,
        Stray,
        Failed,
    }

    public string Name => "clicks";

    public string Usage => "[--only NAME] [--stops N] [--seed S]";

    public string Summary => "Whether each button of the gallery hears who means it, and costs nothing to whose hand has not stopped yet.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int seed = arguments.Number<int>("--seed", Random.Shared.Next(1_000_000));

        // All kitchens have the same buttons.
        List<IGalleryStop> all = [.. Discovery.All<IGalleryStop>().Select(stop => stop.Split().First())];
        IGalleryStop[] stops = [.. arguments.Only(all, stop => stop.Name)];
        new Random(seed).Shuffle(stops);
        // Cut after the shuffle, so that a limited run is a sample which the seed decides.
        stops = [.. stops.Take(arguments.Number<int>("--stops", stops.Length))];

        using var warm = new WarmContents();
        // Of spots with the same key only one is tried, so a button that many stops show alike
        // costs one trial.
        List<Spot> spots =
        [
            .. SideBySide.Run(stops, stop => warm.Lend(content => SpotsOf(stop, content)))
                .SelectMany(found => found).DistinctBy(found => found.Key).Select(found => found.Spot),
        ];
        var findings = new Findings(TextWriter.Synchronized(output));
        List<NewButton> newButtons =
        [
            .. SideBySide.Run(spots, spot => warm.Lend(content => Try(spot, content, findings)))
                .SelectMany(found => found).DistinctBy(newButton => newButton.Name),
        ];
        SideBySide.Run(newButtons, newButton => warm.Lend(content => Try(newButton, content, findings)));
        // Without the check for spots, a run that tried nothing would pass.
        return new Verdict(
            spots.Count > 0 && findings.Count() == 0,
            $"{stops.Length} stops, {spots.Count} buttons and back keys tried, {findings.Count(Flaw.Missed)} deaf after a miss, "
            + $"{findings.Count(Flaw.Arrived)} deaf on arrival, {findings.Count(Flaw.Eager)} of {newButtons.Count} deaf to who came early, "
            + $"{findings.Count(Flaw.Stray)} strayed, {findings.Count(Flaw.Failed)} failed; seed {seed}");
    }

    private static List<(string Key, Spot Spot)> SpotsOf(IGalleryStop stop, WarmContent warm)
    {
        List<(string, Spot)> found = [];
        int picture = 0;
        using var game = new GameDriver(stop.Configure(new DriverOptions()) with { Warm = warm });
        stop.Visit(game, new Album(game, null, stop.Name, new Lookout())
        {
            PictureTaken = () =>
            {
                // Pictures count from 0 in the order in which they are taken. ClickTrial counts
                // them again on its own visit to find this one, so both counts have to agree.
                found.AddRange(Spot.FindAll(stop, picture));
                picture++;
            },
        });
        return found;
    }

    /// <summary>What one click leads to is meant; only what more of them cost is not.</summary>
    private static IReadOnlyList<NewButton> Try(Spot spot, WarmContent warm, Findings findings)
    {
        ClickTrial once = ClickTrial.ClickOnce(spot, warm);
        if (once.DeafAfterMiss > 0)
            findings.Add(Flaw.Missed, spot.Name, $"{spot} was missed, and then deaf for {once.DeafAfterMiss:0.0} s.");
        foreach ((string button, double seconds) in once.DeafOnArrival)
            findings.Add(Flaw.Arrived, button, $"{button} came after a click on {spot}, and was deaf for {seconds:0.0} s.");

        List<ClickTrial> all = [once];
        // Quick clicks are tried only where something else came to the button's place. A back key
        // has no places, so it is never followed and gets none.
        if (once.IsFollowed)
            all.AddRange(gaps.SelectMany(gap => spot.Places.Select(place => ClickTrial.ClickQuickly(spot, place, MaxClicks, gap, warm))));
        // The single click is in the list for its fault; it cannot stray, as its own outcomes are
        // taken off before the check.
        foreach (ClickTrial trial in all)
        {
            if (trial.Fault is { } fault)
                findings.Add(Flaw.Failed, fault, $"{trial}: {fault}");
            else if (trial.HasStrayed(once))
                findings.Add(Flaw.Stray, $"{trial}", $"{trial}");
        }
        return once.NewButtons;
    }

    private static void Try(NewButton newButton, WarmContent warm, Findings findings)
    {
        foreach (double delay in eagerDelays)
        {
            ClickTrial trial = ClickTrial.ClickEarly(newButton, delay, warm);
            if (trial.Fault is { } fault)
                findings.Add(Flaw.Failed, fault, $"{trial}: {fault}");
            else if (trial.DeafToEager > 0)
                findings.Add(Flaw.Eager, newButton.Name, $"{trial} {newButton.Name} was deaf for {trial.DeafToEager:0.0} s.");
        }
    }

    /// <summary>Tells each as soon as it is found, and of those about the same thing only the first.</summary>
    private sealed class Findings(TextWriter output)
    {
        private readonly ConcurrentDictionary<(Flaw Flaw, string About), string> reported = [];

        public int Count(Flaw? flaw = null) => reported.Keys.Count(finding => flaw is null || finding.Flaw == flaw);

        /// <summary>
        /// The flaw and what it is about form the key, so a fault that ten trials meet with the
        /// same message is written and counted once. TryAdd lets only one of several threads win.
        /// </summary>
        public void Add(Flaw flaw, string about, string text)
        {
            if (reported.TryAdd((flaw, about), text))
                output.WriteLine(text);
        }
    }
}
