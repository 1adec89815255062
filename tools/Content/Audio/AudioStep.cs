using System.Collections.Concurrent;
using Harborbite.Content.Audio.Music;
using Harborbite.Content.Audio.Synthesis;
using Harborbite.Engine.Audio;

namespace Harborbite.Content.Audio;

/// <summary>Plays the scores and recipes of content/audio on the synthesiser.</summary>
public sealed class AudioStep : ContentStep
{
    private const string MusicFolder = "Assets/Audio/Musics/";
    private const string SoundFolder = "Assets/Audio/Sounds/";

    private const int MaxAtOnce = 6;

    private static readonly IReadOnlyList<string> code = ["tools/Content/Audio", "src/Engine/Audio"];

    public override void Run(ContentBuild build)
    {
        var recipes = new RecipeReader();
        List<StrictElement> instruments = [.. ReadRoots(build, "audio", "instruments.xml").SelectMany(root => root.Children)];
        foreach (StrictElement instrument in instruments)
            ReportMistake(build, () => recipes.AddInstrument(instrument));
        string orchestra = string.Concat(instruments.Select(instrument => instrument.Source));

        List<Job> jobs = [];
        // The longest piece first, so that the processors are done at about the same time.
        foreach (StrictElement root in ReadRoots(build, "audio/music", "*.xml").OrderByDescending(root => root.Source.Length))
            ReportMistake(build, () => jobs.Add(MakeMusicJob(recipes, root)));
        foreach (StrictElement element in ReadRoots(build, "audio/sounds", "*.xml").SelectMany(root => root.Children))
            ReportMistake(build, () => jobs.Add(MakeSoundJob(recipes, element)));

        // Left alone, the pool begins one piece after the other while the first are still played, and each takes 160 MB.
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = Math.Min(Environment.ProcessorCount, MaxAtOnce) };
        Parallel.ForEach(Partitioner.Create(jobs, loadBalance: true), atOnce, job =>
        {
            byte[] file = build.Cache.GetOrMake(orchestra + job.Element.Source, code, job.Make)!;
            build.Add<SoundClip>(job.Path, file, job.Element.Place);
        });
    }

    private static Job MakeMusicJob(RecipeReader recipes, StrictElement root)
    {
        Score score = new ScoreReader(recipes).Read(root);
        string name = Path.GetFileNameWithoutExtension(root.Place.File);
        return new Job(
            MusicFolder + name, root, () => MusicFile.Encode(Dsp.Rate, score.Render(), score.EntrySeconds, score.Tonality.Tonic));
    }

    private static Job MakeSoundJob(RecipeReader recipes, StrictElement element)
    {
        (string name, Recipe recipe) = recipes.ReadSound(element);
        return new Job(SoundFolder + name, element, () => SoundClip.Encode(Dsp.Rate, recipe.Traits, recipe.Render()));
    }

    private static IEnumerable<StrictElement> ReadRoots(ContentBuild build, string folder, string pattern)
    {
        foreach (string file in build.Files(folder, pattern))
        {
            if (build.ReadXml(file) is { } root)
                yield return new StrictElement(file, root);
        }
    }

    private static void ReportMistake(ContentBuild build, Action read)
    {
        try
        {
            read();
        }
        catch (AudioMistake mistake)
        {
            build.Fault(mistake.Place, mistake.Message);
        }
    }

    private sealed record Job(string Path, StrictElement Element, Func<byte[]> Make);
}
