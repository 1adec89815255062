/*
 * Tries each chosen event against each wrong clock and lists what the player has afterwards that
 * differs. Run pairs the events with the clocks, lets SideBySide run one ClockTrial for each pair,
 * and prints a line for it. The verdict passes only if no trial reports a difference.
 */
using Harborbite.Playtest.Commands;
using Harborbite.Services.Engagement;

namespace Harborbite.Playtest.Calendar.Clocks;

/// <summary>Every event over a clock that is wrong for a start.</summary>
public sealed class ClockVerb : IVerb
{
    /// <summary>
    /// The offsets of one clock add up, as ClockTrial restarts from where the last start left the
    /// time. The last clock is thus 40 days behind, then 3692 behind, then 308 ahead, before the
    /// trial takes the sum back.
    /// </summary>
    private static readonly IReadOnlyList<(string Name, TimeSpan[] Wrong)> clocks =
    [
        ("a day behind", [TimeSpan.FromDays(-1)]),
        ("a fortnight behind", [TimeSpan.FromDays(-14)]),
        ("ten years behind", [TimeSpan.FromDays(-3652)]),
        ("a day ahead", [TimeSpan.FromDays(1)]),
        ("a fortnight ahead", [TimeSpan.FromDays(14)]),
        ("ten years ahead", [TimeSpan.FromDays(3652)]),
        ("behind, further behind and ahead", [TimeSpan.FromDays(-40), TimeSpan.FromDays(-3652), TimeSpan.FromDays(4000)]),
    ];

    public string Name => "clock";

    public string Usage => "[--only EVENT]";

    public string Summary => "Starts the game under a wrong clock while each event runs; fails if the player then has less of it, or more.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        List<(string Kind, string Clock, ClockTrial Trial)> trials =
        [
            .. from kind in arguments.Only(Campaign.Kinds, kind => kind)
               from clock in clocks
               select (kind, clock.Name, new ClockTrial(kind, clock.Wrong)),
        ];
        IReadOnlyList<IReadOnlyList<string>> losses = SideBySide.Run(trials, trial => trial.Trial.Run());
        // Trials and results are matched by position, so the results have to come in the order of
        // the trials.
        foreach (((string kind, string clock, _), IReadOnlyList<string> lost) in trials.Zip(losses))
            output.WriteLine($"{kind}, {clock}: {(lost.Count == 0 ? "as before" : string.Join("\n  ", lost))}");
        // Counts trials, not differences: one that lists three of them adds one.
        int faults = losses.Count(lost => lost.Count > 0);
        return new Verdict(faults == 0, $"{trials.Count} starts under a wrong clock, {faults} that changed something");
    }
}
