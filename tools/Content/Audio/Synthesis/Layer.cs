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

    /// <summary>A factor on the time in which it dies away.</summary>
    public double Ringing { get; init; } = 1;

    /// <summary>A factor on the strength of each octave above its pitch.</summary>
    public double Clarity { get; init; } = 1;

    /// <summary>For a voice, how high its vowels lie: above 1 a small throat, below 1 a large one.</summary>
    public double Throat { get; init; } = 1;

    /// <summary>For a voice, a factor on its breath and on what its pitch wavers: old people have more of both.</summary>
    public double Roughness { get; init; } = 1;

    /// <summary>The factor on a partial of this multiple of the pitch: a soft note is rounder, a firm one brighter.</summary>
    public double Brightness(double multiple) => Math.Pow(Math.Pow(Force, Colour) * Clarity, Math.Log2(multiple));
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
    protected const int ControlStep = 32;

    /// <summary>Seconds from the start of what holds it.</summary>
    public double At { get; init; }

    public double Gain { get; init; } = 1;

    /// <summary>Whether it lasts as long as the note that it plays.</summary>
    public abstract bool IsHeld { get; }

    public abstract float[] Render(Note note, Random random);

    /// <summary>The layer as one take of its sound has it, counted from 0.</summary>
    public virtual Layer InTake(int number) => this;

    /// <summary>Lays the layers over each other.</summary>
    public static SampleBuffer Mix(IEnumerable<Layer> layers, Note note, Random random)
    {
        var buffer = new SampleBuffer();
        foreach (var layer in layers)
            buffer.Add(layer.Render(note, random), layer.At, layer.Gain);
        return buffer;
    }
}
