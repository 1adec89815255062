using Harborbite.Content.Audio.Music;
using Harborbite.Content.Audio.Synthesis;

namespace Harborbite.Content.Audio;

/// <summary>Reads instruments, and the recipes of sounds that play on them. docs/sound.md describes both.</summary>
internal sealed class RecipeReader
{
    private const double MinSeconds = 0.0001;
    private const double MaxSeconds = 30;
    private const double MaxShift = 36;
    private const double MinHertz = 20;
    private const double MaxResonance = 12;

    private readonly Dictionary<string, Instrument> instruments = [];

    /// <summary>Learns an instrument, which may play on those learnt before it.</summary>
    public void AddInstrument(StrictElement element)
    {
        if (element.Kind != "Instrument")
            throw element.Unexpected("<Instrument>");
        (string name, Instrument instrument) = element.Read(e => (e.Required("name"), ReadInstrument(e)));
        if (!instruments.TryAdd(name, instrument))
            throw element.Mistake($"there already is an instrument \"{name}\"");
    }

    private Instrument ReadInstrument(StrictElement e) => new(ReadLayers(e), Pitch.Hertz(Pitch.Parse(e.Text("middle") ?? "C4")))
    {
        Ringing = e.Number("ringing", 0.3, 1) ?? 1,
        Rounding = e.Number("rounding", 0, 12) ?? 0,
        Body = e.Text("body") is { } body ? new Body([.. Notation.Bars(body).Select(text => ReadResonance(e, text))]) : null,
    };

    private static (double Hertz, double Decibels) ReadResonance(StrictElement e, string text)
    {
        double[] numbers = e.ParseAll("body", text, -MaxResonance, Dsp.Ceiling);
        if (numbers is not [>= MinHertz, <= MaxResonance])
            throw e.Mistake($"\"body\" takes two numbers for each resonance: hertz, and up to {MaxResonance} decibels");
        return (numbers[0], numbers[1]);
    }

    /// <summary>The instrument that the element's "on" names.</summary>
    public Instrument InstrumentOf(StrictElement element) => FindInstrument(element, element.Required("on"));

    private Instrument FindInstrument(StrictElement element, string name) =>
        instruments.GetValueOrDefault(name) ?? throw element.Mistake($"there is no instrument \"{name}\"");

    public (string Name, Recipe Recipe) ReadSound(StrictElement element)
    {
        if (element.Kind != "Sound")
            throw element.Unexpected("<Sound>");
        return element.Read(e =>
        {
            // Only tools/Names reads it.
            e.AllowNumber("id", 1, int.MaxValue);
            return (e.Required("name"), ReadRecipe(e));
        });
    }

    private Recipe ReadRecipe(StrictElement e)
    {
        var recipe = new Recipe(
            ReadLayers(e), e.Number("level", -30, 3) ?? 0, e.Number("reverb", 0, 1) ?? 0, e.Number("loop", 0.1, MaxSeconds));
        if (e.Text("key") is not { } name)
            return recipe with { Takes = (int)(e.Number("takes", 1, 8) ?? 1) };

        int key = Pitch.Above(0, Pitch.Step(name));
        foreach ((StrictElement element, Layer layer) in e.Children.Zip(recipe.Layers))
        {
            if (Intonation.FindOffKey(key, layer) is { } mistake)
                throw element.Mistake(mistake);
        }
        return recipe with { Key = key };
    }

    private Layer[] ReadLayers(StrictElement parent) => parent.Children.Any()
        ? [.. parent.Children.Select(child => child.Read(ReadLayer))]
        : throw parent.Mistake($"<{parent.Kind}> needs at least one layer");

    private Layer ReadLayer(StrictElement e)
    {
        Layer layer = e.Kind switch
        {
            "Tone" => ReadTone(e),
            "Noise" => new Noise(ReadFrequency(e), e.Number("sharpness", 0.2, 50) ?? 1, ReadEnvelope(e)),
            "Pluck" => new Pluck(
                ReadFrequency(e), e.Number("brightness", 0, 1) ?? 0.5, e.Number("point", 0.02, 0.5) ?? 0.18, ReadEnvelope(e)),
            "Play" => ReadPhrase(e),
            "Repeat" => ReadRepeat(e),
            _ => throw e.Unexpected("<Tone>, <Noise>, <Pluck>, <Play> or <Repeat>"),
        };
        if (layer is not Repeat && e.Children.FirstOrDefault() is { } child)
            throw child.Unexpected($"nothing inside <{e.Kind}>");
        return layer with { At = e.Number("at", 0, MaxSeconds) ?? 0, Gain = e.Number("gain", MinSeconds, 10) ?? 1 };
    }

    private static Tone ReadTone(StrictElement e) => new(ReadFrequency(e), ReadEnvelope(e))
    {
        Partials = e.Numbers("partials", 0, 1) ?? (e.Text("formants") is null ? [1] : Tone.Buzz),
        Overtones = e.Numbers("overtones", 0.1, 50) ?? [],
        Mellow = Seconds(e, "mellow"),
        Vibrato = ReadModulation(e, "vibrato"),
        PartialMovement = e.Number("life", 0, 12) ?? 0,
        Breath = new Curve(e.Numbers("breath", 0, 2) ?? [0]),
        Formants = [.. Notation.Bars(e.Text("formants") ?? "").Select(text => new Curve(e.ParseAll("formants", text, 100, Dsp.Ceiling)))],
    };

    private Phrase ReadPhrase(StrictElement e)
    {
        double step = Seconds(e, "step") ?? Note.Plain.Seconds;
        double? hold = Seconds(e, "hold");
        Note plain = Note.Plain with
        {
            Shift = Dsp.Shift(Semitones(e, "shift")),
            Throat = e.Number("throat", 0.6, 1.6) ?? 1,
            Roughness = e.Number("rough", 0, 4) ?? 1,
        };
        string signs = e.Text("notes") ?? "A4";
        List<Mark> marks = Notation.Read(Notation.Words(signs), beatsInBar: 1);
        if (marks.Count == 0)
            throw e.Mistake("\"notes\" holds no note");
        Instrument[] players = [.. Notation.Words(e.Required("on")).Select(name => FindInstrument(e, name))];
        List<(double Start, Note Note)> notes = [];
        foreach (Mark mark in marks)
        {
            foreach (string name in mark.Sign.Split('+'))
            {
                Note note = plain with { Hertz = Pitch.Hertz(Pitch.Parse(name)), Seconds = hold ?? mark.Beats * step };
                notes.Add((mark.Beat * step, note));
            }
        }
        return new Phrase(players[0], notes) { Substitutes = players };
    }

    private Repeat ReadRepeat(StrictElement e) =>
        new(ReadLayers(e), Times: (int)e.RequiredNumber("times", 1, 1000), Over: e.RequiredNumber("over", MinSeconds, MaxSeconds))
        {
            Scatter = e.Number("scatter", 0, 1) ?? 0,
            Spread = Semitones(e, "spread"),
            Rise = Semitones(e, "rise"),
            Slowing = e.Number("slowing", 0.2, 5) ?? 1,
            Shape = ReadShape(e),
        };

    private static Frequency ReadFrequency(StrictElement e) =>
        (e.Numbers("hz", MinHertz, Dsp.Ceiling), e.Numbers("ratio", 0.1, 50)) switch
        {
            ({ } hertz, null) => new Frequency(new Curve(hertz), FollowsNote: false),
            (null, var ratios) => new Frequency(new Curve(ratios ?? [1]), FollowsNote: true),
            _ => throw e.Mistake($"<{e.Kind}> takes \"hz\" or \"ratio\", not both"),
        };

    private static Envelope ReadEnvelope(StrictElement e) => new(
        Seconds(e, "attack") ?? 0.001, Seconds(e, "decay"), Seconds(e, "length"), Seconds(e, "release"),
        ReadShape(e), ReadModulation(e, "tremolo"));

    private static Curve? ReadShape(StrictElement e) => e.Numbers("shape", 0, 1) switch
    {
        null => null,
        var points when points.Max() > 0 => new Curve(points),
        _ => throw e.Mistake("\"shape\" is silent: expected a number above 0 in it"),
    };

    private static Modulation ReadModulation(StrictElement e, string name) => e.Numbers(name, 0, 100) switch
    {
        null => default,
        [var hertz, var depth] => new Modulation(hertz, depth),
        _ => throw e.Mistake($"\"{name}\" takes two numbers: swings a second, and their depth"),
    };

    private static double? Seconds(StrictElement e, string name) => e.Number(name, MinSeconds, MaxSeconds);

    private static double Semitones(StrictElement e, string name) => e.Number(name, -MaxShift, MaxShift) ?? 0;
}
