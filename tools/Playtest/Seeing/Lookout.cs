using System.Collections.Concurrent;

namespace Harborbite.Playtest.Seeing;

/// <summary>Something that the player has to see.</summary>
/// <param name="Name">Says what and where it is. Subjects of one name count as one.</param>
/// <param name="Share">How much of it has to show.</param>
public sealed record Subject(string Name, IReadOnlyList<Node> Nodes, float Share = Sighting.Half)
{
    public Subject(string name, Node node, float share = Sighting.Half)
        : this(name, [node], share)
    {
    }
}

/// <summary>
/// Keeps track of subjects over many frames, also those of several games at once. Things fold away, pop up and fly past each other,
/// so each has to be seen only once.
/// </summary>
public sealed class Lookout
{
    private readonly ConcurrentDictionary<string, Glance> best = [];
    private readonly ConcurrentDictionary<string, string> deadButtons = [];

    public IEnumerable<string> Seen => best.Where(subject => subject.Value.IsEnough).Select(subject => subject.Key);

    /// <summary>A sentence for each subject that was there to be seen, and never was.</summary>
    public IEnumerable<string> NeverSeen => best.Where(subject => !subject.Value.IsEnough)
        .Select(subject => $"{subject.Value.Moment}: {subject.Key} is never seen: {subject.Value.Sighting}.").Order();

    /// <summary>A sentence for each button that a player could click in vain.</summary>
    public IEnumerable<string> Unanswered =>
        deadButtons.Select(button => $"{button.Value}: nobody listens to the button {button.Key}.").Order();

    /// <param name="moment">Leads to the frame, as the name of its picture does.</param>
    public void Look(IEnumerable<Subject> subjects, string moment)
    {
        foreach (Subject subject in subjects.Where(subject => best.GetValueOrDefault(subject.Name)?.IsEnough != true))
        {
            Sighting sighting = Sight.Measure(subject.Nodes);
            var glance = new Glance(sighting, sighting.Share >= subject.Share, moment);
            best.AddOrUpdate(subject.Name, glance, (_, before) => before.Sighting.Share >= sighting.Share ? before : glance);
        }
    }

    /// <summary>Of the moments that show a dead button, the one with the first name is kept, so that two runs agree.</summary>
    public void NoteDeadButtons(IEnumerable<string> buttons, string moment)
    {
        foreach (string button in buttons)
            deadButtons.AddOrUpdate(button, moment, (_, before) => string.CompareOrdinal(before, moment) < 0 ? before : moment);
    }

    private sealed record Glance(Sighting Sighting, bool IsEnough, string Moment);
}
