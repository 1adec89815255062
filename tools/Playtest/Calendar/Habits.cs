namespace Harborbite.Playtest.Calendar;

/// <summary>One kind of player in the weeks of the calendar.</summary>
/// <param name="Keys">With how many he begins, of the first cities.</param>
public sealed record Habits(string Name, int Keys, int WinsADay)
{
    public static IReadOnlyList<Habits> All { get; } =
    [
        new("new", Keys: 0, WinsADay: 3),
        new("busy", Keys: 120, WinsADay: 10) { IsMeasure = true },
        new("casual", Keys: 120, WinsADay: 3),
        new("troubled", Keys: 120, WinsADay: 2) { IsTroubled = true },
        new("brief-look", Keys: 110, WinsADay: 0) { IsBrief = true },
        new("brief-midweek", Keys: 110, WinsADay: 2) { IsBrief = true, OnlyLooksOn = [DayOfWeek.Monday, DayOfWeek.Friday] },
        new("brief-win", Keys: 110, WinsADay: 1) { IsBrief = true, ClosesOnWin = true },
        new("brief-buyer", Keys: 110, WinsADay: 1) { IsBrief = true, HasGrowthPackage = true },
        new("brief-new", Keys: 0, WinsADay: 1) { IsBrief = true, ClosesOnWin = true },
    ];

    /// <summary>The weekly income of this one is held against its limits.</summary>
    public bool IsMeasure { get; init; }

    /// <summary>
    /// Begins on a clock that is a year ahead, and has it wrong for a day in each direction; quits during each claim, is offline now and
    /// then, sets the clock back, and once stays away for three weeks.
    /// </summary>
    public bool IsTroubled { get; init; }

    /// <summary>Looks in for three minutes: he takes what opens by itself, plays on from key to key, and touches nothing else.</summary>
    public bool IsBrief { get; init; }

    /// <summary>The days on which a brief player does not play.</summary>
    public IReadOnlyList<DayOfWeek> OnlyLooksOn { get; init; } = [];

    /// <summary>A brief player closes the game as soon as the day's last win is counted up.</summary>
    public bool ClosesOnWin { get; init; }

    /// <summary>Has bought the growth package on the first day.</summary>
    public bool HasGrowthPackage { get; init; }

    /// <summary>Begins like everybody, and is led by the lessons.</summary>
    public bool HasLessons => IsBrief && Keys == 0;

    /// <summary>The same player, further on or not so far.</summary>
    public Habits With(int keys) => this with { Name = $"{Name} from {keys} keys", Keys = keys };
}
