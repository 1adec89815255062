using System.Collections.Immutable;
using Harborbite.Engine.Text;

namespace Harborbite.Core.Language;

/// <summary>
/// The game's languages. The values are stored in the save and number the pictures and positions that differ by language.
/// </summary>
public enum LanguageType
{
    ChineseSimplified,
    English,
    German,
    Russian,
    Japanese,
    Korean,
    French,
    ChineseTraditional,
    Spain,
    Portuguese,
    Italian,
    LanguageNum,
}

/// <summary>What there is to know about each language.</summary>
public static class Languages
{
    public static readonly ImmutableArray<LanguageType> All = [.. Enum.GetValues<LanguageType>().SkipLast(1)];

    private static readonly ImmutableArray<(string Tag, string Name)> facts =
    [
        ("zh-CN", "简体中文"), ("en", "English"), ("de", "Deutsch"), ("ru", "Русский"), ("ja", "日本語"), ("ko", "한국어"),
        ("fr", "Français"), ("zh-TW", "繁體中文"), ("es", "Español"), ("pt", "Português"), ("it", "Italiano"),
    ];

    /// <summary>The language's tag, as a <see cref="Label.Language"/> takes it.</summary>
    public static string Tag(this LanguageType language) => facts[(int)language].Tag;

    /// <summary>The language's name in that language.</summary>
    public static string NativeName(this LanguageType language) => facts[(int)language].Name;

    /// <summary>Chinese, Japanese and Korean need a font of the system, which a bare Linux may lack.</summary>
    public static bool CanBeDrawn(this LanguageType language) => Session.Get<Fonts>().CanDraw(language.NativeName(), language.Tag());

    /// <summary>The language for a device's tag such as "pt-BR" or "zh_TW"; English for one that we do not have.</summary>
    public static LanguageType OfDevice(string? tag)
    {
        string[] parts = (tag ?? "").ToLowerInvariant().Split('-', '_', '.');
        if (parts[0] != "zh")
            return All.FirstOrDefault(language => language.Tag() == parts[0], LanguageType.English);
        return parts is [_, "hant" or "tw" or "hk" or "mo", ..] ? LanguageType.ChineseTraditional : LanguageType.ChineseSimplified;
    }
}
