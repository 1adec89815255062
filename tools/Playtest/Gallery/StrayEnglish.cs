/*
 * Keeps the shown texts that equal an English entry of the language table.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;

namespace Harborbite.Playtest.Gallery;

/// <summary>Finds English texts that a game in another language should have translated.</summary>
public static class StrayEnglish
{
    public static IEnumerable<string> Among(IEnumerable<string> shown)
    {
        LanguageType language = LanguageManager.Instance.CurrentLanguage;
        if (language == LanguageType.English || !LanguageManager.Instance.IsLoaded)
            return [];
        MultiLanguageInfoTable table = CDManager.Table<MultiLanguageInfoTable>();
        // Texts that the current language also contains are dropped, since a word may be the same
        // in both. The set operations also remove duplicates.
        return shown.Intersect(table.GetLanguageDic(LanguageType.English).Values).Except(table.GetLanguageDic(language).Values);
    }
}
