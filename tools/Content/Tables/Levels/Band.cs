namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// A kind of row, and how often its rows are to be won, taken together: by the slow cook in the opening, else by the average one.
/// </summary>
public sealed record Band(string Name, double MinWins, double MaxWins)
{
    public const int FirstRestaurant = 1;
    public const int OpeningLevels = 5;
    private const int LastSubLevel = ConfigureTable.LevelTable.SubLevelCount;

    public static Band Opening { get; } = new("opening keys", 0.9, 1);
    public static Band BeforeKey { get; } = new("before a key", 0.85, 1);
    public static Band Key { get; } = new("keys", 0.85, 0.97);
    public static Band HardKey { get; } = new("hard keys", 0.65, 0.85);
    public static Band VeryHardKey { get; } = new("very hard keys", 0.45, 0.7);
    public static Band SecondStar { get; } = new("second stars", 0.45, 0.97);
    public static Band ThirdStar { get; } = new("third stars", 0.45, 0.75);
    public static IReadOnlyList<Band> All { get; } = [Opening, BeforeKey, Key, HardKey, VeryHardKey, SecondStar, ThirdStar];

    /// <summary>A key beyond the opening, or a level of an event map.</summary>
    public bool IsForKey => this == Key || this == HardKey || this == VeryHardKey;

    /// <summary>A player who is after the keys has to win it, and its opening is over.</summary>
    public bool IsOnWayToKey => IsForKey || this == BeforeKey;

    /// <summary>Its rows only have to lie between their neighbours, so they need not be tuned as finely.</summary>
    public bool IsBetween => this == BeforeKey || this == SecondStar;

    /// <param name="mainIndex">Counts the restaurant's main levels from 0.</param>
    public static bool IsInOpening(int restaurant, int mainIndex) => restaurant == FirstRestaurant || mainIndex < OpeningLevels;

    /// <param name="grade">1 for a level marked hard, 2 for very hard.</param>
    public static Band Of(int subLevel, int keySubLevel, int grade, bool isInOpening) => (subLevel - keySubLevel, grade) switch
    {
        ( <= 0, _) when isInOpening => Opening,
        ( < 0, _) => BeforeKey,
        (0, 0) => Key,
        (0, 1) => HardKey,
        (0, _) => VeryHardKey,
        _ => subLevel == LastSubLevel ? ThirdStar : SecondStar,
    };

    public bool Holds(double wins) => wins >= MinWins && wins <= MaxWins;

    public override string ToString() => $"{MinWins * 100:0} to {MaxWins:P0}";
}
