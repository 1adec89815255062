namespace Harborbite.Playtest.Calendar;

/// <summary>One kind of player in the weeks of the calendar.</summary>
/// <param name="Keys">With how many he begins, the first ninety of them in the first city.</param>
public sealed record Habits(string Name, int Keys, int WinsADay)
{
    public static IReadOnlyList<Habits> All { get; } =
    [
        new("new", Keys: 0, WinsADay: 3),
        new("busy", Keys: 120, WinsADay: 10) { IsMeasure = true },
        new("casual", Keys: 120, WinsADay: 3),
        new("troubled", Keys: 120, WinsADay: 2) { IsTroubled = true },
    ];

    /// <summary>The weekly income of this one is held against its limits.</summary>
    public bool IsMeasure { get; init; }

    /// <summary>
    /// Begins on a clock that is a year ahead, and has it wrong for a day in each direction; quits during each claim, is offline now and
    /// then, sets the clock back, and once stays away for three weeks.
    /// </summary>
    public bool IsTroubled { get; init; }
}
