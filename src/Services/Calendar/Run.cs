using Harborbite.ConfigureTable;

namespace Harborbite.Services.Calendar;

/// <summary>One run of an event. Times are UTC.</summary>
/// <param name="Id">The number of its week or month, which tells its dates for ever.</param>
/// <param name="End">The moment at which it is over.</param>
public sealed record Run(LiveRunInfo Event, int Id, DateTime Start, DateTime End)
{
    public const int SecondsToResults = 512;

    public string Kind => Event.kind;

    /// <summary>Names the run among all others, for what is remembered or paid once.</summary>
    public string Mark => $"{Kind}-{Id}";

    public DateTime Results => End.AddSeconds(SecondsToResults);

    public bool IsAnnouncedAt(DateTime time) => Start.AddDays(-Event.daysAhead) <= time && time < End;

    public bool Touches(Run other) => Start < other.End && other.Start < End;
}
