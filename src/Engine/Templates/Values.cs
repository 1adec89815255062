using System.Globalization;
using System.Reflection;

namespace Harborbite.Engine.Templates;

/// <summary>
/// Reads the plain values of content files: numbers, switches, names of enumerations, pairs, insets, lists, and all that can parse
/// itself.
/// </summary>
public static class Values
{
    /// <exception cref="FormatException">Its message says what was expected.</exception>
    public static T Parse<T>(string text) => (T)Parse(typeof(T), text);

    /// <inheritdoc cref="Parse{T}"/>
    public static object Parse(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text is "true" or "false" ? text == "true" : throw Expected("true or false");
        if (type == typeof(int))
            return int.TryParse(text, CultureInfo.InvariantCulture, out int whole) ? whole : throw Expected("a whole number");
        if (type == typeof(float))
            return Numbers(text) is [var number] ? number : throw Expected("a number");
        if (type == typeof(Vector2))
            return Pair(text);
        if (type == typeof(Insets))
            return Sides(text);
        if (type.IsEnum)
            return Member(type, text);
        return type.IsArray ? List(type.GetElementType()!, text) : ParseItself(type, text);
    }

    /// <summary>The entries of a list: they are parted by commas, numbers also by spaces.</summary>
    public static string[] Split(Type entryType, string text) =>
        text.Split(entryType.IsPrimitive ? [',', ' '] : [','], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    public static float[] Numbers(string text) => [.. Split(typeof(float), text).Select(Number)];

    private static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
        ? number
        : throw Expected($"a number, not \"{text}\"");

    private static Vector2 Pair(string text) => Numbers(text) switch
    {
        [var both] => new Vector2(both),
        [var x, var y] => new Vector2(x, y),
        _ => throw Expected("two numbers, x and y, or one for both"),
    };

    private static Insets Sides(string text) => Numbers(text) switch
    {
        [var all] => new Insets(all),
        [var sides, var ends] => new Insets(sides, ends, sides, ends),
        [var left, var top, var right, var bottom] => new Insets(left, top, right, bottom),
        _ => throw Expected("left, top, right and bottom, or one number for all"),
    };

    private static object Member(Type type, string text) =>
        Enum.TryParse(type, text, out object? member) && (Enum.IsDefined(type, member) || type.IsDefined(typeof(FlagsAttribute)))
            ? member
            : throw Expected($"one of {string.Join(", ", Enum.GetNames(type))}");

    private static Array List(Type entryType, string text)
    {
        string[] entries = Split(entryType, text);
        var list = Array.CreateInstance(entryType, entries.Length);
        for (int i = 0; i < entries.Length; i++)
            list.SetValue(Parse(entryType, entries[i]), i);
        return list;
    }

    private static object ParseItself(Type type, string text)
    {
        MethodInfo parse = type.GetMethod(nameof(Parse), [typeof(string), typeof(IFormatProvider)])
            ?? throw new FormatException($"a {type.Name} cannot be written in a content file");
        return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text, CultureInfo.InvariantCulture], null)!;
    }

    private static FormatException Expected(string what) => new($"expected {what}");
}
