using Harborbite.Content.Audio.Synthesis;

namespace Harborbite.Content.Audio.Music;

/// <summary>Where a band sits, and what the listener hears of it in the hall.</summary>
internal sealed class BandMixer(double seconds)
{
    private const double HallSeconds = 1.7;

    // The walls to the players' sides: how late their answer is, in seconds, how strong, and how high it reaches.
    private const double NearestWall = 0.011;
    private const double FarthestWall = 0.024;
    private const double Reflection = 0.4;
    private const double ReflectionHertz = 5000;

    // A lift of the bass and the low middle, on which a mix rests.
    private const double WarmHertz = 340;
    private const double Warmth = 0.45;

    /// <summary>The speakers of a laptop or a phone give nothing below this, and the music has to be heard there too.</summary>
    private const double SmallSpeakerHertz = 250;

    // Where peaks begin to bend, and what none passes.
    private const double Knee = 0.42;
    private const double Ceiling = 0.62;

    private const int WarmUpSamples = Dsp.Rate / 20;

    private readonly float[][] channels = [new float[Dsp.Samples(seconds)], new float[Dsp.Samples(seconds)]];
    private readonly Random random = new RepeatableRandom();

    /// <summary>A player is heard from his place and, a moment later, quietly from the wall on the other side.</summary>
    /// <param name="part">What he plays. It is used up: its treble stays in the wall.</param>
    public void Add(float[] part, double level, double pan)
    {
        var gain = Dsp.Gain(level - Loudness.Mean(part));
        var (right, left) = Math.SinCos((pan + 1) * Math.PI / 4);
        var wall = channels[pan < 0 ? 1 : 0];
        var delay = Dsp.Samples(double.Lerp(NearestWall, FarthestWall, random.NextDouble()));
        Dsp.Add(part, channels[0], gain * left);
        Dsp.Add(part, channels[1], gain * right);
        Absorb(part);
        Dsp.Add(part.AsSpan(..^delay), wall.AsSpan(delay), gain * Reflection);
        Dsp.Add(part.AsSpan(^delay..), wall, gain * Reflection);
    }

    /// <summary>The left and the right channel, at a level in LUFS that lies midway between what large and small speakers give.</summary>
    public float[][] Mix(double reverb, double level)
    {
        new Room(HallSeconds).AddReverb(channels, reverb, loops: true);
        foreach (var channel in channels)
            Warm(channel);
        var gain = Dsp.Gain(level - ((Loudness.Mean(channels) + Loudness.Mean([.. channels.Select(OnSmallSpeaker)])) / 2));
        foreach (var channel in channels)
        {
            Dsp.Scale(channel, gain);
            BendPeaks(channel);
        }
        return channels;
    }

    /// <summary>Bends the peaks of the drums, as tape does, which leaves room for the sounds.</summary>
    private static void BendPeaks(float[] channel)
    {
        for (var i = 0; i < channel.Length; i++)
        {
            var peak = Math.Abs(channel[i]);
            if (peak > Knee)
                channel[i] = (float)Math.CopySign(Knee + ((Ceiling - Knee) * Math.Tanh((peak - Knee) / (Ceiling - Knee))), channel[i]);
        }
    }

    private static void Absorb(float[] part)
    {
        var absorption = new Filter(ReflectionHertz);
        WarmUp(absorption, part);
        for (var i = 0; i < part.Length; i++)
            part[i] = (float)absorption.Process(part[i]).Low;
    }

    private static float[] OnSmallSpeaker(float[] channel)
    {
        var speaker = new Filter(SmallSpeakerHertz);
        return Array.ConvertAll(channel, sample => (float)speaker.Process(sample).High);
    }

    private static void Warm(float[] channel)
    {
        var low = new Filter(WarmHertz, 0.5);
        WarmUp(low, channel);
        for (var i = 0; i < channel.Length; i++)
            channel[i] += (float)(low.Process(channel[i]).Low * Warmth);
    }

    /// <summary>Lets a filter come to the loop's start from its end, so that there is no seam.</summary>
    private static void WarmUp(Filter filter, float[] loop)
    {
        foreach (var sample in loop.AsSpan()[^Math.Min(loop.Length, WarmUpSamples)..])
            filter.Process(sample);
    }
}
