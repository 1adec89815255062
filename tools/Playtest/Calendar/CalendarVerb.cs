using System.Globalization;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Calendar;

/// <summary>Weeks of the live game, day by day, for each kind of player.</summary>
public sealed class CalendarVerb : IVerb
{
    public string Name => "calendar";

    public string Usage => "--weeks N [--start DATE] [--seed S] [--only PLAYER]";

    public string Summary =>
        "N weeks of tasks, gifts and events, played by four kinds of player; fails if one is missing, or paid wrongly or too well.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int weeks = arguments.Number<int>("--weeks");
        var options = new DriverOptions { Seed = arguments.Number<int>("--seed", 1) };
        if (arguments.Text("--start") is { } date)
            options = options with { StartUtc = Parse(date) };

        IReadOnlyList<Habits> players = arguments.Only(Habits.All, habits => habits.Name);
        IReadOnlyList<LivePlayer> played = SideBySide.Run(players, habits => Play(habits, options, weeks));
        foreach (string line in played.SelectMany(player => player.Story))
            output.WriteLine(line);
        List<string> faults = [.. played.SelectMany(player => player.Faults)];
        faults.ForEach(fault => output.WriteLine($"FAULT {fault}"));
        return new Verdict(faults.Count == 0, $"{weeks} weeks of {played.Count} players, {faults.Count} faults");
    }

    private static LivePlayer Play(Habits habits, DriverOptions options, int weeks)
    {
        using var game = new GameDriver(options);
        var player = new LivePlayer(habits, game);
        try
        {
            player.Play(weeks);
        }
        catch (Exception exception)
        {
            player.Fault(PlayFailure.Tell(exception));
        }
        return player;
    }

    private static DateTime Parse(string date) =>
        DateOnly.TryParseExact(date, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateOnly day)
            ? day.ToDateTime(TimeOnly.MinValue, DateTimeKind.Utc)
            : throw new UsageException($"--start needs a date such as 2027-10-20, not \"{date}\".");
}
