namespace Harborbite.Developer;

/// <summary>One row of a developer's panel: a field whose text is handed to <paramref name="Run"/>, or a switch.</summary>
/// <param name="Hint">What the empty field says. Without one the row is a switch, whose text is "on" or empty.</param>
public sealed record DeveloperCommand(string Caption, string? Hint, Action<string> Run)
{
    public const string On = "on";

    /// <summary>
    /// For a row that shows a value: it runs when that was changed. Any other row begins empty and runs when it is filled.
    /// </summary>
    public Func<string>? Read { get; init; }

    /// <summary>It leaves the panel behind: it runs after the panel has closed, and only the first of its kind does.</summary>
    public bool IsLast { get; init; }

    public static DeveloperCommand Switch(string caption, Action run) => new(caption, null, _ => run());

    public static DeveloperCommand Flag(string caption, Func<bool> read, Action<bool> write) =>
        new(caption, null, text => write(text == On)) { Read = () => read() ? On : "" };

    public static DeveloperCommand Number(string caption, string hint, Action<int> run) => new(caption, hint, text => run(int.Parse(text)));

    /// <summary>A number, which a hyphen and a second one may follow.</summary>
    public static DeveloperCommand Pair(string caption, string hint, Action<int, int?> run) => new(caption, hint, text =>
    {
        string[] parts = text.Split('-', 2);
        run(int.Parse(parts[0]), parts is [_, var second] ? int.Parse(second) : null);
    });

    /// <summary>A number that is shown and can be changed.</summary>
    public static DeveloperCommand Value<T>(string caption, Func<T> read, Action<T> write) where T : IParsable<T> =>
        new(caption, "", text => write(T.Parse(text, null))) { Read = () => $"{read()}" };
}
