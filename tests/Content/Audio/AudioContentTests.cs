/*
 * Checks the clips listed in ClipTable and the judge that HearingStep applies to clips. The first
 * two tests load real assets through EngineTest and want none missing and the kitchen music long.
 * The last makes sine waves itself and sends them through SoundClip's encoder and decoder to
 * HearingStep.MistakeIn.
 */
using Harborbite.Content.Hearing;
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;

namespace Harborbite.Tests.Content.Audio;

/// <summary>The game's real music and sounds, and the ear that listens to them at each build.</summary>
public sealed class AudioContentTests : EngineTest
{
    [Fact]
    public void Every_number_has_a_clip() =>
        Assert.All(ClipTable.Paths, row => Assert.NotNull(Assets.TryLoad<SoundClip>(row.Value)));

    [Fact]
    public void Every_kitchen_track_is_long_and_has_several_entries()
    {
        SoundClip[] tracks = [.. ClipTable.Paths.Where(row => row.Value.StartsWith(ClipTable.MusicFolder + "GameScene"))
            .Select(row => Assets.TryLoad<SoundClip>(row.Value)).OfType<SoundClip>()];

        // Assert.All passes on an empty list, so a renamed folder would go unseen without this
        // line.
        Assert.NotEmpty(tracks);
        Assert.All(tracks, track => Assert.True(track is { Seconds: >= 240, Entries.Count: >= 4 }, $"{track.Name}: {track.Seconds:0} s"));
    }

    /// <summary>
    /// 100.25 waves stop near the peak: a plain clip then breaks off at its end, and a loop jumps
    /// from there back to 0.
    /// </summary>
    [Theory]
    [InlineData(0.01f, 100, 100, false, "hardly")]
    [InlineData(0.9f, 100, 100, false, "loud")]
    [InlineData(0.5f, 100, 100, false, null)]
    [InlineData(0.5f, 100, 100.25, false, "at its ends")]
    [InlineData(0.5f, 100, 100, true, null)]
    [InlineData(0.5f, 100, 100.25, true, "begins anew")]
    public void A_clip_that_is_not_fit_to_be_heard_is_found(float volume, int hertz, double waves, bool isLoop, string? mistake)
    {
        float[] wave = [.. Enumerable.Range(0, (int)(Mixer.Rate * waves / hertz))
            .Select(i => volume * (float)Math.Sin(Math.Tau * hertz * i / Mixer.Rate))];
        // The last sample falls just short of the zero crossing, so a plain clip is set to end in
        // silence. A loop keeps it, as it leads smoothly into the first sample.
        if (!isLoop && waves == hertz)
            wave[^1] = 0;
        byte[] file = SoundClip.Encode(Mixer.Rate, new SoundTraits(Looseness: 0, IsLoop: isLoop), wave);
        string? found = HearingStep.MistakeIn(SoundClip.Decode("wave", file));
        Assert.Equal(mistake is null, found is null);
        Assert.Contains(mistake ?? "", found ?? "");
    }
}
