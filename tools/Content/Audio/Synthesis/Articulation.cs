namespace Harborbite.Content.Audio.Synthesis;

/// <summary>
/// What lips, reed or bow do to one note: it begins a little low and dull, its vibrato comes late, each partial then moves in its own way,
/// and the upper ones leave first.
/// </summary>
/// <param name="decibels">By which the partials move.</param>
internal sealed class Articulation(double decibels, Note note, Envelope envelope, Modulation vibrato, Random random)
{
    /// <summary>A partial's course is looked at once in this many samples.</summary>
    public const int Step = 256;

    // The pitch, in semitones: how far below it a note begins, for how many seconds, and how far it strays later.
    private const double Scoop = 0.25;
    private const double ScoopSeconds = 0.03;
    private const double Straying = 0.04;
    private const double StrayingHertz = 1.3;

    private const double VibratoDelay = 0.18;
    private const double VibratoOnset = 0.4;

    // Decibels by which each partial above the first is late at the start, and early at the end, and the most of it.
    private const double Lateness = 7;
    private const double MaxDelay = 24;
    private const double EndingSeconds = 0.08;

    /// <summary>The fundamental is the steadiest partial; from this multiple of it on, all move fully.</summary>
    private const double FreeFrom = 4;

    // The parts of the movement: a slow one, a quick one, and what the vibrato brings.
    private const double SlowDepth = 0.8;
    private const double QuickDepth = 0.5;
    private const double VibratoDepth = 0.7;

    private readonly double scoop = Scoop * random.NextDouble();
    private readonly double phase = random.NextDouble();
    private readonly Modulation shake = new(
        vibrato.Hertz * (1 + (0.07 * random.NextSigned())), vibrato.Depth * (1 + (0.3 * random.NextSigned())));

    /// <summary>How far the pitch is from the written one, in semitones.</summary>
    public double SemitonesAt(int sample) =>
        (shake.At(sample) * VibratoAt(sample)) - (scoop * Math.Exp(-Seconds(sample) / ScoopSeconds))
            + (Straying * Math.Sin(Math.Tau * ((StrayingHertz * Seconds(sample)) + phase)));

    /// <summary>A partial's decibels against its usual strength, at every step of the note.</summary>
    public double[] MakeCourse(double multiple, int samples)
    {
        var movingDecibels = decibels * Math.Min(1, (multiple + 1) / (FreeFrom + 1));
        var missingDecibels = Math.Min(MaxDelay, Lateness * Math.Max(0, multiple - 1));
        // A firm note speaks at once.
        var lateSeconds = envelope.Attack * (1 + (multiple / FreeFrom)) / Math.Sqrt(note.Force);
        var ending = Seconds(samples) - envelope.Tail - EndingSeconds;
        double slowHertz = 0.6 + random.NextDouble();
        double quickHertz = 2.5 + (2 * random.NextDouble());
        double slowPhase = random.NextDouble();
        double quickPhase = random.NextDouble();
        double vibratoDepth = VibratoDepth * random.NextSigned();

        var course = new double[(samples / Step) + 2];
        for (var i = 0; i < course.Length; i++)
        {
            var seconds = Seconds(i * Step);
            var movement = (SlowDepth * Math.Sin(Math.Tau * ((slowHertz * seconds) + slowPhase)))
                + (QuickDepth * Math.Sin(Math.Tau * ((quickHertz * seconds) + quickPhase)))
                + (vibratoDepth * VibratoAt(i * Step) * Math.Sin(Math.Tau * shake.Hertz * seconds));
            var missingShare = Math.Exp(-seconds / lateSeconds) + Math.Clamp((seconds - ending) / (envelope.Tail + EndingSeconds), 0, 1);
            course[i] = (movingDecibels * movement) - (missingDecibels * missingShare);
        }
        return course;
    }

    private static double Seconds(int samples) => (double)samples / Dsp.Rate;

    private static double VibratoAt(int sample) => Math.Clamp((Seconds(sample) - VibratoDelay) / VibratoOnset, 0, 1);
}
