using Harborbite.Content.Audio.Synthesis;

namespace Harborbite.Content.Audio.Music;

/// <summary>One player of a score.</summary>
/// <param name="Level">Its loudness in decibels against the other players, whatever the instrument.</param>
/// <param name="Pan">From −1, left, to 1, right.</param>
/// <param name="Floor">The lowest key for its chords and chord notes; a drum has none.</param>
/// <param name="Strum">Seconds between the notes of a chord.</param>
/// <param name="Lean">Seconds by which it lies behind the beat; below 0 it presses ahead.</param>
internal sealed record Player(
    string Name, Instrument Instrument, double Level, double Pan, int? Floor, double Strum, double Lean);

/// <summary>Keys that are struck together, in the order in which they are strummed.</summary>
internal sealed record Stroke(Player Player, double Beat, double Beats, int[] Keys, double Strength)
{
    public double End => Beat + Beats;

    /// <summary>Whether it has no pitch.</summary>
    public bool IsDrum { get; init; }

    /// <summary>Whether its player goes on by a step, as from a suspension or a passing note.</summary>
    public bool StepsOn { get; init; }
}

/// <summary>A piece of music that loops.</summary>
/// <param name="Tempo">Beats a minute.</param>
/// <param name="Swing">Where in the beat its second half begins: 0.5 is straight, 0.67 a shuffle.</param>
/// <param name="Reverb">How much of the room is heard.</param>
internal sealed record Score(double Tempo, double Swing, double Reverb, Expression Expression, IReadOnlyList<Stroke> Strokes)
{
    /// <summary>In LUFS. Most sounds ask for a little less than the usual level, so they stand four to six decibels above it.</summary>
    public const double Level = Recipe.DefaultLevel - 8;

    // No band is exact, and the ear tires of one that is.
    private const double TimeVariation = 0.009;
    private const double LevelVariation = 0.8;

    // Strokes that differ by less than this, in decibels or in seconds, share their samples.
    private const double ForceStep = 2;
    private const double LengthStep = 0.04;

    /// <summary>A short hit measures louder than it is in a band.</summary>
    private const double DrumLift = 1;

    private const double Legato = 0.92;
    private const int Takes = 2;

    public double Seconds => SecondsAt(Expression.Beats);

    /// <summary>The beats at which the game may take it up.</summary>
    public IReadOnlyList<int> Entries { get; init; } = [0];

    public IReadOnlyList<double> EntrySeconds => [.. Entries.Select(beat => SecondsAt(beat))];

    /// <summary>The key in which chimes sound well over it.</summary>
    public Tonality Tonality { get; } = Tonality.Of(Strokes);

    /// <summary>The left and the right channel.</summary>
    public float[][] Render()
    {
        var random = new RepeatableRandom();
        var mixer = new BandMixer(Seconds);
        foreach (var part in Strokes.GroupBy(stroke => stroke.Player))
        {
            Player player = part.Key;
            double level = player.Level + (part.First().IsDrum ? DrumLift : 0);
            mixer.Add(Perform(player, part, random), level, player.Pan);
        }
        return mixer.Mix(Reverb, Level);
    }

    private float[] Perform(Player player, IEnumerable<Stroke> strokes, Random random)
    {
        var part = new float[Dsp.Samples(Seconds)];
        var played = new Dictionary<(Note, int Take), float[]>();
        var middle = strokes.Average(stroke => stroke.Keys.Average());
        foreach (var stroke in strokes)
        {
            var written = SecondsAt(stroke.Beat);
            var held = Math.Ceiling((SecondsAt(stroke.End) - written) * Legato / LengthStep) * LengthStep;
            var decibels = Expression.DecibelsAt(stroke.Beat, stroke.Keys.Average() - middle) + (LevelVariation * random.NextSigned());
            var force = Dsp.Gain(Math.Round(decibels / ForceStep) * ForceStep) * stroke.Strength;
            var start = written + (player.Lean + (TimeVariation * (1 + random.NextSigned())));
            foreach (var (index, key) in stroke.Keys.Index())
            {
                var note = new Note(Pitch.Hertz(key), player.Instrument.IsHeld ? held : 0) { Force = force };
                var take = (note, random.Next(Takes));
                if (!played.TryGetValue(take, out var sound))
                {
                    sound = player.Instrument.Play(note, random);
                    played[take] = sound;
                }
                Dsp.AddToLoop(sound, part, start + (index * player.Strum), stroke.Strength * Dsp.Gain(decibels));
            }
        }
        player.Instrument.Body?.AddResonance(part);
        if (!strokes.First().IsDrum)
            PlayingNoise.AddTo(part, random);
        return part;
    }

    private double SecondsAt(double beat)
    {
        var whole = Math.Floor(beat);
        var halves = (beat - whole) * 2;
        var swung = halves < 1 ? halves * Swing : double.Lerp(Swing, 1, halves - 1);
        return Expression.Bend(whole + swung) * 60 / Tempo;
    }
}
