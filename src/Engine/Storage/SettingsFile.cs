using System.Text.Json;

namespace Harborbite.Engine.Storage;

/// <summary>The stored settings of one start, and the JSON file behind them.</summary>
internal sealed class SettingsFile : IDisposable
{
    public const string Name = "settings.json";

    /// <summary>A slider that is being dragged changes its setting every frame.</summary>
    private const double SecondsBetweenWrites = 1;

    private readonly string path = Path.Combine(App.Current.Options.DataFolder, Name);
    private readonly Dictionary<string, string> values;
    private double? writeAt;

    public SettingsFile()
    {
        values = Load();
        App.Current.EveryFrame(FramePhase.End, FlushIfDue);
        App.Current.PauseChanged += _ => Flush();
    }

    public string? Read(string key) => values.GetValueOrDefault(key);

    public void Write(string key, string value)
    {
        if (Read(key) == value)
            return;
        values[key] = value;
        Changed();
    }

    public void Remove(string key)
    {
        if (values.Remove(key))
            Changed();
    }

    public void Clear()
    {
        values.Clear();
        Changed();
    }

    public void Flush()
    {
        if (writeAt is null)
            return;
        try
        {
            SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values));
            writeAt = null;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"The settings could not be written: {error.Message}");
            writeAt = Time.Unscaled + SecondsBetweenWrites;
        }
    }

    public void Dispose() => Flush();

    private void FlushIfDue()
    {
        if (Time.Unscaled >= writeAt)
            Flush();
    }

    private void Changed()
    {
        writeAt ??= Time.Unscaled + SecondsBetweenWrites;

        // No frame comes while the game is paused.
        if (App.Current.IsPaused)
            Flush();
    }

    private Dictionary<string, string> Load()
    {
        if (!File.Exists(path))
            return [];
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(path)) ?? [];
        }
        catch (Exception error) when (error is JsonException || SafeFile.IsRefusal(error))
        {
            Log.Warning($"The settings cannot be read and begin anew: {error.Message}");
            SetAside();
            return [];
        }
    }

    private void SetAside()
    {
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"The unreadable settings could not be set aside: {error.Message}");
        }
    }
}
