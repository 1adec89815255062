namespace Harborbite.Content.Audio.Synthesis;

/// <summary>Layers that sound together for each note, and how they change with its height.</summary>
/// <param name="Middle">The pitch in hertz at which they sound as they are written.</param>
internal sealed record Instrument(IReadOnlyList<Layer> Layers, double Middle)
{
    /// <summary>The factor that each octave upwards puts on the time in which a note dies away.</summary>
    public double Ringing { get; init; } = 1;

    /// <summary>The decibels that each octave upwards takes from each octave above the note's pitch.</summary>
    public double Rounding { get; init; }

    /// <summary>What its strings are stretched over, if it has strings. <see cref="Play"/> leaves it to the part.</summary>
    public Body? Body { get; init; }

    /// <summary>Whether it matters how long a note is held; what is struck or plucked rings out.</summary>
    public bool IsHeld => Layers.Any(layer => layer.IsHeld);

    public float[] Play(Note note, Random random)
    {
        var height = Math.Log2(note.Hertz / Middle);
        Note adjusted = note with { Ringing = Math.Pow(Ringing, height), Clarity = Dsp.Gain(-Rounding * height) };
        return Layer.Mix(Layers, adjusted, random).ToArray();
    }
}
