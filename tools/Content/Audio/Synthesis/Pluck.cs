namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A plucked string: a wave that runs round a delay line and loses its edges on each turn.</summary>
/// <param name="Brightness">From 0, a thumb on nylon, to 1, a pick on steel.</param>
/// <param name="Point">The share of its length at which it is pulled aside: near its end it is thin and biting, at 0.5 hollow.</param>
internal sealed record Pluck(Frequency Pitch, double Brightness, double Point, Envelope Envelope) : Layer
{
    /// <summary>No finger finds the same place twice.</summary>
    private const double PluckingSpread = 0.2;

    // The share of each sample that is smeared into the next, for nylon and for steel; it is also the delay that this adds.
    private const double DullSmear = 0.42;
    private const double BrightSmear = 0.14;

    public override bool IsHeld => Envelope.IsHeld;

    public override float[] Render(Note note, Random random)
    {
        var samples = new float[Envelope.SampleCount(note)];
        var smear = double.Lerp(DullSmear, BrightSmear, Brightness);
        var period = (Dsp.Rate / Math.Min(Pitch.At(0, note), Dsp.Ceiling / 4)) - smear;
        var line = MakeWave((int)(period - 0.5), note, Point * (1 + (PluckingSpread * random.NextSigned())));

        // The line's length is a whole number; an all-pass filter delays by the fraction that puts the string in tune.
        var fraction = period - line.Length;
        var tuning = (1 - fraction) / (1 + fraction);
        double previous = 0;
        double lastIn = 0;
        double lastOut = 0;
        int position = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            var current = line[position];
            var smeared = double.Lerp(current, previous, smear);
            lastOut = (tuning * (smeared - lastOut)) + lastIn;
            lastIn = smeared;
            previous = current;
            line[position] = lastOut;
            samples[i] = (float)current;
            position = position + 1 < line.Length ? position + 1 : 0;
        }
        Envelope.Apply(samples, note, isNoise: false);
        return samples;
    }

    private double[] MakeWave(int length, Note note, double point)
    {
        double[] sine = [.. Enumerable.Range(0, length).Select(i => Math.Sin(Math.Tau * i / length))];
        var line = new double[length];
        for (var partial = 1; partial < length / 2; partial++)
        {
            var strength = Math.Sin(Math.PI * partial * point) * note.Brightness(partial) / Math.Pow(partial, 2.2 - Brightness);
            int position = 0;
            for (int i = 0; i < length; i++)
            {
                line[i] += strength * sine[position];
                position += partial;
                if (position >= length)
                    position -= length;
            }
        }
        return line;
    }
}
