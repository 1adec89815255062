namespace Harborbite.Playtest.Accepted;

/// <summary>Something that is seen or heard otherwise than accepted.</summary>
/// <param name="Subject">A picture's part and the object in it; without an object the whole part, and if empty the whole picture.</param>
/// <param name="Was">The accepted look; null if it is new.</param>
/// <param name="Is">The present look; null if it is gone.</param>
public sealed record Difference(string Subject, string? Was, string? Is)
{
    private const int LongLook = 10;

    public override string ToString() => (Subject == "" ? "the picture" : Subject) + (Was, Is) switch
    {
        (null, _) => $" is new: {Is}",
        (_, null) => $" is gone: {Was}",
        _ => $" was {WordsOnlyIn(Was, Is)}, and is {WordsOnlyIn(Is, Was)}",
    };

    /// <summary>Of a long look, or of one that lists settings, only the words that the other has not got.</summary>
    private static string WordsOnlyIn(string look, string other)
    {
        string[] words = look.Split(' ');
        if (words.Length <= LongLook && !look.Contains('='))
            return look;

        // Where both have the same words, the members of a crowd have swapped them.
        string separator = words.ToHashSet().SetEquals(other.Split(' ')) ? FrameDescriber.Alternatives : " ";
        List<string> own = [.. look.Split(separator).Except(other.Split(separator))];
        return own.Count == 0 ? "without" : string.Join(separator, own);
    }
}
