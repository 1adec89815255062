namespace Harborbite.Playtest.Driving;

/// <summary>
/// Where the player is when a driven game begins, and for how many seconds it has run by then. For the tools that is Greenwich and none,
/// which hides whatever is only right there. So each test has others, unless it says what it needs.
/// </summary>
public sealed record Circumstances(TimeZoneInfo Zone, double SecondsOn = 0)
{
    /// <summary>With a number in this variable, every test has others than usual.</summary>
    private const string Variable = "PLAY_ELSEWHERE";
    private const int MaxSecondsAhead = 4 * 60 * 60;

    private static readonly IReadOnlyList<string> zones =
        ["America/Los_Angeles", "Pacific/Auckland", "Asia/Kathmandu", "Europe/London", "America/New_York", "Asia/Tokyo"];

    private static readonly AsyncLocal<Circumstances?> ofTest = new();

    public static Circumstances Usual { get; } = new(TimeZoneInfo.Utc);

    /// <summary>Those of the test that is running, or the usual ones.</summary>
    public static Circumstances Present => ofTest.Value ?? Usual;

    /// <summary>All games that the test begins from now on have those that go with its name.</summary>
    public static void BeginTest(string name) => ofTest.Value = Of($"{name}{Environment.GetEnvironmentVariable(Variable)}");

    public override string ToString() => $"{Zone.Id}, {SecondsOn:0} s after the start";

    private static Circumstances Of(string name)
    {
        var chance = new Random(name.Aggregate(0, (sum, letter) => unchecked(sum * 31 + letter)));
        return new Circumstances(TimeZones.Named(zones[chance.Next(zones.Count)]), chance.Next(MaxSecondsAhead));
    }
}
