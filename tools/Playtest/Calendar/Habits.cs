namespace Harborbite.Playtest.Calendar;

/// <summary>One kind of player in the weeks of the calendar.</summary>
/// <param name="Keys">With how many he begins, of the first cities.</param>
public sealed record Habits(string Name, int Keys, int WinsADay)
{
    public static IReadOnlyList<Habits> All { get; } =
    [
        new("new", Keys: 0, WinsADay: 3),
        new("busy", Keys: 120, WinsADay: 10) { IsIncomeChecked = true },
        new("casual", Keys: 120, WinsADay: 3),
        new("troubled", Keys: 120, WinsADay: 2) { IsTroubled = true },
        new("brief-look", Keys: 110, WinsADay: 0) { IsBrief = true },
        new("brief-midweek", Keys: 110, WinsADay: 2) { IsBrief = true, OnlyLooksOn = [DayOfWeek.Monday, DayOfWeek.Friday] },
        new("brief-win", Keys: 110, WinsADay: 1) { IsBrief = true, ClosesOnWin = true },
        new("brief-buyer", Keys: 110, WinsADay: 1) { IsBrief = true, HasGrowthPackage = true },
        new("brief-new", Keys: 0, WinsADay: 1) { IsBrief = true, ClosesOnWin = true },
        LookingIn("los-angeles", new Place("America/Los_Angeles", 9, 21, 12, 18)),
        LookingIn("auckland", new Place("Pacific/Auckland", 21, 9, 16, 7)),
        LookingIn("kathmandu-midnight", new Place("Asia/Kathmandu", 23.9, 24.2, 23.7, 24.5)),
        LookingIn("london-summer-nights", new Place("Europe/London", 24.5, 25.2, 23.5) { DaysLater = 24 }),
        LookingIn("new-york-open-window", new Place("America/New_York", 19, 8, 13) { LeavesWindowOpen = true }),
        LookingIn("sao-paulo-open-anywhere", new Place("America/Sao_Paulo", 21, 23) { LeavesWindowOpen = true, LeavesAnywhere = true }),
        LookingIn("berlin-closes-at-once", new Place("Europe/Berlin", 18, 20) { ClosesAtOnce = true }),
        LookingIn("tokyo-closes-all", new Place("Asia/Tokyo", 8, 22) { ClosesAll = true }),
        LookingIn("flies", new Place("Asia/Tokyo", 20, 10) { OtherZone = "America/Los_Angeles" }),
        LookingIn("flies-over-dates", new Place("America/Los_Angeles", 20, 19) { OtherZone = "Pacific/Auckland", CrossesDateLine = true }),
    ];

    /// <summary>The weekly income of this one is held against its limits.</summary>
    public bool IsIncomeChecked { get; init; }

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

    /// <summary>Looks in once a day by the clock of his place, and is owed each day's gifts.</summary>
    public Place? Place { get; init; }

    /// <summary>Begins like everybody, and is led by the lessons.</summary>
    public bool HasLessons => IsBrief && Keys == 0;

    private static Habits LookingIn(string name, Place place) =>
        new(name, Keys: 110, WinsADay: 0) { IsBrief = true, HasGrowthPackage = true, Place = place };

    /// <summary>The same player, further on or not so far.</summary>
    public Habits WithKeys(int keys) => this with { Name = $"{Name} from {keys} keys", Keys = keys };
}
