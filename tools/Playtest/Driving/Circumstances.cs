namespace Harborbite.Playtest.Driving;

/// <summary>
/// Where the player is when a driven game begins, and for how many seconds it has run by then. Usually that is Greenwich and none, which
/// hides whatever is only right there. With the variable PLAY_ELSEWHERE, a number, every game that asks for neither begins otherwise.
/// </summary>
public sealed record Circumstances(TimeZoneInfo Zone, double SecondsOn = 0)
{
    private const string Variable = "PLAY_ELSEWHERE";
    private const int MostSecondsOn = 4 * 60 * 60;

    private static readonly IReadOnlyList<string> zones =
        ["America/Los_Angeles", "Pacific/Auckland", "Asia/Kathmandu", "Europe/London", "America/New_York", "Asia/Tokyo"];

    public static Circumstances Usual { get; } = new(TimeZoneInfo.Utc);

    public static Circumstances Chosen { get; } =
        int.TryParse(Environment.GetEnvironmentVariable(Variable), out int seed) ? Of(seed) : Usual;

    public static Circumstances Of(int seed)
    {
        var chance = new Random(seed);
        return new Circumstances(TimeZoneInfo.FindSystemTimeZoneById(zones[chance.Next(zones.Count)]), chance.Next(MostSecondsOn));
    }

    public override string ToString() => $"{Zone.Id}, {SecondsOn:0} s after the start";
}
