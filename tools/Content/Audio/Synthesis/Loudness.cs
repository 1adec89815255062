namespace Harborbite.Content.Audio.Synthesis;

/// <summary>Measures how loud a sound seems, close to the broadcasters' LUFS. One channel counts as heard from both speakers.</summary>
internal static class Loudness
{
    private const double WindowSeconds = 0.1;
    private const int StepsInWindow = 4;
    private const double BassHertz = 60;
    private const double PresenceHertz = 1500;
    private const double PresenceLift = 0.58;

    /// <summary>Moments with less than this share of the mean power are pauses.</summary>
    private const double Gate = 0.1;

    /// <summary>The loudness of its loudest tenth of a second: the measure for short sounds.</summary>
    public static double Highest(params float[][] channels) => Decibels(Powers(channels).Max());

    /// <summary>Its mean loudness while it sounds: the measure for music.</summary>
    public static double Mean(params float[][] channels)
    {
        var powers = Powers(channels);
        var floor = powers.Average() * Gate;
        return Decibels(powers.Where(power => power >= floor).Average());
    }

    private static double Decibels(double power) => (10 * Math.Log10(power + 1e-12)) - 0.691;

    private static double[] Powers(float[][] channels)
    {
        var step = Dsp.Samples(WindowSeconds) / StepsInWindow;
        var energies = new double[(channels[0].Length / step) + StepsInWindow];
        foreach (var channel in channels)
        {
            var bass = new Filter(BassHertz, 0.6);
            var presence = new Filter(PresenceHertz, 0.5);
            var hiss = Dsp.Hiss;
            for (var start = 0; start < channel.Length; start += step)
            {
                var energy = 0.0;
                foreach (var sound in channel.AsSpan(start, Math.Min(step, channel.Length - start)))
                {
                    var sample = bass.Process(sound + hiss).High;
                    var split = presence.Process(sample);
                    var weighted = sample + (PresenceLift * (split.High + (split.Band / 2)));
                    energy += weighted * weighted;
                    hiss = -hiss;
                }
                energies[start / step] += energy;
            }
        }
        var scale = 2.0 / channels.Length / (step * StepsInWindow);
        return [.. Enumerable.Range(0, energies.Length - StepsInWindow + 1).Select(n => energies[n..(n + StepsInWindow)].Sum() * scale)];
    }
}
