namespace Harborbite.Engine;

public enum LogLevel
{
    Info,

    /// <summary>Bad input or a failing service, which the game copes with.</summary>
    Warning,

    /// <summary>A mistake of ours. The game goes on; a driven run fails.</summary>
    Error,
}

/// <summary>The game's log. The host decides where it goes.</summary>
public static class Log
{
    private static readonly PerStart<Action<LogLevel, string>?> listeners = new();

    public static event Action<LogLevel, string>? Written
    {
        add => listeners.Value += value;
        remove => listeners.Value -= value;
    }

    public static void Info(string message) => listeners.Value?.Invoke(LogLevel.Info, message);

    public static void Warning(string message) => listeners.Value?.Invoke(LogLevel.Warning, message);

    public static void Error(string message) => listeners.Value?.Invoke(LogLevel.Error, message);

    /// <summary>Logs an exception with the path of the object in which it happened.</summary>
    public static void Error(Exception exception, object? where = null) => Error(where is null ? $"{exception}" : $"{where}: {exception}");

    /// <summary>Runs a callback so that its failure is logged and does not keep others from running.</summary>
    public static void Guard(Action callback, object? where = null)
    {
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            Error(exception, where);
        }
    }
}
