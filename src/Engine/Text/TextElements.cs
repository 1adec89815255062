using System.Globalization;

namespace Harborbite.Engine.Text;

/// <summary>Cuts texts between what a reader calls characters: an emoji, or a letter with its accent, may take several units.</summary>
public static class TextElements
{
    extension(string text)
    {
        /// <summary>The first characters of a text, as many as fit into so many 16-bit units.</summary>
        public string CutToUnits(int max) =>
            text.Length <= max ? text : text[..StringInfo.ParseCombiningCharacters(text).Last(start => start <= max)];

        /// <summary>The first characters of a text, with three dots for any others.</summary>
        public string Abbreviated(int max)
        {
            var characters = new StringInfo(text);
            return characters.LengthInTextElements > max ? $"{characters.SubstringByTextElements(0, max)}..." : text;
        }
    }
}
