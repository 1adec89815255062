using System.Text.RegularExpressions;

namespace Harborbite.ConfigureTable;

/// <summary>A word, in lower case, that a player's name must not contain.</summary>
public sealed class ShieldingWordInfo
{
    public int id { get; init; }
    public string? shieldingWord { get; init; }

    /// <summary>It hides in real names, and so is refused only where it stands alone.</summary>
    public bool wholeWord { get; init; }
}

/// <summary>The forbidden words.</summary>
public sealed partial class ShieldingWordInfoTable : ConfigTable<ShieldingWordInfo>
{
    /// <summary>Whether the word is a forbidden one or, with part matching, contains one.</summary>
    public bool IsShieldingWord(string? word, bool isPartMatching)
    {
        if (string.IsNullOrEmpty(word))
            return false;
        string lowered = word.ToLowerInvariant();
        string[] wholeWords = isPartMatching ? NotLetters().Split(lowered) : [lowered];
        return Rows.Exists(row => wholeWords.Contains(row.shieldingWord) || (isPartMatching && IsHiddenIn(lowered, row)));
    }

    private static bool IsHiddenIn(string text, ShieldingWordInfo row) =>
        !row.wholeWord && row.shieldingWord is { } forbidden && text.Contains(forbidden, StringComparison.Ordinal);

    [GeneratedRegex(@"\P{L}+")]
    private static partial Regex NotLetters();
}
