/*
 * Drives the static VoiceManager through simulated time and checks what its sound sources then
 * report: clip, volume, pan, position and whether they play. Most tests start something, let
 * Seconds run the frames, and then look either at the one music source or at a source fetched by
 * its sound number, which is null when that sound has none. The waits matter as much as the calls,
 * because fades, track changes and the return of finished sources proceed as frames pass. Volumes
 * are checked as ranges while a fade is under way and as exact values once it has settled.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Storage;

namespace Harborbite.Tests.Core.Sound;

public sealed class VoiceManagerTests : EngineTest
{
    private const int Touch = 1007;
    private const int Victory = 1079;

    private static SoundSource Music => VoiceManager.MusicSource;

    /// <summary>
    /// The number in a scene's name is no guide to its music: GameScene33 has 22 and GameScene701
    /// has 104. Home3 gets 1, the same as StartUp, whereas Home4 gets 8.
    /// </summary>
    [Theory]
    [InlineData("StartUp", 1)]
    [InlineData("GameScene4", 4)]
    [InlineData("GameScene5", 5)]
    [InlineData("GameScene33", 22)]
    [InlineData("GameScene701", 104)]
    [InlineData("Home4", 8)]
    [InlineData("Home3", 1)]
    public void A_scene_has_its_music_by_its_exact_name(string scene, int music) => Assert.Equal(music, ClipTable.MusicOf(scene));

    [Fact]
    public void The_later_of_two_track_changes_wins_and_settles_at_the_music_volume()
    {
        // The stored 0.8 is where the volume must end. The 0.66 given with the second track is
        // only its starting level, from which it climbs.
        StoredSettings.SetFloat("MusicVolume", 0.8f);
        VoiceManager.PlayMusic(2, 1, loop: true);
        Seconds(0.2);
        VoiceManager.PlayMusic(10, 0.66f, loop: true);

        // The second request is 0.35 seconds old here and the first track is still on the source,
        // nearly silent. At 0.55 seconds the new one has taken its place, so the swap falls
        // between the two checks.
        Seconds(0.35);
        Assert.Equal("City2_London", Music.Clip!.Name);
        Assert.InRange(Music.Volume, 0, 0.1);
        Seconds(0.2);
        Assert.Equal("WorldMap", Music.Clip.Name);
        Assert.InRange(Music.Volume, 0.66, 0.72);
        Seconds(60);
        Assert.True(Music.IsPlaying);
        Assert.Equal(0.8f, Music.Volume);
    }

    [Fact]
    public void The_last_track_leaves_under_the_next_and_does_not_break_off()
    {
        const int Rate = 32_000;
        // Two seconds of whistle outlast the one second that is listened to below, so its
        // disappearance is the fade's work and not the end of the clip.
        Music.Clip = SoundClip.Decode("whistle", SoundClip.Encode(Rate, Enumerable.Range(0, 2 * Rate).Select(Whistle).ToArray()));
        Music.Play();
        VoiceManager.PlayMusic(2, 0, loop: true);

        List<double> heard = [];
        // Holds what the mixer puts out in one frame, over all channels, so that the sound read
        // keeps pace with the game's clock.
        float[] frame = new float[Mixer.Channels * (int)(Mixer.Rate * FrameSeconds)];
        for (double seconds = 0; seconds < 1; seconds += FrameSeconds)
        {
            Frames(1);
            Session.Get<Mixer>().Read(frame);
            heard.Add(LoudnessOfWhistle(frame));
        }
        // Neighbouring frames may differ by at most 15 percent of the first loudness. A track cut
        // off at full volume would drop by 100 percent in one step and fail.
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.Equal(pair.First, pair.Second, tolerance: 0.15 * heard[0]));
        Assert.Equal(0, heard[^1] / heard[0], tolerance: 0.02);

        // Higher than anything in the music.
        static double Turn(int i, int rate) => Math.Tau * 13_230 * i / rate;

        static float Whistle(int i) => (float)(0.5 * Math.Sin(Turn(i, Rate)));

        // Correlates every second sample, one channel of two, with the whistle's frequency. Each
        // frame counts from zero and so meets the whistle at another phase; sine and cosine
        // together make the result nearly independent of that. The turn is reckoned at the mixer's
        // rate, not the clip's, because the mixer's output is measured.
        static double LoudnessOfWhistle(float[] frame) => Math.Sqrt(new Func<double, double>[] { Math.Sin, Math.Cos }
            .Sum(wave => Math.Pow(Enumerable.Range(0, frame.Length / 2).Sum(i => frame[2 * i] * wave(Turn(i, Mixer.Rate))), 2)));
    }

    /// <summary>
    /// With turns of 2 seconds the track begins at its seven entries one after the other, and the
    /// eighth turn is back at 0. With 110 seconds the second turn begins at 3 instead of 1, yet the
    /// first seven turns still use each entry once.
    /// </summary>
    [Theory]
    [InlineData(2, "0 1 2 3 4 5 6 0")]
    [InlineData(110, "0 3 6 1 4 2 5 3")]
    public void A_track_begins_at_the_entry_that_has_not_begun_it_for_longest(double shift, string expected)
    {
        const int Munich = 20;

        int FirstEntry()
        {
            VoiceManager.PlayMusic(Munich, 1, loop: true);
            Seconds(1);
            // Counts the entries at or before the present position; with three of them passed, the
            // index is 2. It is taken one second in, when the track has begun, and that second is
            // subtracted from the wait below.
            int entry = Music.Clip!.Entries.Count(entry => entry <= Music.SecondsPlayed) - 1;
            Seconds(shift - 1);
            VoiceManager.StopAll();
            return entry;
        }

        // The expected text also sets the number of turns, one for each number in it.
        Assert.Equal(expected, string.Join(' ', expected.Split(' ').Select(_ => FirstEntry())));
    }

    [Fact]
    public void Who_leaves_a_scene_hears_its_sounds_end_and_the_next_ones_music_once()
    {
        VoiceManager.PlayCityBg();
        Seconds(1);
        VoiceManager.PlayGameWin();
        VoiceManager.PlayColaMachine();

        // Leaving stops the machine's loop at once but lets the fanfare play on, and the music
        // changes with a fade that is still under way 0.3 seconds later.
        VoiceManager.SwitchMusicFor("GameScene5");
        Assert.True(VoiceManager.GetAudioSourceByIndex(Victory)!.IsPlaying);
        Assert.False(VoiceManager.GetAudioSourceByIndex(1013)!.IsPlaying);
        Seconds(0.3);
        Assert.InRange(Music.Volume, 0.5, 0.9);
        Seconds(0.7);
        double place = Music.SecondsPlayed!.Value;

        // The scene asks for the track that SwitchMusicFor has already started. It must run on, so
        // one second later the position is one second further and not back at an entry.
        VoiceManager.PlayMusic(ClipTable.MusicOf("GameScene5"), 0.66f, loop: true);
        Seconds(1);
        Assert.Equal("GameScene2", Music.Clip!.Name);
        Assert.Equal(place + 1, Music.SecondsPlayed!.Value, tolerance: 0.1);

        // Entering the same scene again does start the track anew, at its second entry. Half a
        // second of the wait goes by before it begins, hence 0.5 and not 1.
        VoiceManager.SwitchMusicFor("GameScene5");
        Seconds(1);
        Assert.Equal(Music.Clip.Entries[1] + 0.5, Music.SecondsPlayed!.Value, tolerance: 0.1);
    }

    [Fact]
    public void Music_sinks_under_a_fanfare_and_comes_halfway_back()
    {
        VoiceManager.PlayCityBg();
        Seconds(2);
        // The music is nearly gone shortly before the 1.5 seconds are over. Two seconds later it
        // stands at 0.4 to 0.5, and a new request for the city's music brings it back to 1.
        VoiceManager.PlayGameSceneBgGradualoff(1.5f);
        Seconds(1.4);
        Assert.InRange(Music.Volume, 0.05, 0.1);
        Seconds(2);
        Assert.InRange(Music.Volume, 0.4, 0.5);
        VoiceManager.PlayCityBg();
        Seconds(1);
        Assert.Equal(1, Music.Volume);
    }

    [Fact]
    public void A_sound_that_has_just_ended_begins_anew()
    {
        VoiceManager.PlaySound(Touch);
        SoundSource source = VoiceManager.GetAudioSourceByIndex(Touch)!;
        // Asks again in the very frame in which the sound is found to have ended. The source must
        // play at once, even though it may be just about to go back to the pool.
        App.EveryFrame(FramePhase.Input, () =>
        {
            if (!source.IsPlaying)
                VoiceManager.PlaySound(Touch);
            Assert.True(VoiceManager.GetAudioSourceByIndex(Touch)!.IsPlaying);
        });
        // Three lengths of the clip let it end and begin again more than once.
        Seconds(source.Clip!.Seconds * 3);
    }

    [Theory]
    [InlineData(0.2, "stop")]
    [InlineData(0.2, "switch off")]
    [InlineData(0.2, "load with the switch off")]
    [InlineData(2, "load with the switch off")]
    public void Neither_a_track_that_plays_nor_one_that_was_about_to_begin_is_heard_after(double seconds, string what)
    {
        VoiceManager.PlayCityBg();
        // After 0.2 seconds the track is still about to begin, after 2 seconds it plays. Both must
        // stay silent, whichever way they were stopped.
        Seconds(seconds);
        if (what == "stop")
            VoiceManager.StopAll();
        else
            VoiceManager.ChangeMusicSet(false, changeSound: what == "switch off");

        Seconds(2);
        Assert.False(Music.IsPlaying);

        // Switching the music on brings the track back at full volume, also after StopAll.
        VoiceManager.ChangeMusicSet(true, changeSound: true);
        Seconds(2);
        Assert.True(Music.IsPlaying);
        Assert.Equal(1, Music.Volume);
    }

    [Fact]
    public void An_advertisement_keeps_the_music_quiet_also_a_track_that_was_about_to_begin()
    {
        VoiceManager.PlayCityBg();
        // No frame passes after the request, so the track has not begun yet. On return it must
        // play at once, again without a frame in between.
        VoiceManager.ChangeAllSoundState(false);
        Seconds(2);
        Assert.True(VoiceManager.CheckSoundPause());
        Assert.False(Music.IsPlaying);

        VoiceManager.ChangeAllSoundState(true);
        Assert.True(Music.IsPlaying);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sound_asked_for_again_keeps_its_source_and_its_first_action(bool replay)
    {
        List<string> ended = [];
        VoiceManager.PlaySound(Victory, action: () => ended.Add("first"));
        SoundSource source = VoiceManager.GetAudioSourceByIndex(Victory)!;
        // Half a second is left. With replay the sound starts over and still plays a second later;
        // without it the sound runs out in that time. The new volume counts in both cases, the
        // second action in neither.
        Seconds(source.Clip!.Seconds - 0.5);

        VoiceManager.PlaySound(Victory, volume: 0.3f, replay: replay, action: () => ended.Add("second"));

        Assert.Equal(0.3f, source.Volume);
        Seconds(1);
        Assert.Equal(replay, source.IsPlaying);
        Seconds(source.Clip.Seconds);
        Assert.Equal(["first"], ended);
        Assert.Null(VoiceManager.GetAudioSourceByIndex(Victory));
    }

    [Theory]
    [InlineData(-5, -0.4, -0.3)]
    [InlineData(0, 0, 0)]
    [InlineData(40, 0.7, 0.7)]
    public void A_sound_comes_from_where_its_source_is_seen(float x, float leftmost, float rightmost)
    {
        // At -5 the pan is 0.3 to 0.4 to the left. In that proportion 40 would give more than 2,
        // so the 0.7 expected there is a limit.
        VoiceManager.PlaySound(Touch, from: new Node("Pan") { Position = new Vector2(x, 2) });

        Assert.InRange(VoiceManager.GetAudioSourceByIndex(Touch)!.Pan, leftmost, rightmost);
    }

    [Fact]
    public void The_pool_keeps_three_idle_sources_and_takes_back_that_of_an_unknown_number()
    {
        foreach (int id in new[] { Touch, 1010, 1059, 1066, 4711 })
            VoiceManager.PlaySound(id);
        Assert.Contains("There is no sound 4711.", Assert.Single(TakeErrors()));
        // One is subtracted for the music's own source, which is counted along. The unknown number
        // has taken a source too, which makes five.
        Assert.Equal(5, Music.Node.AllBelow<SoundSource>().Count - 1);

        Seconds(1);

        Assert.Equal(3, Music.Node.AllBelow<SoundSource>().Count - 1);
    }

    [Fact]
    public void A_fade_ends_its_loop_and_never_reaches_the_next_sound_on_the_same_source()
    {
        VoiceManager.PlayColaMachine();
        VoiceManager.StopAudioForGradual(1013, 1);
        Seconds(0.5);
        Assert.InRange(VoiceManager.GetAudioSourceByIndex(1013)!.Volume, 0.1, 0.6);
        Seconds(0.6);
        Assert.Null(VoiceManager.GetAudioSourceByIndex(1013));

        VoiceManager.PlayTouch();
        // This fade has half a second to run when the fanfare begins, and the fanfare may get the
        // touch sound's source. A leftover fade would pull its volume below 1.
        VoiceManager.StopAudioForGradual(Touch, 1);
        Seconds(0.5);
        VoiceManager.PlayGameWin();
        Seconds(1);
        Assert.Equal(1, VoiceManager.GetAudioSourceByIndex(Victory)!.Volume);
    }

    [Fact]
    public void The_sound_switch_stops_what_plays_refuses_what_comes_and_is_announced()
    {
        List<bool> announced = [];
        VoiceManager.SoundPlayCtrl += announced.Add;
        VoiceManager.PlayCoffeeMachine();

        VoiceManager.ChangeSoundSet(false, changeSound: true);
        VoiceManager.PlayTouch();

        // A stopped sound still has its source right after the switch, while a refused one never
        // gets any and gives null.
        Assert.False(VoiceManager.GetAudioSourceByIndex(1012)!.IsPlaying);
        Assert.Null(VoiceManager.GetAudioSourceByIndex(Touch));
        Assert.Equal([false], announced);
    }

    [Fact]
    public void A_later_manager_gives_way_to_the_first()
    {
        VoiceManager.ChangeSoundVolume(0.4f);
        var copy = new Node("Copy");

        // The second manager destroys its own node and leaves the first one's volume of 0.4 in
        // force.
        copy.Add<VoiceManager>();
        VoiceManager.PlayTouch();

        Assert.True(copy.IsDestroyed);
        Assert.Equal(0.4f, VoiceManager.GetAudioSourceByIndex(Touch)!.Volume);
    }

    /// <summary>
    /// From 1 to 9 the sound is 1014 plus the count, so 9 gives 1023. Counts outside that range,
    /// such as -1 and 10, get 1015.
    /// </summary>
    [Theory]
    [InlineData(-1, 1015)]
    [InlineData(1, 1015)]
    [InlineData(2, 1016)]
    [InlineData(9, 1023)]
    [InlineData(10, 1015)]
    public void A_combo_has_its_sound(int count, int id) => Assert.Equal(id, VoiceManager.GetComboAudioIndex(count));

    [Fact]
    public void Every_second_landing_icon_sounds_and_a_stop_begins_the_count_anew()
    {
        bool Lands(bool isPlay)
        {
            VoiceManager.PlayGoldDiamonFlyFewSound(isPlay);
            bool sounds = VoiceManager.GetAudioSourceByIndex(1043) is not null;
            // Lets the sound end, so that the next call does not find this one's source.
            Seconds(2);
            return sounds;
        }

        // Without the stop the last call would be the fourth landing and silent. It sounds because
        // the stop has set the count back.
        Assert.Equal([true, false, true, false, true], new[] { true, true, true, false, true }.Select(Lands));
    }

    [Fact]
    public void A_customer_speaks_with_the_clip_that_the_table_names()
    {
        var voices = new CustomerSoundInfoTable();
        voices.CustomerSoundInfo.Add(new CustomerSoundInfo { id = 3, satisfyingDishes = "voice3_happy" });
        CDManager.Put(voices);

        VoiceManager.PlayCustomerSound(3, ECustomerSoundState.SatisfyingDishes);

        Assert.Equal("voice3_happy", VoiceManager.GetAudioSourceByIndex(10032)!.Clip!.Name);
    }

    [Fact]
    public void Every_other_customer_is_silent_unless_he_is_angry()
    {
        var voices = new CustomerSoundInfoTable();
        voices.CustomerSoundInfo.Add(new CustomerSoundInfo { id = 3, satisfyingDishes = "voice3_happy", getAngryLeave = "voice3_angry" });
        CDManager.Put(voices);

        Assert.Equal([true, false, true], Enumerable.Range(0, 3).Select(_ => Speaks(ECustomerSoundState.SatisfyingDishes, 10032)));
        // The last satisfied call was heard, so by turns the first angry one would be silent. It
        // is heard all the same.
        Assert.Equal([true, true, true], Enumerable.Range(0, 3).Select(_ => Speaks(ECustomerSoundState.AngryLeave, 10033)));

        bool Speaks(ECustomerSoundState state, int sound)
        {
            VoiceManager.PlayCustomerSound(3, state);
            bool isHeard = VoiceManager.GetAudioSourceByIndex(sound) is not null;
            Seconds(3);
            return isHeard;
        }
    }
}
