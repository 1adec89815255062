using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Gallery;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Playtest.Accepted;

/// <summary>Visits the gallery's stops with different luck, without drawing, and keeps what they always show and play.</summary>
public sealed class AcceptVerb : IVerb
{
    /// <summary>Far apart, since each start of a game takes the next number. The gallery itself plays with the first.</summary>
    private static readonly int[] seeds = [new DriverOptions().Seed, 1001, 2001];

    public string Name => "accept";

    public string Usage => "[--only NAME]";

    public string Summary => "Writes what the game shows and plays into tests/Accepted, against which the gallery then holds it.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        var state = new AcceptedState();
        IReadOnlyList<IGalleryStop> all = [.. Discovery.All<IGalleryStop>().SelectMany(stop => stop.Split())];
        IReadOnlyList<IGalleryStop> stops =
            arguments.Text("--only") == ContentPrints.Name ? [] : arguments.Only(all, stop => stop.Name);
        var lookout = new Lookout();
        var visits = SideBySide.Run(
            from seed in seeds from stop in stops select (seed, stop),
            each => Visit.To(each.stop, new DriverOptions { Seed = each.seed }, folder: null, lookout));
        List<string> flaws = [.. visits.SelectMany(visit => visit.Flaws)];
        flaws.ForEach(output.WriteLine);

        List<Description> common = Plays.Common(visits.SelectMany(visit => visit.Descriptions));
        if (flaws.Count == 0)
            state.Accept(common, [.. all.Except(stops).Select(stop => stop.Name)]);
        return new Verdict(flaws.Count == 0, $"all content, {stops.Count} stops, {common.Count} pictures described, {flaws.Count} flaws");
    }
}
