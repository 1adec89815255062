/*
 * Keeps the texts by key and builds a plain key-to-text dictionary for a language when it is first
 * asked for. MakeDirectory indexes the rows and empties the built dictionaries; GetLanguageDic
 * then fills one through In and hands out the same one until the next MakeDirectory.
 */
using Harborbite.Core.Language;

namespace Harborbite.ConfigureTable;

/// <summary>One text in all languages.</summary>
public sealed class MultiLanguageInfo
{
    public int id { get; init; }
    /// <summary>
    /// Null and empty differ here: with de null and en empty, German reads as empty. With de and en
    /// both null it is empty too, even if zh has a text, since In doesn't go on to zh.
    /// </summary>
    public string? zh { get; init; }
    public string? en { get; init; }
    public string? de { get; init; }
    public string? ru { get; init; }
    public string? jp { get; init; }
    public string? kr { get; init; }
    public string? pt { get; init; }
    public string? es { get; init; }
    public string? fr { get; init; }
    public string? it { get; init; }
    public string? BIG5 { get; init; }

    /// <summary>The text in a language. One that is missing, not merely empty, falls back once.</summary>
    public string In(LanguageType language) => language switch
    {
        LanguageType.ChineseSimplified => zh,
        LanguageType.ChineseTraditional => BIG5 ?? zh,
        LanguageType.English => en ?? zh,
        LanguageType.German => de ?? en,
        LanguageType.Russian => ru ?? en,
        LanguageType.Japanese => jp ?? en,
        LanguageType.Korean => kr ?? en,
        LanguageType.French => fr ?? en,
        LanguageType.Spain => es ?? en,
        LanguageType.Portuguese => pt ?? en,
        LanguageType.Italian => it ?? en,
        _ => null,
    } ?? "";
}

/// <summary>All that the player reads, by key.</summary>
public sealed class MultiLanguageInfoTable : ConfigTable<MultiLanguageInfo>
{
    public Dictionary<int, MultiLanguageInfo> MultiLanguageDic { get; } = [];

    /// <summary>The texts of each language that has been asked for; most players see one.</summary>
    public Dictionary<LanguageType, Dictionary<int, string>> LanguageDicByType { get; } = [];

    public override void MakeDirectory()
    {
        // Both go together, or a language built from the earlier rows would still be served.
        MultiLanguageDic.Clear();
        LanguageDicByType.Clear();
        foreach (MultiLanguageInfo row in Rows)
        {
            // The first row with a key stays; a later one is logged and left out.
            if (!MultiLanguageDic.TryAdd(row.id, row))
                Log.Error($"{row.id}  {row.zh}");
        }
    }

    public IReadOnlyDictionary<int, string> GetLanguageDic(LanguageType type)
    {
        if (!LanguageDicByType.TryGetValue(type, out var texts))
        {
            // The fallbacks are settled here once, so each key has a text, if only an empty one.
            texts = MultiLanguageDic.ToDictionary(entry => entry.Key, entry => entry.Value.In(type));
            LanguageDicByType[type] = texts;
        }
        return texts;
    }
}
