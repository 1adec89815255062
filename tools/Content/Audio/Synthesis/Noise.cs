namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A band of noise: brushes, breath, steam, surf and sizzle.</summary>
/// <param name="Centre">The middle of the band.</param>
/// <param name="Sharpness">Below 1 a wide hiss, above 10 nearly a whistle.</param>
internal sealed record Noise(Frequency Centre, double Sharpness, Envelope Envelope) : Layer
{
    public override bool IsHeld => Envelope.IsHeld;

    public override float[] Render(Note note, Random random)
    {
        var samples = new float[Envelope.SampleCount(note)];
        var first = new Filter(Centre.At(0, note));
        var second = new Filter(Centre.At(0, note));
        var makeUp = 1.0;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                var hertz = Centre.At((double)i / samples.Length, note);
                first.Tune(hertz, Sharpness);
                second.Tune(hertz, Sharpness);
                // A narrow band lets little through; this keeps every band about as strong as a tone of the same gain.
                makeUp = Math.Sqrt(Dsp.Rate * Sharpness / (2 * hertz));
            }
            samples[i] = (float)(second.Process(first.Process(random.NextSigned()).Band).Band * makeUp);
        }
        Envelope.Apply(samples, note, isNoise: true);
        return samples;
    }
}
