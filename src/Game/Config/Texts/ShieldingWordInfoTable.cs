namespace Harborbite.ConfigureTable;

/// <summary>A word, in lower case, that a player's name must not contain.</summary>
public sealed class ShieldingWordInfo
{
    public int id { get; init; }
    public string? shieldingWord { get; init; }
}

/// <summary>The forbidden words.</summary>
public sealed class ShieldingWordInfoTable : ConfigTable<ShieldingWordInfo>
{
    /// <summary>Whether the word is a forbidden one or, with part matching, contains one.</summary>
    public bool IsShieldingWord(string? word, bool isPartMatching)
    {
        if (string.IsNullOrEmpty(word))
            return false;
        string lowered = word.ToLowerInvariant();
        return Rows.Exists(row => row.shieldingWord is { } forbidden && (isPartMatching
            ? lowered.Contains(forbidden, StringComparison.Ordinal)
            : word.Equals(forbidden, StringComparison.OrdinalIgnoreCase)));
    }
}
