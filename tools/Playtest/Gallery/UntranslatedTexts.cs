using System.Text.RegularExpressions;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;

namespace Harborbite.Playtest.Gallery;

/// <summary>Finds English texts that a game in another language should have translated.</summary>
public static partial class UntranslatedTexts
{
    /// <summary>A single one may be a name.</summary>
    private const int ForeignWordsOfSentence = 2;

    /// <summary>Texts of the table that stayed English, and sentences made in code, whose words only English texts have.</summary>
    public static IEnumerable<string> FindIn(IEnumerable<string> shown)
    {
        LanguageType language = LanguageManager.Instance.CurrentLanguage;
        if (language == LanguageType.English || !LanguageManager.Instance.IsLoaded)
            return [];
        MultiLanguageInfoTable table = CDManager.Table<MultiLanguageInfoTable>();
        HashSet<string> english = [.. table.GetLanguageDic(LanguageType.English).Values];
        HashSet<string> own = [.. table.GetLanguageDic(language).Values];
        HashSet<string> foreignWords = [.. english.SelectMany(WordsOf).Except(own.SelectMany(WordsOf))];
        return shown.Distinct().Where(text => !own.Contains(text) && (english.Contains(text) || IsEnglishSentence(text)));

        bool IsEnglishSentence(string text) => WordsOf(text).Count(foreignWords.Contains) >= ForeignWordsOfSentence;
    }

    private static IEnumerable<string> WordsOf(string text) =>
        Word().Matches(Markup().Replace(text, "")).Select(word => word.Value.ToLowerInvariant());

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();

    [GeneratedRegex(@"\p{L}{2,}")]
    private static partial Regex Word();
}
