using System.Security.Cryptography;
using System.Text;
using Harborbite.Engine.Audio;

namespace Harborbite.Content.Hearing;

/// <summary>Listens to all music and sounds as the player will hear them.</summary>
public sealed class HearingStep : ContentStep
{
    private const double MinPeak = 0.03;
    private const double MaxPeak = 0.7;
    private const double MaxLevelAtEnds = 0.001;

    private static readonly IReadOnlyList<string> code = ["tools/Content/Hearing", "src/Engine/Audio"];

    public override Stage Stage => Stage.Checks;

    /// <summary>Why a clip is not fit to be heard; null if it is.</summary>
    public static string? MistakeIn(SoundClip clip)
    {
        ReadOnlySpan<short> samples = clip.ReadAll();
        return Peak(samples) switch
        {
            < MinPeak => "it can hardly be heard",
            > MaxPeak => "it is so loud that it may clip",
            _ when clip.Traits.IsLoop => HasSeam(samples, clip.Channels) ? "it clicks where it begins anew" : null,
            _ => Peak(samples[..1]) + Peak(samples[^clip.Channels..][..1]) > MaxLevelAtEnds ? "it clicks at its ends" : null,
        };
    }

    public override void Run(ContentBuild build)
    {
        build.CompiledAssets.Where(asset => asset.Kind == SoundClip.Kind).AsParallel().ForAll(asset =>
        {
            string input = Convert.ToHexStringLower(SHA256.HashData(asset.Data));
            byte[] mistake = build.Cache.GetOrMake(
                input, code, () => Encoding.UTF8.GetBytes(MistakeIn(SoundClip.Decode(asset.Path, asset.Data)) ?? ""))!;
            if (mistake.Length > 0)
                build.Fault(asset.Place, $"\"{asset.Path}\": {Encoding.UTF8.GetString(mistake)}");
        });
    }

    /// <summary>Whether the wave bends more sharply where it wraps round than it does shortly before and after.</summary>
    private static bool HasSeam(ReadOnlySpan<short> loop, int channels)
    {
        int reach = Math.Min(1000, loop.Length / channels / 2);
        short[] both = [.. loop[^(reach * channels)..], .. loop[..(reach * channels)]];
        short[] around = [.. both.Where((_, i) => i % channels == 0)];
        int Bend(int i) => Math.Abs(around[i - 1] - 2 * around[i] + around[i + 1]);

        int sharpestElsewhere = Enumerable.Range(1, around.Length - 2).Except([reach - 1, reach]).Max(Bend);
        return Math.Max(Bend(reach - 1), Bend(reach)) > sharpestElsewhere;
    }

    /// <summary>A plain loop: the music has hundreds of millions of samples.</summary>
    private static double Peak(ReadOnlySpan<short> samples)
    {
        int peak = 0;
        foreach (short sample in samples)
            peak = Math.Max(peak, Math.Abs((int)sample));
        return (double)peak / short.MaxValue;
    }
}
