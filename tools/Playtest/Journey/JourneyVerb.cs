using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Journey;

/// <summary>Lets the average cook play a city from an empty save, to see that the way is open and that gold is worth something.</summary>
public sealed class JourneyVerb : IVerb
{
    /// <summary>A kept save is taken up this much later, so that none of its dates lies in the future.</summary>
    private static readonly TimeSpan resumedAfter = TimeSpan.FromDays(30);

    public string Name => "journey";

    public string Usage => "--city N [--seed S] [--cook good|average|slow] [--keep DIR] [--from DIR/keys-K]";

    public string Summary =>
        "A new player's way through a city, by taps alone; fails on a dead end, a logged error or a level that is a wall.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int city = arguments.Number<int>("--city");
        CookSkill skill = CookSkill.All.FirstOrDefault(one => one.Name == (arguments.Text("--cook") ?? CookSkill.Average.Name))
            ?? throw new UsageException("There is no such cook.");
        using var game = new GameDriver(new DriverOptions { Seed = arguments.Number<int>("--seed", 1), Tutorial = true });
        if (city < 1 || city > Common.CityScenes.Count || !Scenes.Exists(Common.GetCitySceneName(city)))
            throw new UsageException($"There is no city {city}.");
        if (arguments.Text("--from") is { } kept)
            game.Restart(resumedAfter, () => Replace(game.DataFolder, with: kept));

        var diary = new Diary(output);
        var traveller = new Traveller(game, skill, diary, city);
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

        List<string> misses = [.. diary.Misses()];
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"city finished, {misses.Count} missed; {diary.Figures(game)}");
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
