using Harborbite.Engine.Audio;

namespace Harborbite.Tests.Engine.Audio;

public sealed class MusicFileTests : EngineTest
{
    private const int Rate = 32_000;

    /// <summary>No whole number of packets.</summary>
    private const int LoopFrames = 2 * Rate;

    [Theory]
    [InlineData(0)]
    [InlineData(50_123)]
    public void A_loop_comes_back_in_step_on_both_channels_wherever_it_is_taken_up(int first)
    {
        float[][] channels = [Wave(_ => 440), Wave(_ => 660)];
        MusicFile file = MusicFile.TryRead(MusicFile.Encode(Rate, channels, [0]))!;

        short[] twoTurns = [.. file.Play(first).SelectMany(part => part).Take(LoopFrames * 4)];

        for (int i = 0; i < twoTurns.Length; i++)
            Assert.Equal(channels[i % 2][(first + i / 2) % LoopFrames], (double)twoTurns[i] / short.MaxValue, tolerance: 0.02);
    }

    [Fact]
    public async Task A_long_piece_is_ready_round_the_ear_turn_after_turn_and_nowhere_else()
    {
        const int Seconds = 100;
        const int Start = 80;
        float[] wave = [.. Enumerable.Range(0, Seconds * Rate).Select(frame => (float)Math.Sin(frame * 0.1) * frame / Seconds / Rate / 2)];
        SampleFeed feed = SoundClip.Decode("Tune", MusicFile.Encode(Rate, [wave, wave], [0])).Open(take: 0, Start * Rate, () => true);

        for (int second = Start; second < Start + 2 * Seconds; second += 5)
        {
            int frame = second % Seconds * Rate;
            await feed.Work;
            feed.MoveTo(frame);
            Assert.True(feed.IsReady(frames: Rate));
            await feed.Work;
            Assert.Equal(wave[frame + Rate / 2], (double)feed.At(frame + Rate / 2, channel: 1) / short.MaxValue, tolerance: 0.02);
            Assert.Equal(0, feed.At((frame + Seconds / 2 * Rate) % (Seconds * Rate), channel: 1));
        }
    }

    [Fact]
    public void Music_that_is_taken_up_at_an_entry_is_heard_from_there_once_it_is_decoded()
    {
        float[] wave = Wave(frame => frame < Rate ? 200 : 1000);
        SoundSource source = Speaker(MusicFile.Encode(Rate, [wave, wave], [0, 1]));
        float[] heard = [];

        source.PlayFrom(source.Clip!.Entries[1]);

        Assert.True(SpinWait.SpinUntil(() => (heard = TenthOfASecond()).Any(sample => sample != 0), TimeSpan.FromMinutes(1)));
        Assert.InRange(heard.Zip(heard.Skip(2)).Count(pair => pair is ( < 0, >= 0)) / 2, 97, 103);
    }

    [Theory]
    [InlineData("emptied")]
    [InlineData("cut short")]
    [InlineData("one byte changed")]
    public void A_damaged_file_is_silence_and_one_line_in_the_log(string damage)
    {
        byte[] file = MusicFile.Encode(Rate, [Wave(_ => 440), Wave(_ => 440)], [0]);
        List<string> lines = [];
        Log.Written += (_, line) => lines.Add(line);

        SoundSource source = Speaker(damage switch
        {
            "emptied" => [],
            "cut short" => file[..^100],
            _ => [.. file[..500], (byte)~file[500], .. file[501..]],
        });
        source.Play();
        float[] heard = TenthOfASecond();
        source.Stop();

        Assert.All(heard, sample => Assert.Equal(0, sample));
        Assert.Contains("\"Tune\" cannot be decoded", Assert.Single(lines));
    }

    private static float[] Wave(Func<int, double> hertz) =>
        [.. Enumerable.Range(0, LoopFrames).Select(frame => (float)(0.3 * Math.Sin(Math.Tau * hertz(frame) * frame / Rate)))];

    private static SoundSource Speaker(byte[] file) =>
        new Node("Speaker").Add<SoundSource>(source => source.Clip = SoundClip.Decode("Tune", file));

    private static float[] TenthOfASecond()
    {
        float[] output = new float[Mixer.Rate / 10 * Mixer.Channels];
        Session.Get<Mixer>().Read(output);
        return output;
    }
}
