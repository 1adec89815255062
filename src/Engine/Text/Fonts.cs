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

    private readonly SKTypeface[] builtIn = [Load("OpenSans-ExtraBold.ttf"), Load("OpenSans-SemiBold.ttf")];
    private readonly Dictionary<(int Character, FontWeight Weight, string Language), Glyph> glyphs = [];
    private readonly Dictionary<string, List<SKTypeface>> fallbacks = [];
    private readonly SKFont ruler = new() { Size = MeasuringSize, Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };

    /// <summary>The language tag ("ja", "zh-TW") that decides between the regional shapes of Chinese characters.</summary>
    public string Language { get; set; } = "en";

    /// <summary>Whether this machine has a font for every character of the sample.</summary>
    public bool CanDraw(string sample, string language)
    {
        foreach (var character in sample.EnumerateRunes())
        {
            if (!Rune.IsControl(character) && Find(character.Value, FontWeight.ExtraBold, language).Id == 0)
                return false;
        }

        return true;
    }

    internal Glyph Find(int character, FontWeight weight, string language)
    {
        if (glyphs.TryGetValue((character, weight, language), out var glyph))
            return glyph;

        var own = builtIn[(int)weight];
        var face = Holds(own, character) ? own : FindFallback(character, language) ?? own;
        ruler.Typeface = face;
        var id = ruler.GetGlyph(character);
        return glyphs[(character, weight, language)] = new Glyph(face, id, ruler.MeasureText([id]) / MeasuringSize);
    }

    private SKTypeface? FindFallback(int character, string language)
    {
        if (!fallbacks.TryGetValue(language, out var known))
            fallbacks[language] = known = [];

        // A font found earlier comes first: asking the system is slow, and one sentence should not mix fonts.
        foreach (var face in known)
        {
            if (Holds(face, character))
                return face;
        }

        var found = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [language], character);
        if (found is null || !Holds(found, character))
            return null;

        known.Add(found);
        return found;
    }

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
