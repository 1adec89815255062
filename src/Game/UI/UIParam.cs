namespace Harborbite.UI;

/// <summary>The bag of named values in which a panel's <see cref="PanelArgs"/> travel.</summary>
public sealed class UIParam
{
    private readonly Dictionary<string, object?> mParams = [];

    public object? this[string name]
    {
        get => GetParam(name);
        set => SetParam(name, value);
    }

    public void SetParam(string name, object? value) => mParams[name] = value;

    public void SetParam(string name, Action? callback) => mParams[name] = callback;

    public object? GetParam(string key) => mParams.GetValueOrDefault(key);

    /// <summary>The value under the key, or the type's default if there is none. A value of another type is the opener's mistake.</summary>
    public T? Get<T>(string key) => GetParam(key) is { } value ? (T)value : default;
}
