using Harborbite.Engine.Audio;

namespace Harborbite.Tests.Engine.Audio;

public sealed class MixerTests : EngineTest
{
    private const int ClipRate = 32_000;
    private const int Hertz = 400;

    [Fact]
    public void Without_a_device_a_source_plays_pauses_loops_and_ends_by_the_games_clock()
    {
        SoundSource source = Playing(Sine(seconds: 1));
        Seconds(0.6);
        source.Pause();
        Seconds(5);
        Assert.False(source.IsPlaying);

        source.Resume();
        Seconds(0.3);
        Assert.True(source.IsPlaying);
        Seconds(0.2);
        source.Loop = true;
        Assert.False(source.IsPlaying);

        source.Play();
        Seconds(3.5);
        source.Loop = false;
        Seconds(0.4);
        Assert.True(source.IsPlaying);
        Seconds(0.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_loop_reaches_both_speakers_at_its_pitch_and_volume_without_a_seam()
    {
        Playing(Sine(seconds: 0.01), volume: 0.5f, loop: true);

        float[] heard = Read(0.1);

        for (int i = 0; i < heard.Length; i++)
            Assert.Equal(0.25 * Math.Sin(Math.Tau * Hertz * (i / 2) / Mixer.Rate), heard[i], tolerance: 0.001);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("pause")]
    [InlineData("hide")]
    [InlineData("destroy")]
    public void A_sound_that_is_cut_off_falls_silent_without_a_click(string how)
    {
        SoundSource source = Playing(Clip(1, _ => 0.5));
        float before = Read(0.1)[^1];
        Action cut = how switch
        {
            "stop" => source.Stop,
            "pause" => source.Pause,
            "hide" => () => source.Node.Active = false,
            _ => source.Node.Destroy,
        };

        cut();

        float[] heard = [before, .. Read(0.02)];
        Assert.Equal(0.5, before, tolerance: 0.001);
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.Equal(pair.First, pair.Second, tolerance: 0.01));
        Assert.Equal(0, heard[^1]);
    }

    [Fact]
    public void Many_sounds_at_once_are_turned_down_rather_than_clipped()
    {
        for (int i = 0; i < 10; i++)
            Playing(Sine(seconds: 1));

        float[] heard = Read(0.5);

        Assert.InRange(heard.Max(Math.Abs), 0.7, 0.99);
        float[] settled = heard[(heard.Length / 2)..];
        double crest = settled.Max() / Math.Sqrt(settled.Average(sample => sample * sample));
        Assert.Equal(Math.Sqrt(2), crest, tolerance: 0.05);
    }

    [Fact]
    public void A_minimised_game_is_silent_and_goes_on_where_it_was()
    {
        Playing(Sine(seconds: 0.2));

        App.SetPaused(true);
        Assert.Equal(0, Read(1).Max());
        App.SetPaused(false);
        Assert.Equal(0.5, Read(0.1).Max(), tolerance: 0.01);
    }

    private static SoundClip Sine(double seconds) => Clip(seconds, time => 0.5 * Math.Sin(Math.Tau * Hertz * time));

    private static SoundClip Clip(double seconds, Func<double, double> wave) => SoundClip.Decode(
        "clip",
        SoundClip.Encode(
            ClipRate, Enumerable.Range(0, (int)(seconds * ClipRate)).Select(i => (float)wave((double)i / ClipRate)).ToArray()));

    private static SoundSource Playing(SoundClip clip, float volume = 1, bool loop = false) => new Node("Speaker").Add<SoundSource>(
        source => (source.Clip, source.Volume, source.Loop, source.PlayOnStart) = (clip, volume, loop, true));

    private static float[] Read(double seconds)
    {
        float[] output = new float[(int)(seconds * Mixer.Rate) * Mixer.Channels];
        Session.Get<Mixer>().Read(output);
        return output;
    }
}
