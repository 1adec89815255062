using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using Harborbite.ConfigureTable;

namespace Harborbite.Core.Language;

/// <summary>What is wrong with a name.</summary>
public enum EWordError
{
    EWE_Success,
    EWE_Shielding,
    EWE_illegal,
    EWE_LengthErr,
}

/// <summary>Guards the player's name, and escapes the signs in it that the servers must not see.</summary>
public sealed partial class SpecialWordManager
{
    /// <summary>Stands for a name that is not chosen yet.</summary>
    public const string contSpecialWordRepl = ";hb;";

    private const string contPatten = @";hb\d{1,};";
    private const char contForbidBound = '\u001F';
    private const char contForbidDel = '\u007F';
    private const char contForbidTrans = '\\';

    /// <summary>A sign's token holds its place in here, counted from 1.</summary>
    private const string rsWillByReplace = ":#/|\"'<>!-%?*.";

    public static SpecialWordManager Instance { get; } = new();

    public EWordError Check(string? word) => word switch
    {
        null or "" => EWordError.EWE_illegal,
        { Length: > Common.MaxNameLenght } => EWordError.EWE_LengthErr,
        _ when IsShieldingWord(word, isPartMatching: true) => EWordError.EWE_Shielding,
        _ when word.Any(IsForbidden) || string.IsNullOrWhiteSpace(word) || EscapeToken().IsMatch(word) => EWordError.EWE_illegal,
        _ => EWordError.EWE_Success,
    };

    public bool IsShieldingWord(string? word, bool isPartMatching) =>
        CDManager.Data<ShieldingWordInfoTable>()?.IsShieldingWord(word, isPartMatching) ?? false;

    /// <summary>The name with tokens in place of its signs: "a.b" becomes "a;hb14;b".</summary>
    [return: NotNullIfNotNull(nameof(word))]
    public string? ReplSpecialSign(string? word) => word is null ? null : string.Concat(word.Select(Escape));

    private static bool IsForbidden(char unit) => unit is <= contForbidBound or contForbidDel or contForbidTrans;

    private static string Escape(char unit)
    {
        int index = rsWillByReplace.IndexOf(unit);
        return index >= 0 ? $";hb{index + 1};" : $"{unit}";
    }

    [GeneratedRegex(contPatten, RegexOptions.IgnoreCase)]
    private static partial Regex EscapeToken();
}
