using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>How often one kind of event runs, and for whom. Days are UTC.</summary>
public sealed class LiveRunInfo
{
    /// <summary>The name by which server and campaigns know the event.</summary>
    public string kind { get; init; } = "";

    /// <summary>An <see cref="ELiveRhythm"/>.</summary>
    public int rhythm { get; init; }

    /// <summary>The first day: a weekday, 1 for Monday to 7, or a day of the month.</summary>
    public int firstDay { get; init; }

    /// <summary>The last day, which still belongs to the run. 31 is the end of any month.</summary>
    public int lastDay { get; init; }

    /// <summary>The days before its start on which it is already announced.</summary>
    public int daysAhead { get; init; }

    /// <summary>The keys, in all cities, from which on a player hears of it.</summary>
    public int keys { get; init; }

    /// <summary>A kind that needs the player's attention for itself: a run that would touch one of its runs is skipped.</summary>
    public string avoids { get; init; } = "";

    /// <summary>What a ranked event pays, from the first place on.</summary>
    [RefersTo(Referent.Package)]
    public List<int> rewards { get; init; } = [];

    /// <summary>How many cooks compete in a group of a ranked event, the player among them.</summary>
    public int groupSize { get; init; }

    /// <summary>What the laziest rival scores in a whole run.</summary>
    public int leastScore { get; init; }

    /// <summary>What the keenest rival scores.</summary>
    public int mostScore { get; init; }

    /// <summary>The points by which the rivals' scores rise.</summary>
    public int scoreStep { get; init; }

    /// <summary>The wins at the first try that open the golden hat's boxes.</summary>
    public List<int> stageWins { get; init; } = [];

    /// <summary>What is in the boxes.</summary>
    [RefersTo(Referent.Package)]
    public List<int> stageRewards { get; init; } = [];
}

/// <summary>The periods of which an event takes a part.</summary>
public enum ELiveRhythm
{
    ELR_Weeks = 1,
    ELR_Months = 2,
    ELR_OddMonths = 3,
    ELR_EvenMonths = 4,
}
