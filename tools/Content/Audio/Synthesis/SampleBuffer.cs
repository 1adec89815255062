namespace Harborbite.Content.Audio.Synthesis;

/// <summary>One channel onto which sounds are laid; it grows as needed.</summary>
internal sealed class SampleBuffer
{
    private float[] samples = [];
    private int length;

    public void Add(float[] sound, double seconds, double gain)
    {
        var start = Math.Max(0, Dsp.Samples(seconds));
        length = Math.Max(length, start + sound.Length);
        if (length > samples.Length)
            Array.Resize(ref samples, length * 2);
        Dsp.Add(sound, samples.AsSpan(start), gain);
    }

    /// <summary>All that was laid down, followed by some silence.</summary>
    public float[] ToArray(double silence = 0)
    {
        var cut = new float[length + Dsp.Samples(silence)];
        samples.AsSpan(0, length).CopyTo(cut);
        return cut;
    }

    /// <summary>A loop of the given length: what rings on past its end sounds at its beginning, so there is no seam.</summary>
    public float[] Loop(double seconds)
    {
        var loop = new float[Dsp.Samples(seconds)];
        Dsp.AddToLoop(samples.AsSpan(0, length), loop, seconds: 0, gain: 1);
        return loop;
    }
}
