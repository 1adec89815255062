using System.Text.RegularExpressions;

namespace Harborbite.Playtest.Accepted;

/// <summary>How each object of a part looks, by its path. An object comes right before all that lies below it.</summary>
public sealed partial class Looks() : SortedDictionary<string, string>(treeOrder)
{
    /// <summary>The look of what differs from one play to the next. It also stands for all that lies below.</summary>
    public const string ByChance = "by chance";

    private const string Somewhere = " somewhere";

    private static readonly IComparer<string> treeOrder = Comparer<string>.Create((one, other) =>
        string.CompareOrdinal(one.Replace('/', '\0'), other.Replace('/', '\0')));

    public Looks(IEnumerable<KeyValuePair<string, string>> looks)
        : this()
    {
        foreach ((string path, string look) in looks)
            this[path] = look;
    }

    public static bool IsWithin(string path, string above) =>
        above == "" || (path.StartsWith(above) && (path.Length == above.Length || path[above.Length] == '/'));

    /// <summary>The path of the object above; empty for the topmost.</summary>
    public static string ParentOf(string path) => path[..Math.Max(0, path.LastIndexOf('/'))];

    /// <summary>The path itself, or the branch right below another path in which it lies.</summary>
    public static string NextBelow(string above, string path)
    {
        if (path == above)
            return path;
        int end = path.IndexOf('/', above == "" ? 0 : above.Length + 1);
        return end < 0 ? path : path[..end];
    }

    /// <summary>Whether a look is as it was accepted.</summary>
    public static bool Agree(string? accepted, string? look) =>
        accepted == look || (look is not null && accepted == Placeless(look));

    /// <summary>What several plays have in common: the look, the look without its place, or nothing.</summary>
    public static string Common(IReadOnlyList<string?> looks)
    {
        if (looks.Distinct().Count() == 1)
            return looks[0]!;
        if (looks.Contains(null))
            return ByChance;
        string placeless = Placeless(looks[0]!);
        return looks.All(look => Placeless(look!) == placeless) ? placeless : ByChance;
    }

    /// <summary>Whether chance decides about an object: about itself, or about all that lies below one above it.</summary>
    public bool LeavesToChance(string path)
    {
        string above = path;
        while (above != "" && this.GetValueOrDefault(above) != ByChance)
            above = ParentOf(above);
        return this.GetValueOrDefault(above) == ByChance;
    }

    /// <summary>Removes an object with all that lies below it.</summary>
    public void RemoveBranch(string path)
    {
        foreach (string each in Keys.Where(each => IsWithin(each, path)).ToList())
            Remove(each);
    }

    private static string Placeless(string look) => Place().Replace(look, "") + Somewhere;

    [GeneratedRegex(@" at -?\d+ -?\d+$")]
    private static partial Regex Place();
}
