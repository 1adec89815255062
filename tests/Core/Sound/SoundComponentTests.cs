using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;

namespace Harborbite.Tests.Core.Sound;

public sealed class SoundComponentTests : EngineTest
{
    private readonly SoundSource source;

    public SoundComponentTests() => source = new Node("Speaker").Add<SoundSource>(speaker => speaker.Clip = Click);

    private static SoundClip? Click => Assets.Load<SoundClip>(ClipTable.SoundFolder + "Button");

    [Theory]
    [InlineData(false, false, new[] { 1 })]
    [InlineData(true, false, new[] { 0 })]
    [InlineData(false, true, new[] { 1, 3, 5 })]
    [InlineData(true, true, new[] { 0, 2, 4 })]
    public void A_timed_sound_plays_at_its_seconds_and_leaves_unless_it_repeats(bool atOnce, bool repeats, int[] expected)
    {
        SoundPlayTime timed = AddTimedSound(atOnce, repeats);

        Assert.Equal(expected, StartsWithin(5.5));
        Assert.Equal(!repeats, timed.IsDestroyed);
    }

    [Fact]
    public void Timed_and_ambient_sounds_ask_the_switch()
    {
        AddTimedSound(atOnce: true, repeats: true);
        source.Node.Add<AudioPlayHandle>();
        VoiceManager.ChangeSoundSet(false, changeSound: true);

        Assert.Empty(StartsWithin(6));
    }

    [Fact]
    public void A_named_loop_is_stopped_by_its_own_name_or_by_a_request_with_the_switch_off()
    {
        AudioManager manager = source.Node.Add<AudioManager>();
        manager.PlayLoopClip("Button");
        manager.StopClip("button");
        Seconds(1);
        Assert.True(source.IsPlaying);
        manager.StopClip("Button");
        Assert.False(source.IsPlaying);

        manager.PlayLoopClip("Button");
        VoiceManager.ChangeSoundSet(false, changeSound: true);
        manager.PlayClip("Surf");
        Assert.False(source.IsPlaying);
    }

    private SoundPlayTime AddTimedSound(bool atOnce, bool repeats) => source.Node.Add<SoundPlayTime>(
        timed =>
        {
            timed.Sound01 = Click;
            timed.PlayOnAwake = atOnce;
            timed.LoopCheck = repeats;
            timed.LoopWaitTime = 2;
        });

    private List<int> StartsWithin(double seconds)
    {
        List<int> starts = [];
        while (Time.Now < seconds)
        {
            bool wasPlaying = source.IsPlaying;
            Frames();
            if (source.IsPlaying && !wasPlaying)
                starts.Add((int)Math.Round(Time.Now));
        }
        return starts;
    }
}
