namespace Harborbite.Core.Utilities;

/// <summary>Reads the numbers and positions that tables and names hold as text. A position that is incomplete reads as zero.</summary>
public static class Extension
{
    /// <summary>A hyphen anywhere makes the number negative, so "1-2" is -12.</summary>
    public static int ToInt(this string text) => text.Contains('-') ? -int.Parse(text.Replace("-", "")) : int.Parse(text);

    public static Vector2 ToVector2(this string text) =>
        Parts(text) is [var x, var y, ..] ? new Vector2(float.Parse(x), float.Parse(y)) : default;

    public static Vector3 ToVector3(this string text) =>
        Parts(text) is [var x, var y, var z] ? new Vector3(float.Parse(x), float.Parse(y), float.Parse(z)) : default;

    public static Vector2[] ToVector2s(this string text) => [.. text.Split(Common.DefTableDiva).Select(ToVector2)];

    public static Vector3[] ToVector3s(this string text) => [.. text.Split(Common.DefTableDiva).Select(ToVector3)];

    public static Vector2 List2Vec2(this IReadOnlyList<int>? list) => list is null ? Common.InvalidVector2 : new Vector2(list[0], list[1]);

    /// <summary>The component of the object at the path; its absence is logged.</summary>
    public static T? FindComponentInPath<T>(this Node root, string path) where T : class
    {
        T? found = root.Find<T>(path);
        if (found is null)
            Log.Error($"{root} has no {typeof(T).Name} at \"{path}\".");
        return found;
    }

    private static string[] Parts(string text)
    {
        string[] parts = text.Split(Common.DefCSVItemDiva);
        return parts.Contains("") ? [] : parts;
    }
}
