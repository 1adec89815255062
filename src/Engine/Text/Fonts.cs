using System.Text;
using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>The two weights of the game's typeface.</summary>
public enum FontWeight
{
    ExtraBold,
    SemiBold,
}

/// <summary>A character's drawing in one font, with its advance as a share of the font size.</summary>
internal readonly record struct Glyph(SKTypeface Face, ushort Id, float Advance);

/// <summary>Finds a font for every character: the built-in typeface, else one of the system's that suits the language.</summary>
public sealed class Fonts
{
    /// <summary>The height of the built-in typeface's capitals, as a share of the font size.</summary>
    public const float CapitalHeight = 0.714f;

    private const float MeasuringSize = 256;

    /// <summary>No line ends behind it. Many fonts lack it, so it is drawn as any other hyphen.</summary>
    private const char UnbrokenHyphen = '\u2011';

    [ProcessWide("Never changes, and any thread may use it.")]
    private static readonly SKTypeface[] builtIn = [Load("OpenSans-ExtraBold.ttf"), Load("OpenSans-SemiBold.ttf")];

    private readonly Dictionary<(int Character, FontWeight Weight, string Language, bool IsAmongOthers), Glyph> glyphs = [];
    private readonly Dictionary<(string Language, FontWeight Weight), List<SKTypeface>> fallbacks = [];
    private readonly SKFont ruler = new() { Size = MeasuringSize, Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };

    /// <summary>The language tag ("ja", "zh-TW") that decides between the regional shapes of Chinese characters.</summary>
    public string Language { get; set; } = "en";

    /// <summary>The typeface that comes with the game, and so is there on every computer.</summary>
    public static SKTypeface BuiltIn(FontWeight weight) => builtIn[(int)weight];

    /// <summary>Whether this machine has a font for every character of the sample.</summary>
    public bool CanDraw(string sample, string language)
    {
        foreach (var character in sample.EnumerateRunes())
        {
            var isUnseen = Rune.IsControl(character) || LineBreaks.IsSpace(character.Value);
            if (!isUnseen && Find(character.Value, FontWeight.ExtraBold, language).Id == 0)
                return false;
        }

        return true;
    }

    /// <param name="neighbour">
    /// A character of the same text that decides its font, as digits in another one would be thinner or bolder; 0 if none does.
    /// </param>
    internal Glyph Find(int character, FontWeight weight, string language, int neighbour = 0)
    {
        if (character == UnbrokenHyphen)
            character = '-';
        var key = (character, weight, language, neighbour != 0);
        if (glyphs.TryGetValue(key, out var glyph))
            return glyph;

        SKTypeface face = FindFace(character, weight, language, neighbour);
        ruler.Typeface = face;
        ushort id = ruler.GetGlyph(character);
        glyph = new Glyph(face, id, ruler.MeasureText([id]) / MeasuringSize);
        glyphs[key] = glyph;
        return glyph;
    }

    private SKTypeface FindFace(int character, FontWeight weight, string language, int neighbour)
    {
        SKTypeface defaultFace = BuiltIn(weight);
        SKTypeface neighbourFace = neighbour == 0 || neighbour == character ? defaultFace : Find(neighbour, weight, language).Face;
        if (Holds(neighbourFace, character))
            return neighbourFace;
        if (Holds(defaultFace, character))
            return defaultFace;
        return FindFallback(character, weight, language) ?? defaultFace;
    }

    private SKTypeface? FindFallback(int character, FontWeight weight, string language)
    {
        if (!fallbacks.TryGetValue((language, weight), out var known))
        {
            known = [];
            fallbacks[(language, weight)] = known;
        }

        // A font found earlier comes first: asking the system is slow, and one sentence should not mix fonts.
        foreach (var face in known)
        {
            if (Holds(face, character))
                return face;
        }

        var found = OperatingSystem.IsLinux()
            ? LinuxFonts.Find(character, weight, language)
            : SKFontManager.Default.MatchCharacter(null, StyleOf(weight), [language], character);
        if (found is null || !Holds(found, character))
            return null;

        known.Add(found);
        return found;
    }

    private static SKFontStyle StyleOf(FontWeight weight) => new(
        weight == FontWeight.SemiBold ? SKFontStyleWeight.SemiBold : SKFontStyleWeight.ExtraBold,
        SKFontStyleWidth.Normal,
        SKFontStyleSlant.Upright);

    private bool Holds(SKTypeface face, int character)
    {
        ruler.Typeface = face;
        return ruler.ContainsGlyph(character);
    }

    private static SKTypeface Load(string name)
    {
        using var stream = typeof(Fonts).Assembly.GetManifestResourceStream(name)
            ?? throw new InvalidOperationException($"The font {name} is not built into the engine.");
        using var data = SKData.Create(stream);
        return SKTypeface.FromData(data);
    }
}
