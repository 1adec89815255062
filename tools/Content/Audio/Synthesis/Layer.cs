namespace Harborbite.Content.Audio.Synthesis;

/// <summary>What a layer is asked to play.</summary>
/// <param name="Hertz">The pitch, for layers that follow it.</param>
/// <param name="Seconds">How long it is held.</param>
/// <param name="Shift">A factor on every frequency, also the fixed ones.</param>
/// <param name="Force">How firmly it is struck. It changes the colour; the loudness is up to whoever lays the sound down.</param>
internal readonly record struct Note(double Hertz, double Seconds, double Shift = 1, double Force = 1)
{
    /// <summary>How much of a force's change each octave above the pitch takes over.</summary>
    private const double Colour = 0.5;

    /// <summary>What is played where no note is named: a short A4.</summary>
    public static Note Plain => new(440, 0.25);

    /// <summary>The factor on a partial of this multiple of the pitch: a soft note is rounder, a firm one brighter.</summary>
    public double Brightness(double multiple) => Math.Pow(Force, Colour * Math.Log2(multiple));
}

/// <summary>A frequency that may glide, either in hertz or as a multiple of the note's.</summary>
internal sealed record Frequency(Curve Course, bool FollowsNote)
{
    public double At(double progress, Note note) => Course.At(progress) * note.Shift * (FollowsNote ? note.Hertz : 1);
}

/// <summary>One ingredient of a sound or an instrument.</summary>
internal abstract record Layer
{
    /// <summary>Moving frequencies are looked at once in this many samples.</summary>
    protected const int ControlStep = 16;

    /// <summary>Seconds from the start of what holds it.</summary>
    public double At { get; init; }

    public double Gain { get; init; } = 1;

    public abstract float[] Render(Note note, Random random);

    /// <summary>Lays the layers over each other.</summary>
    public static Tape Mix(IEnumerable<Layer> layers, Note note, Random random)
    {
        var tape = new Tape();
        foreach (var layer in layers)
            tape.Add(layer.Render(note, random), layer.At, layer.Gain);
        return tape;
    }
}
