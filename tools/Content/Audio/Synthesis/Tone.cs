namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A pitched layer, summed from sine waves: bars, bells, reeds, motors and voices.</summary>
internal sealed record Tone(Frequency Pitch, Envelope Envelope) : Layer
{
    /// <summary>The partials that vocal cords give to the throat.</summary>
    public static readonly IReadOnlyList<double> Buzz = [.. Enumerable.Range(1, 40).Select(partial => Math.Pow(partial, -1.1))];

    /// <summary>The share by which a partial's strength differs from one stroke to the next.</summary>
    private const double Looseness = 0.15;

    private const double VibratoOnsetSeconds = 0.25;
    private const double FormantSharpness = 4;
    private const double Inaudible = 1e-5;

    /// <summary>The strength of each partial.</summary>
    public IReadOnlyList<double> Partials { get; init; } = [1];

    /// <summary>The partials' multiples of the pitch; where none is given they are 1, 2, 3 and so on.</summary>
    public IReadOnlyList<double> Overtones { get; init; } = [];

    /// <summary>Seconds in which the second partial fades against the first; higher ones fade faster.</summary>
    public double? Mellow { get; init; }

    /// <summary>Its depth is in semitones.</summary>
    public Wobble Vibrato { get; init; }

    /// <summary>For what is blown or bowed, the decibels by which its partials move while it sounds.</summary>
    public double Liveliness { get; init; }

    /// <summary>Resonances in hertz that make a vowel of the tone.</summary>
    public IReadOnlyList<Curve> Formants { get; init; } = [];

    public override float[] Render(Note note, Random random)
    {
        var samples = new float[Envelope.SampleCount(note)];
        var life = Liveliness > 0 ? new Life(Liveliness, note, Envelope, Vibrato, random) : null;
        var turns = TurnsPerSample(note, samples.Length, life);
        foreach (var (index, strength) in Partials.Index())
        {
            var multiple = index < Overtones.Count ? Overtones[index] : index + 1;
            var loose = strength * note.Brightness(multiple) * (1 + (Looseness * random.Either()));
            AddPartial(samples, turns, multiple, loose, life?.CourseOf(multiple, samples.Length));
        }
        if (Formants.Count > 0)
            samples = Speak(samples, note);
        Envelope.Apply(samples, isNoise: false);
        return samples;
    }

    private double[] TurnsPerSample(Note note, int count, Life? life)
    {
        var turns = new double[(count / ControlStep) + 1];
        for (var step = 0; step < turns.Length; step++)
        {
            var sample = step * ControlStep;
            var bend = life?.SemitonesAt(sample) ?? Vibrato.At(sample) * Math.Min(1, sample / (VibratoOnsetSeconds * Dsp.Rate));
            turns[step] = Pitch.At((double)sample / count, note) * Dsp.Shift(bend) / Dsp.Rate;
        }
        return turns;
    }

    // A point that circles and shrinks gives a dying sine for four multiplications a sample.
    private void AddPartial(float[] samples, double[] turns, double multiple, double strength, double[]? course)
    {
        if (turns.Max() * multiple * Dsp.Rate > Dsp.Ceiling)
            return;
        var fade = Mellow is { } seconds && multiple > 1 ? Dsp.DecayPerSample(seconds / (multiple - 1)) : 1;
        var shrink = fade;
        var point = new Complex(strength * Dsp.Gain(course?[0] ?? 0), 0);
        for (var step = 0; step < turns.Length && point.Magnitude > Inaudible; step++)
        {
            if (course is not null && step * ControlStep % Life.Step == 0)
            {
                var place = step * ControlStep / Life.Step;
                shrink = fade * Dsp.Gain((course[place + 1] - course[place]) / Life.Step);
            }
            var turn = Complex.FromPolarCoordinates(shrink, Math.Tau * turns[step] * multiple);
            var end = Math.Min(samples.Length, (step + 1) * ControlStep);
            for (var i = step * ControlStep; i < end; i++)
            {
                samples[i] += (float)point.Imaginary;
                point *= turn;
            }
        }
    }

    // A higher voice comes from a smaller throat, but its vowels rise far less than its pitch.
    private float[] Speak(float[] buzz, Note note)
    {
        var voice = new float[buzz.Length];
        foreach (var formant in Formants)
        {
            var filter = new Filter(formant.At(0));
            for (var i = 0; i < buzz.Length; i++)
            {
                if (i % ControlStep == 0)
                    filter.Tune(formant.At((double)i / buzz.Length) * Math.Pow(note.Shift, 0.25), FormantSharpness);
                voice[i] += (float)filter.Pass(buzz[i]).Band;
            }
        }
        return voice;
    }
}
