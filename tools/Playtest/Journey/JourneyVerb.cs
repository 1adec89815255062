using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Journey;

/// <summary>Lets a cook play his way through the cities, to see that it is open, that levels are lost, and that gold is wanted.</summary>
public sealed class JourneyVerb : IVerb
{
    /// <summary>A kept save is taken up this much later, so that none of its dates lies in the future.</summary>
    private static readonly TimeSpan resumedAfter = TimeSpan.FromDays(30);

    public string Name => "journey";

    public string Usage =>
        "--city N [--begin M] [--keys K] [--seed S] [--cook good|average|slow] [--collect] [--keep DIR] [--from DIR/keys-K]";

    public string Summary =>
        "A new player's way through a city, by taps alone; fails on a dead end, a logged error or a level that is a wall.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int city = arguments.Number<int>("--city");
        CookSkill skill = arguments.OneOf("--cook", CookSkill.All, cook => cook.Name, CookSkill.Average);
        if (!Places.Ask(Places.Cities).Contains(city))
            throw new UsageException($"City {city} needs a map and levels.");
        int begin = arguments.Number<int>("--begin", 1);
        if (begin < 1 || begin > city)
            throw new UsageException($"The journey cannot begin in city {begin}.");
        using var game = new GameDriver(new DriverOptions { Seed = arguments.Number<int>("--seed", 1), Tutorial = true });
        if (arguments.Text("--from") is { } kept)
            game.Restart(resumedAfter, () => Replace(game.DataFolder, with: kept));
        else if (begin > 1)
            BeginAfter(game, begin - 1);

        var diary = new Diary(output) { CountsStars = arguments.Has("--collect") };
        int keysToWin = arguments.Number<int>("--keys", int.MaxValue);
        var traveller = new Traveller(game, skill, diary, city) { HasEnough = () => diary.Keys >= keysToWin };
        try
        {
            // Closing the game at every gate also shows that each stage of the save can be taken up again.
            while (traveller.PlayToNextGate() is { } keys)
                game.Restart(whileClosed: () => Keep(game, arguments.Text("--keep"), keys));
        }
        catch (Exception exception)
        {
            output.WriteLine(PlayFailure.Tell(exception));
            return new Verdict(false, $"stopped; {diary.Figures(game)}");
        }

        bool isWhole = !traveller.HasEnough() && diary.Stages is [{ Level.lvl: 1 }, ..];
        List<string> misses = isWhole && (skill == CookSkill.Average || diary.CountsStars) ? [.. diary.Misses()] : [];
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"{diary.Keys} keys won, {misses.Count} missed; {diary.Figures(game)}");
    }

    private static void BeginAfter(GameDriver game, int cities)
    {
        game.FinishCities(cities);
        game.Restart();
    }

    private static void Keep(GameDriver game, string? folder, int keys)
    {
        if (folder is not null)
            Replace(Path.Combine(folder, $"keys-{keys}"), with: game.DataFolder);
    }

    private static void Replace(string folder, string with)
    {
        if (!Directory.Exists(with))
            throw new UsageException($"There is no folder {with}.");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        foreach (string file in Directory.EnumerateFiles(with, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(with, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
