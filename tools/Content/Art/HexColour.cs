using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Harborbite.Content.Art;

/// <summary>Arithmetic on colours written as #RRGGBB. Three-digit colours are left alone, which lets a drawing protect a part.</summary>
internal static partial class HexColour
{
    private const string MutedDark = "#5A6C86";
    private const string MutedLight = "#ECF1F6";
    private const double MutedShare = 0.7;

    public static bool IsColour(string text) => Pattern().IsMatch(text);

    /// <summary>Passes every colour in the attributes of these elements through <paramref name="change"/>.</summary>
    public static void Replace(IEnumerable<XElement> elements, Func<string, string> change)
    {
        foreach (var attribute in elements.Attributes().Where(attribute => IsColour(attribute.Value)))
            attribute.Value = change(attribute.Value.ToUpperInvariant());
    }

    public static string Mix(string from, string to, double share) => Compose(i => Channel(from, i) * (1 - share) + Channel(to, i) * share);

    /// <summary>Mixes the colour with a blue-grey of the same brightness.</summary>
    public static string Mute(string colour)
    {
        double brightness = (Channel(colour, 0) * 0.3 + Channel(colour, 1) * 0.59 + Channel(colour, 2) * 0.11) / 255;
        double Grey(int i) => Channel(MutedDark, i) + (Channel(MutedLight, i) - Channel(MutedDark, i)) * brightness;
        return Compose(i => Channel(colour, i) * (1 - MutedShare) + Grey(i) * MutedShare);
    }

    private static int Channel(string colour, int index) => Convert.ToInt32(colour.Substring(1 + 2 * index, 2), 16);

    private static string Compose(Func<int, double> channel) =>
        $"#{(int)Math.Round(channel(0)):X2}{(int)Math.Round(channel(1)):X2}{(int)Math.Round(channel(2)):X2}";

    [GeneratedRegex("^#[0-9A-Fa-f]{6}$")]
    private static partial Regex Pattern();
}
