using Harborbite.Engine.Audio;

namespace Harborbite.Tests.Engine.Audio;

public sealed class MixerTests : EngineTest
{
    private const int ClipRate = 32_000;
    private const int Hertz = 400;

    private readonly Mixer mixer;

    public MixerTests() => mixer = Session.Get<Mixer>();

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
    [InlineData("minimise")]
    [InlineData("close the game")]
    public void A_sound_that_is_cut_off_falls_silent_without_a_click(string how)
    {
        SoundSource source = Playing(Clip(1, _ => 0.5));
        float before = Read(0.1)[^1];
        Action cut = how switch
        {
            "stop" => () => source.Stop(),
            "pause" => source.Pause,
            "hide" => () => source.Node.Active = false,
            "destroy" => source.Node.Destroy,
            "close the game" => App.Dispose,
            _ => () => App.SetPaused(true),
        };

        cut();

        float[] heard = [before, .. Read(0.15)];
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
        Read(0.01);
        Assert.Equal(0, Read(1).Max());
        App.SetPaused(false);
        Assert.Equal(0.5, Read(0.1).Max(), tolerance: 0.01);
    }

    [Fact]
    public void A_second_start_in_the_same_frame_is_none_and_no_later_one_sounds_the_same()
    {
        SoundSource source = Playing(Sine(0.5, new SoundTraits(Looseness: 0.5f)));
        source.Play();
        float[] first = Read(0.4);
        Assert.InRange(first.Max(), 0.4, 0.6);

        Seconds(0.1);
        source.Play();
        Read(0.01);
        float[] second = Read(0.4);
        Assert.NotEqual(Waves(first), Waves(second));
        Assert.NotEqual(first.Max(), second.Max(), tolerance: 0.01);
    }

    [Fact]
    public void The_takes_of_a_sound_that_is_heard_all_the_time_take_turns()
    {
        var traits = new SoundTraits(Looseness: 0, OtherTakes: 2);
        SoundSource source = Playing(Clip(0.3, time => 0.5 * Math.Sin(Math.Tau * Hertz * (1 + (int)(time / 0.1)) * time), traits));

        int[] waves = [.. Enumerable.Range(0, 6).Select(_ =>
        {
            int heard = Waves(Read(0.1));
            Seconds(0.2);
            source.Play();
            return heard;
        })];

        Assert.Equal(3, waves.Take(3).Distinct().Count());
        Assert.Equal(waves.Take(3), waves.Skip(3));
    }

    [Theory]
    [InlineData(0, 400)]
    [InlineData(7, 300)]
    [InlineData(9, 336)]
    [InlineData(2, 449)]
    [InlineData(6, 566)]
    public void A_chime_follows_the_key_of_the_music_by_the_shorter_way_and_keeps_its_pace(int key, double hertz)
    {
        var silence = new float[ClipRate];
        new Node("Band").Add<SoundSource>().PlayOneShot(SoundClip.Decode("tune", MusicFile.Encode(ClipRate, [silence, silence], [0], key)));

        var traits = new SoundTraits(Looseness: 0, Key: 0);
        SoundSource chime = Playing(Clip(
            2 * traits.Takes,
            time => 0.5 * Math.Sin(Math.Tau * Hertz * Math.Pow(2, SoundTraits.ShiftOf((int)(time / 2)) / 12.0) * time),
            traits));

        Assert.Equal(hertz, Waves(Read(1)), tolerance: 2.0);
        Seconds(1.85);
        Assert.True(chime.IsPlaying);
        Seconds(0.3);
        Assert.False(chime.IsPlaying);
    }

    [Fact]
    public void A_sound_that_lets_others_go_first_begins_on_time()
    {
        SoundSource source = new Node("Speaker").Add<SoundSource>(source => source.Clip = Sine(0.2));
        source.PlayFrom(-0.1);

        Assert.Equal(0, Read(0.1).Max());
        Assert.Equal(0.5, Read(0.1).Max(), tolerance: 0.01);
        Seconds(0.25);
        Assert.True(source.IsPlaying);
        Seconds(0.1);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_sound_at_the_left_is_heard_there_and_is_no_louder_than_in_the_middle()
    {
        var speaker = new Node("Speaker") { Position = new Vector2(-8, 0) };
        SoundSource source = speaker.Add<SoundSource>(source => source.Clip = Clip(1, _ => 0.4));
        source.SetOrigin(speaker);
        source.Play();

        float[] heard = Read(0.1);

        Assert.True(heard[^2] > 1.5 * heard[^1]);
        Assert.Equal(2 * 0.4 * 0.4, heard[^2] * heard[^2] + heard[^1] * heard[^1], tolerance: 0.01);
    }

    private static int Waves(float[] stereo) => stereo.Zip(stereo.Skip(2)).Count(pair => pair is ( < 0, >= 0)) / 2;

    private static SoundClip Sine(double seconds, SoundTraits traits = default) =>
        Clip(seconds, time => 0.5 * Math.Sin(Math.Tau * Hertz * time), traits);

    private static SoundClip Clip(double seconds, Func<double, double> wave, SoundTraits traits = default) => SoundClip.Decode(
        "clip",
        SoundClip.Encode(
            ClipRate, traits, Enumerable.Range(0, (int)(seconds * ClipRate)).Select(i => (float)wave((double)i / ClipRate)).ToArray()));

    private static SoundSource Playing(SoundClip clip, float volume = 1, bool loop = false) => new Node("Speaker").Add<SoundSource>(
        source =>
        {
            source.Clip = clip;
            source.Volume = volume;
            source.Loop = loop;
            source.PlayOnStart = true;
        });

    private float[] Read(double seconds)
    {
        float[] output = new float[(int)(seconds * Mixer.Rate) * Mixer.Channels];
        mixer.Read(output);
        return output;
    }
}
