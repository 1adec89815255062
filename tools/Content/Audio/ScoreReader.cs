using Harborbite.Content.Audio.Music;
using Harborbite.Content.Audio.Synthesis;

namespace Harborbite.Content.Audio;

/// <summary>Reads one score: its players, its sections, and the form in which these follow each other.</summary>
internal sealed class ScoreReader(RecipeReader recipes)
{
    /// <summary>A shorter loop wears on the player.</summary>
    private const double MinSeconds = 40;

    /// <summary>Chimes follow a piece's key, so it has to have one.</summary>
    private const double MinShareInKey = 0.75;

    private const double DefaultSwell = 4;
    private const double DefaultAccent = 2;

    /// <summary>In beats: the number of bars that comes closest to it, and fits the section, is played in one breath.</summary>
    private const double DefaultBreath = 15;

    private readonly Dictionary<string, Player> players = [];
    private readonly Dictionary<string, Section> sections = [];
    private int beatsInBar;

    public Score Read(StrictElement root) => root.Kind == "Score" ? root.Read(ReadScore) : throw root.Unexpected("<Score>");

    private Score ReadScore(StrictElement root)
    {
        beatsInBar = (int)(root.Number("beats", 2, 7) ?? 4);
        foreach (StrictElement child in root.Children)
            AddPlayerOrSection(child);

        List<Stroke> strokes = [];
        List<Breath> breaths = [];
        List<int> entries = AddPassages(root, strokes, breaths);
        CheckChords(root, strokes);

        double tempo = root.RequiredNumber("tempo", 30, 240);
        var expression = new Expression(beatsInBar, breaths)
        {
            Swell = root.Number("swell", 0, 12) ?? DefaultSwell,
            Accent = root.Number("accent", 0, 12) ?? DefaultAccent,
            Rubato = root.Number("rubato", 0, 0.1) ?? 0,
        };
        var score = new Score(tempo, root.Number("swing", 0.5, 0.75) ?? 0.5, root.Number("reverb", 0, 1) ?? 0, expression, strokes);
        CheckScore(root, score);
        return score with { Entries = entries };
    }

    /// <summary>Adds what the sections hold, in the order of the form. Returns the beats at which its passages begin.</summary>
    private List<int> AddPassages(StrictElement root, List<Stroke> strokes, List<Breath> breaths)
    {
        List<int> entries = [];
        int beats = 0;
        foreach (string passage in Notation.Bars(root.Required("form")))
        {
            entries.Add(beats);
            foreach (Section section in Notation.Words(passage).Select(name => Find(sections, name, root)))
            {
                strokes.AddRange(section.Strokes.Select(stroke => stroke with { Beat = beats + stroke.Beat }));
                breaths.AddRange(section.Breaths.Select(breath => breath with { Beat = beats + breath.Beat }));
                beats += section.Harmony.Beats;
            }
        }
        return entries;
    }

    private void AddPlayerOrSection(StrictElement element)
    {
        switch (element.Kind)
        {
            case "Player":
                Add(players, element, ReadPlayer);
                break;
            case "Section":
                Add(sections, element, ReadSection);
                break;
            default:
                throw element.Unexpected("<Player> or <Section>");
        }
    }

    private static void Add<T>(Dictionary<string, T> known, StrictElement element, Func<StrictElement, T> read)
    {
        string name = element.Required("name");
        if (!known.TryAdd(name, element.Read(read)))
            throw element.Mistake($"there already is a <{element.Kind}> \"{name}\"");
    }

    /// <summary>A player without a "from" note plays chords as a drum, and so cannot play notes as well.</summary>
    private static void CheckChords(StrictElement root, List<Stroke> strokes)
    {
        HashSet<Player> melodic = [.. strokes.Where(stroke => !stroke.IsDrum).Select(stroke => stroke.Player)];
        if (strokes.Find(stroke => stroke.IsDrum && melodic.Contains(stroke.Player)) is { } chord)
            throw root.Mistake($"\"{chord.Player.Name}\" plays notes, so its chords need a \"from\" note");
    }

    private static void CheckScore(StrictElement root, Score score)
    {
        if (score.Seconds < MinSeconds)
            throw root.Mistake($"the piece lasts {score.Seconds:0} s: expected {MinSeconds} or more");
        if (score.Tonality.Share < MinShareInKey)
            throw root.Mistake($"only {score.Tonality.Share:P0} of the notes lie in one key: the game's chimes would grate on the others");
    }

    private Player ReadPlayer(StrictElement e) => new(
        e.Required("name"),
        recipes.InstrumentOf(e),
        e.Number("level", -40, 10) ?? 0,
        e.Number("pan", -1, 1) ?? 0,
        e.Text("from") is { } lowest ? Pitch.Parse(lowest) : null,
        e.Number("strum", 0, 0.2) ?? 0,
        e.Number("lean", -0.03, 0.06) ?? 0);

    private Section ReadSection(StrictElement e)
    {
        Section? model = e.Text("like") is { } name ? Find(sections, name, e) : null;
        int key = (int)(e.Number("key", -11, 11) ?? 0);
        string chords = e.Text("chords") ?? Notation.TransposeChords(model?.Chords ?? throw e.Missing("chords"), key);
        var harmony = new Harmony(chords, beatsInBar);
        Dictionary<string, Part> parts = model?.Parts.ToDictionary(part => part.Key, part => part.Value.Transpose(key)) ?? [];
        foreach (StrictElement child in e.Children)
        {
            if (child.Kind != "Line")
                throw child.Unexpected("<Line>");
            child.Read(line => ChangePart(line, parts, harmony.BarCount));
        }
        List<Stroke> strokes = [.. parts.SelectMany(part => Play(players[part.Key], part.Value, harmony))];
        if (Dissonance.Find(strokes, beatsInBar) is { } grating)
            throw e.Mistake(grating);
        return new Section(chords, harmony, parts, strokes, BreathsOf(harmony.Beats, e.Number("level", -12, 6) ?? 0));
    }

    /// <summary>Gives a player a new part, another player's part, or his own with some bars changed.</summary>
    private Part ChangePart(StrictElement e, Dictionary<string, Part> parts, int barCount)
    {
        string player = e.Required("for");
        Find(players, player, e);
        string text = e.Content;
        double? level = e.Number("level", -12, 6);
        if (e.Text("takes") is { } otherPlayer)
        {
            text = Notation.Transpose(Find(parts, otherPlayer, e).Text, Pitch.Octave * (int)(e.Number("octaves", -4, 4) ?? 0));
            parts.Remove(otherPlayer);
        }
        if (e.Text("bars") is { } places)
        {
            Part? before = parts.GetValueOrDefault(player);
            text = Notation.ReplaceBars(before?.Text ?? "", barCount, places, text);
            level ??= before?.Level;
        }
        var part = new Part(text, level ?? 0, e);
        parts[player] = part;
        return part;
    }

    private static IEnumerable<Stroke> Play(Player player, Part part, Harmony harmony) =>
        part.Writer.Read(_ => harmony.Play(player, part.Text))
            .Select(stroke => stroke with { Strength = stroke.Strength * Dsp.Gain(part.Level) });

    private List<Breath> BreathsOf(int beats, double level)
    {
        int bars = beats / beatsInBar;
        IEnumerable<int> counts = Enumerable.Range(1, bars).Where(count => bars % count == 0);
        int count = counts.MinBy(count => Math.Abs(((double)beats / count) - DefaultBreath));
        double length = (double)beats / count;
        return [.. Enumerable.Range(0, count).Select(index => new Breath(index * length, length, level))];
    }

    private static T Find<T>(Dictionary<string, T> known, string name, StrictElement element) => known.TryGetValue(name, out T? found)
        ? found
        : throw element.Mistake($"\"{name}\" is unknown here: expected one of {string.Join(", ", known.Keys)}");

    /// <param name="Level">Decibels against what its player does elsewhere.</param>
    /// <param name="Writer">The line that wrote it, or changed it last.</param>
    private sealed record Part(string Text, double Level, StrictElement Writer)
    {
        public Part Transpose(int semitones) => semitones == 0 ? this : this with { Text = Notation.Transpose(Text, semitones) };
    }

    /// <param name="Parts">By player, for the sections that are like this one.</param>
    private sealed record Section(
        string Chords, Harmony Harmony, Dictionary<string, Part> Parts, IReadOnlyList<Stroke> Strokes, IReadOnlyList<Breath> Breaths);
}
