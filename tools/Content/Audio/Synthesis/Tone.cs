using System.Runtime.Intrinsics;

namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A pitched layer, summed from sine waves: bars, bells, reeds, motors and voices.</summary>
internal sealed record Tone(Frequency Pitch, Envelope Envelope) : Layer
{
    /// <summary>The partials that vocal cords give to the throat.</summary>
    public static readonly IReadOnlyList<double> Buzz = [.. Enumerable.Range(1, 40).Select(partial => Math.Pow(partial, -1.1))];

    /// <summary>The share by which a partial's strength differs from one stroke to the next.</summary>
    private const double StrengthVariation = 0.15;

    private const double VibratoOnsetSeconds = 0.25;

    // How wide a throat's resonances are, in hertz. The higher ones are wider, and those of a high voice, whose cords are open for longer:
    // else a partial that glides through one would whistle.
    private const double FormantWidth = 40;
    private const double WidthOfHeight = 0.04;
    private const double WidthOfPitch = 0.3;

    /// <summary>No two cycles of the vocal cords last equally long: they differ by up to this share.</summary>
    private const double MaxJitter = 0.009;
    private const double Inaudible = 1e-5;

    /// <summary>The strength of each partial.</summary>
    public IReadOnlyList<double> Partials { get; init; } = [1];

    /// <summary>The partials' multiples of the pitch; where none is given they are 1, 2, 3 and so on.</summary>
    public IReadOnlyList<double> Overtones { get; init; } = [];

    /// <summary>Seconds in which the second partial fades against the first; higher ones fade faster.</summary>
    public double? Mellow { get; init; }

    /// <summary>Its depth is in semitones.</summary>
    public Modulation Vibrato { get; init; }

    /// <summary>For what is blown or bowed, the decibels by which its partials move while it sounds.</summary>
    public double PartialMovement { get; init; }

    /// <summary>Resonances in hertz that make a vowel of the tone.</summary>
    public IReadOnlyList<Curve> Formants { get; init; } = [];

    /// <summary>For a voice, how much air passes the vocal cords.</summary>
    public Curve Breath { get; init; } = new(0);

    public override bool IsHeld => Envelope.IsHeld;

    public override float[] Render(Note note, Random random)
    {
        var count = Envelope.SampleCount(note);
        var articulation = PartialMovement > 0 ? new Articulation(PartialMovement, note, Envelope, Vibrato, random) : null;
        var turns = PitchInTurns(note, count, articulation, random);
        var samples = new float[turns.Length * ControlStep];
        foreach (var (index, strength) in Partials.Index())
        {
            var multiple = index < Overtones.Count ? Overtones[index] : index + 1;
            var variedStrength = strength * note.Brightness(multiple) * (1 + (StrengthVariation * random.NextSigned()));
            AddPartial(samples, turns, multiple, variedStrength, FadeOf(multiple, note), articulation?.MakeCourse(multiple, count));
        }
        samples = samples[..count];
        if (Formants.Count > 0)
            samples = Speak(samples, turns, note, random);
        Envelope.Apply(samples, note, isNoise: false);
        return samples;
    }

    /// <summary>The pitch at every control step, in turns a sample.</summary>
    private double[] PitchInTurns(Note note, int count, Articulation? articulation, Random random)
    {
        var turns = new double[(count / ControlStep) + 1];
        var maxJitter = Formants.Count > 0 ? MaxJitter * note.Roughness : 0;
        double cycles = 0.0;
        double jitter = 0.0;
        for (var step = 0; step < turns.Length; step++)
        {
            var sample = step * ControlStep;
            var bend = articulation?.SemitonesAt(sample) ?? Vibrato.At(sample) * Math.Min(1, sample / (VibratoOnsetSeconds * Dsp.Rate));
            turns[step] = Pitch.At((double)sample / count, note) * Dsp.Shift(bend) * (1 + jitter) / Dsp.Rate;
            var cyclesBefore = Math.Floor(cycles);
            cycles += turns[step] * ControlStep;
            if (cycles >= cyclesBefore + 1)
                jitter = maxJitter * random.NextSigned();
        }
        return turns;
    }

    private double FadeOf(double multiple, Note note) =>
        Mellow is { } seconds && multiple > 1 ? Dsp.DecayPerSample(seconds * note.Ringing / (multiple - 1)) : 1;

    // A point that circles and shrinks gives a dying sine, and several samples of it at once if its next few turns are known.
    private void AddPartial(float[] samples, double[] turns, double multiple, double strength, double fade, double[]? course)
    {
        if (turns.Max() * multiple * Dsp.Rate > Dsp.Ceiling)
            return;
        var shrink = fade;
        var point = new Complex(strength * Dsp.Gain(course?[0] ?? 0), 0);
        var stride = new Stride(Complex.One);
        for (var step = 0; step < turns.Length; step++)
        {
            if (point.Magnitude <= Inaudible)
                return;
            if (course is not null && step * ControlStep % Articulation.Step == 0)
            {
                var index = step * ControlStep / Articulation.Step;
                shrink = fade * Dsp.Gain((course[index + 1] - course[index]) / Articulation.Step);
            }
            var turn = Complex.FromPolarCoordinates(shrink, Math.Tau * turns[step] * multiple);
            if (turn != stride.Turn)
                stride = new Stride(turn);
            for (var i = step * ControlStep; i < (step + 1) * ControlStep; i += Stride.Length)
            {
                stride.Add(point, samples.AsSpan(i, Stride.Length));
                point *= stride.Whole;
            }
        }
    }

    // The air hisses most where the buzz is strongest. A higher voice comes from a smaller throat, but its vowels rise far less.
    private float[] Speak(float[] buzz, double[] turns, Note note, Random random)
    {
        for (var i = 0; i < buzz.Length; i++)
        {
            var air = Breath.At((double)i / buzz.Length) * note.Roughness;
            buzz[i] += (float)(air * random.NextSigned() * (1 + Math.Abs(buzz[i])));
        }
        var voice = new float[buzz.Length];
        foreach (var formant in Formants)
        {
            var filter = new Filter(formant.At(0));
            for (var i = 0; i < buzz.Length; i++)
            {
                if (i % ControlStep == 0)
                {
                    var hertz = formant.At((double)i / buzz.Length) * note.Throat * Math.Pow(note.Shift, 0.25);
                    var pitch = turns[i / ControlStep] * Dsp.Rate;
                    filter.Tune(hertz, hertz / (FormantWidth + (WidthOfHeight * hertz) + (WidthOfPitch * pitch)));
                }
                voice[i] += (float)filter.Process(buzz[i]).Band;
            }
        }
        return voice;
    }

    /// <summary>A few turns of a point that circles, taken together.</summary>
    private readonly struct Stride
    {
        public const int Length = 8;

        private readonly Vector256<float> across;
        private readonly Vector256<float> up;

        public Stride(Complex turn)
        {
            Turn = turn;
            var second = turn * turn;
            var fourth = turn * turn * turn * turn;
            var third = second * turn;
            var fifth = fourth * turn;
            var sixth = fourth * second;
            var seventh = fourth * second * turn;
            across = Vector256.Create(
                1, (float)turn.Real, (float)second.Real, (float)third.Real,
                (float)fourth.Real, (float)fifth.Real, (float)sixth.Real, (float)seventh.Real);
            up = Vector256.Create(
                0, (float)turn.Imaginary, (float)second.Imaginary, (float)third.Imaginary,
                (float)fourth.Imaginary, (float)fifth.Imaginary, (float)sixth.Imaginary, (float)seventh.Imaginary);
            Whole = fourth * fourth;
        }

        public Complex Turn { get; }

        /// <summary>All of them as one.</summary>
        public Complex Whole { get; }

        /// <summary>Adds the height of the point at each of them.</summary>
        public void Add(Complex point, Span<float> samples) =>
            (Vector256.Create<float>(samples) + (across * (float)point.Imaginary) + (up * (float)point.Real)).CopyTo(samples);
    }
}
