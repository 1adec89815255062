using Harborbite.Engine.Storage;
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
        "--city N [--lives L] [--begin M] [--keys K] [--seed S] [--cook good|average|slow] [--collect] [--keep DIR] [--from DIR/keys-K] "
        + "[--data DIR]";

    public string Summary =>
        "A new player's way through a city, by taps alone; fails on a dead end, a logged error or a level that is a wall.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int city = arguments.Number<int>("--city");
        CookSkill skill = arguments.OneOf("--cook", CookSkill.All, cook => cook.Name, CookSkill.Average);
        if (!Places.ReadList(Places.Cities).Contains(city))
            throw new UsageException($"City {city} needs a map and levels.");
        int begin = arguments.Number<int>("--begin", 1);
        if (begin < 1 || begin > city)
            throw new UsageException($"The journey cannot begin in city {begin}.");

        int seed = arguments.Number<int>("--seed", 1);
        int lives = Math.Max(1, arguments.Number<int>("--lives", 1));
        if (lives > 1 && (arguments.Has("--keep") || arguments.Has("--data")))
            throw new UsageException("Only one life can be kept, or have a folder.");
        using var warm = new WarmContents();
        IReadOnlyList<Life> lived = SideBySide.Run(Enumerable.Range(seed, lives), lifeSeed => warm.Lend(content =>
        {
            TextWriter log = lives == 1 ? output : new StringWriter();
            return PlayLife(arguments, city, begin, skill, OptionsFor(arguments, lifeSeed) with { Warm = content }, log);
        }));
        if (lives > 1)
        {
            foreach (Life life in lived)
                output.WriteLine($"{life.Log}{life.Figures}");
        }
        bool areJudged = lived.All(life => life.IsWhole) && (skill == CookSkill.Average || arguments.Has("--collect"));
        var report = new JourneyReport([.. lived.Select(life => life.Diary)]);
        List<string> misses = areJudged ? [.. report.Misses()] : [];
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(
            misses is [] && !lived.Any(life => life.IsStuck),
            $"{misses.Count} missed; {(lived is [var only] ? only.Figures : report.Figures)}");
    }

    /// <summary>One player's way, from his first level or from a kept save.</summary>
    private static Life PlayLife(Arguments arguments, int city, int begin, CookSkill skill, DriverOptions options, TextWriter log)
    {
        using var game = new GameDriver(options);
        if (arguments.Text("--from") is { } kept)
            game.Restart(resumedAfter, () => CopyFolder(game.DataFolder, with: kept));
        else if (begin > 1)
            BeginAfter(game, begin - 1);

        var diary = new Diary(log) { CountsStars = arguments.Has("--collect") };
        int keysToWin = arguments.Number<int>("--keys", int.MaxValue);
        var traveller = new Traveller(game, skill, diary, city) { HasEnough = () => diary.Keys >= keysToWin };
        bool isStuck = false;
        try
        {
            // Closing the game at every gate also shows that each stage of the save can be taken up again.
            while (traveller.PlayToNextGate() is { } keys)
                game.Restart(whileClosed: () => KeepSave(game, arguments.Text("--keep"), keys));
        }
        catch (Exception exception)
        {
            log.WriteLine(PlayFailure.Describe(exception));
            isStuck = true;
        }

        // The player hears of these in a dialog, which the traveller clicks away like any other.
        foreach (string refusal in game.Warnings.Where(warning => warning.Contains("could not be written")))
        {
            log.WriteLine(refusal);
            isStuck = true;
        }
        string figures = $"{(isStuck ? "stopped" : $"{diary.Keys} keys won")}; {diary.Figures(game)}";
        bool isWhole = !isStuck && !traveller.HasEnough() && diary.Stages is [{ Level.lvl: 1 }, ..];
        return new Life(diary, log, figures, isWhole, isStuck);
    }

    private static DriverOptions OptionsFor(Arguments arguments, int seed)
    {
        var usual = new DriverOptions { Seed = seed, Tutorial = true };
        if (arguments.Text("--data") is not { } folder)
            return usual;

        // In a folder that others know, another program may hold the files for a while.
        Directory.CreateDirectory(folder);
        return usual with { DataFolder = folder, Prepare = () => Session.Get<Disk>().Sleep = Thread.Sleep };
    }

    private static void BeginAfter(GameDriver game, int cities)
    {
        game.FinishCities(cities);
        game.Restart();
    }

    private static void KeepSave(GameDriver game, string? folder, int keys)
    {
        if (folder is not null)
            CopyFolder(Path.Combine(folder, $"keys-{keys}"), with: game.DataFolder);
    }

    private static void CopyFolder(string folder, string with)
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

    /// <param name="Log">Its diary, and why it ended if it got stuck.</param>
    private sealed record Life(Diary Diary, TextWriter Log, string Figures, bool IsWhole, bool IsStuck);
}
