/*
 * Plays simulated players through a number of weeks and reports whatever went wrong on the way.
 * Run makes a list of lives out of the arguments, one for each combination of habits, key count
 * and start, and has SideBySide play them. Play gives each life its own game and turns an
 * exception into a fault of that player. The stories are written first, then the faults, and a
 * single fault fails the verdict.
 */
using System.Globalization;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Calendar;

/// <summary>Weeks of the live game, day by day, for each kind of player.</summary>
public sealed class CalendarVerb : IVerb
{
    public string Name => "calendar";

    public string Usage => "--weeks N [--start DATE,DATE...] [--keys N,N...] [--seed S] [--only PLAYER]";

    public string Summary =>
        "N weeks of tasks, gifts and events, for players with much time and little; fails if one is missing, or paid wrongly or too well.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int weeks = arguments.Number<int>("--weeks");
        var options = new DriverOptions { Seed = arguments.Number<int>("--seed", 1) };
        List<DateTime> starts = arguments.Text("--start")?.Split(',').Select(ParseDate).ToList() ?? [options.StartUtc];
        List<int>? keys = arguments.Text("--keys")?.Split(',').Select(ParseKeys).ToList();

        List<(Habits Habits, DateTime Start)> lives = [];
        foreach (Habits habits in arguments.Only(Habits.All, habits => habits.Name))
        {
            // Key counts multiply only the habits that have keys. With two counts and two starts,
            // such habits give four lives, and habits with zero keys give two.
            IEnumerable<Habits> variants = keys is null || habits.Keys == 0 ? [habits] : keys.Select(habits.WithKeys);
            lives.AddRange(from variant in variants from start in starts select (variant, start));
        }
        // With several starts the same habits are played more than once, and only the date in the
        // name tells their lives apart.
        if (starts.Count > 1)
            lives = lives.ConvertAll(life => (life.Habits with { Name = $"{life.Habits.Name} since {life.Start:yyyy-MM-dd}" }, life.Start));

        using var warm = new WarmContents();
        IReadOnlyList<LivePlayer> played = SideBySide.Run(
            lives, life => warm.Lend(content => Play(life.Habits, options with { StartUtc = life.Start, Warm = content }, weeks)));
        foreach (string line in played.SelectMany(player => player.Story))
            output.WriteLine(line);
        // The same message from several players counts once, so the verdict gives the number of
        // different faults.
        List<string> faults = [.. played.SelectMany(player => player.Faults).Distinct()];
        faults.ForEach(fault => output.WriteLine($"FAULT {fault}"));
        return new Verdict(faults.Count == 0, $"{weeks} weeks of {played.Count} players, {faults.Count} faults");
    }

    private static LivePlayer Play(Habits habits, DriverOptions options, int weeks)
    {
        DriverOptions begun = habits.Place?.Begin(options) ?? options;
        using var game = new GameDriver(begun with { Tutorial = habits.HasLessons });
        var player = new LivePlayer(habits, game);
        // A life that breaks off keeps its story up to that point, and the failure is listed with
        // the other faults. Only the playing is covered: an exception while the game is being set
        // up goes on to the caller.
        try
        {
            player.Play(weeks);
        }
        catch (Exception exception)
        {
            player.Fault(PlayFailure.Describe(exception));
        }
        // The game is disposed on return, so the caller should read only what the player has
        // recorded.
        return player;
    }

    /// <summary>
    /// A start is midnight UTC of the day given. Other ways to write a date are turned down instead
    /// of being read by the machine's culture.
    /// </summary>
    private static DateTime ParseDate(string date) =>
        DateOnly.TryParseExact(date, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateOnly day)
            ? day.ToDateTime(TimeOnly.MinValue, DateTimeKind.Utc)
            : throw new UsageException($"--start needs dates such as 2027-10-20, not \"{date}\".");

    private static int ParseKeys(string count) =>
        int.TryParse(count, out int keys) && keys > 0
            ? keys
            : throw new UsageException($"--keys needs numbers such as 110, not \"{count}\".");
}
