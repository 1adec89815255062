using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;

namespace Harborbite.Tests.Content.Audio;

/// <summary>Measures the game's real music and sounds.</summary>
public sealed class AudioContentTests : EngineTest
{
    private static readonly int[] loopedSounds = [1012, 1013, 1057, 1069, 1085, 1086, 1092, 1100, 1104];

    [Fact]
    public void Every_number_has_a_clip_that_is_heard_never_clips_and_has_no_click_at_its_ends()
    {
        Assert.All(ClipTable.Paths, row =>
        {
            SoundClip? clip = Assets.TryLoad<SoundClip>(row.Value);
            Assert.NotNull(clip);
            SampleFeed feed = clip.Open(() => true);
            feed.Work.Wait();
            Assert.InRange(Peak(feed.Ready), 0.03, 0.7);

            if (row.Value.StartsWith(ClipTable.MusicFolder) || loopedSounds.Contains(row.Key))
                AssertSeamless(feed.Ready, clip.Channels);
            else
                Assert.InRange(Peak(feed.Ready[..1]) + Peak(feed.Ready[^clip.Channels..][..1]), 0, 0.001);
        });
    }

    [Fact]
    public void Every_kitchen_track_is_long_and_has_several_entries()
    {
        SoundClip[] tracks = [.. ClipTable.Paths.Where(row => row.Value.StartsWith(ClipTable.MusicFolder + "GameScene"))
            .Select(row => Assets.TryLoad<SoundClip>(row.Value)).OfType<SoundClip>()];

        Assert.NotEmpty(tracks);
        Assert.All(tracks, track => Assert.True(track is { Seconds: >= 150, Entries.Count: >= 3 }, $"{track.Name}: {track.Seconds:0} s"));
    }

    /// <summary>The wave bends no more sharply where it wraps round than it does shortly before and after.</summary>
    private static void AssertSeamless(ReadOnlySpan<short> loop, int channels)
    {
        const int Reach = 1000;
        short[] around = [.. loop[^(Reach * channels)..], .. loop[..(Reach * channels)]];
        around = [.. around.Where((_, i) => i % channels == 0)];
        int Bend(int i) => Math.Abs(around[i - 1] - 2 * around[i] + around[i + 1]);

        int elsewhere = Enumerable.Range(1, around.Length - 2).Except([Reach - 1, Reach]).Max(Bend);
        Assert.InRange(Math.Max(Bend(Reach - 1), Bend(Reach)), 0, elsewhere);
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
