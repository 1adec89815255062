/*
 * Exports the game's clips as WAV files and, on request, records played levels as well. Run always
 * saves the clips that --only leaves, then adds a cook's level for --restaurant and a new player's
 * journey for --levels, each in a game of its own. Both recordings attach a Recorder to a running
 * GameDriver, play, wait out the ending and save. All files get their paths from FileFor.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Journey;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Recording;

/// <summary>Writes what the game sounds like into files that any player opens.</summary>
public sealed class RecordVerb : IVerb
{
    /// <summary>Of a restaurant's way, so that its kitchen is nearly complete.</summary>
    private const double LevelProgress = 0.8;

    /// <summary>How long the recording goes on once the level is decided, for the fanfare.</summary>
    private const double EndSeconds = 5;

    /// <summary>
    /// Caps the list of starts only; the list of repeated takes is printed whole.
    /// </summary>
    private const int MaxListed = 12;

    public string Name => "record";

    public string Usage => "FOLDER [--restaurant N] [--levels N] [--only NAME]";

    public string Summary =>
        "Writes all music and sounds as WAV files, or those that --only names; with a restaurant also a level that a cook plays there, "
        + "and with --levels a new player's first ones, with all that lies between them.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        string folder = arguments.Word(0, "The folder for the recordings");
        int clips = Places.Read(() => SaveClips(arguments, folder));
        string figures = $"{clips} pieces and sounds in {folder}";
        if (arguments.Has("--restaurant"))
            figures += ", " + Play(arguments.Number<int>("--restaurant"), folder, output);
        if (arguments.Has("--levels"))
            figures += ", " + PlayFirst(arguments.Number<int>("--levels"), folder, output);
        // There is no failing verdict here: whatever goes wrong has to surface as an exception.
        return new Verdict(true, figures);
    }

    private static int SaveClips(Arguments arguments, string folder)
    {
        // A copy, so that the customers' sounds are not added to the shared ClipTable.
        Dictionary<int, string> paths = new(ClipTable.Paths);
        CDManager.Table<CustomerSoundInfoTable>().AddCustomerSound(paths);
        IReadOnlyList<string> chosen = arguments.Only([.. paths.Values], path => Path.GetFileName(path));
        // ToList makes the folders and loads the clips one after another, before the parallel
        // part, which only reads, encodes and writes. The old extension stays in the name:
        // Music/a.ogg becomes Music/a.ogg.wav.
        var clips = chosen.Select(path =>
            (File: FileFor(folder, Path.GetRelativePath("Assets/Audio", path)), Clip: Assets.Load<SoundClip>(path)!)).ToList();
        clips.AsParallel().ForAll(one =>
            File.WriteAllBytes(one.File, SoundClip.Encode(one.Clip.Rate, one.Clip.Channels, one.Clip.ReadAll())));
        return clips.Count;
    }

    private static string Play(int restaurant, string folder, TextWriter output)
    {
        LevelStart level = Places.Read(() => Places.LevelOf(restaurant, LevelProgress)) with { Upgrades = Upgrades.Recommended };
        using var game = GameDriver.InLevel(level);
        // Declared after the game and therefore disposed before it.
        using var recorder = new Recorder(game);
        new Cook(game, CookSkill.Good).Play();
        game.Seconds(EndSeconds);

        string file = FileFor(folder, $"Levels/Restaurant{restaurant}");
        recorder.Save(file);
        List<HeardSound> heard = [.. recorder.Heard];
        // Starts are scaled to a minute: 30 starts in 120 recorded seconds print as 15.
        output.WriteLine("Starts a minute: " + string.Join(
            ", ", heard.Take(MaxListed).Select(sound => $"{sound.Name} {sound.Starts * 60 / recorder.Seconds:0}")));
        output.WriteLine($"The same take again within {Recorder.MemorySeconds} s: " + string.Join(
            ", ", heard.Where(sound => sound.Again > 0).Select(sound => $"{sound.Name} {sound.Again} of {sound.Starts}")));
        return $"{recorder.Seconds:0} s of level {level.Level}-{level.SubLevel} in {file}";
    }

    private static string PlayFirst(int levels, string folder, TextWriter output)
    {
        using var game = new GameDriver(new DriverOptions { Tutorial = true });
        game.WaitForTitle();
        // Recording begins once the title is there, so the wait for it is not in the file. The
        // scene handler is attached before the tap on Play, so that the change this causes is
        // printed with its time.
        using var recorder = new Recorder(game);
        recorder.SceneChanged += scene => output.WriteLine($"{recorder.Seconds:0.00} {scene}");
        var diary = new Diary(TextWriter.Null);
        game.TapWhenReady(GameDriver.PlayButton);
        // Enough finished stages do not end the journey by themselves; the map must be free as
        // well, so what follows the last level is recorded too.
        new Traveller(game, CookSkill.Good, diary).PlayUntil(() => diary.Stages.Count >= levels && MapWays.IsMapFree);
        game.Seconds(EndSeconds);

        string file = FileFor(folder, $"Levels/First{levels}");
        recorder.Save(file);
        return $"{recorder.Seconds:0} s of {levels} levels in {file}";
    }

    /// <summary>Where a recording goes, in a folder that is there.</summary>
    private static string FileFor(string folder, string name)
    {
        string file = Path.Combine(folder, name + ".wav");
        // Creates missing parent folders and does nothing where they exist, so names may contain
        // subfolders.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }
}
