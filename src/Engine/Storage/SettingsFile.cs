using System.Text.Json;

namespace Harborbite.Engine.Storage;

/// <summary>The stored settings of one start, and the JSON file behind them.</summary>
internal sealed class SettingsFile : IDisposable
{
    public const string Name = "settings.json";

    /// <summary>The shortest time between two writes. A slider that is dragged changes its setting every frame.</summary>
    private const double SecondsBetweenWrites = 1;

    /// <summary>Allows small mistakes, as players edit this file by hand.</summary>
    private static readonly JsonSerializerOptions forgiving =
        new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };

    private readonly string path = Path.Combine(App.Current.Options.DataFolder, Name);
    private readonly StoredFiles files = Session.Get<StoredFiles>();
    private readonly FileWriter writer;
    private readonly Dictionary<string, string> values;

    /// <summary>
    /// The settings that have changed while another program holds the file. Only these go to its ".meanwhile" file, as a later start
    /// applies all of that to the file.
    /// </summary>
    private readonly Dictionary<string, string> meanwhile = [];

    private double? writeAt;

    public SettingsFile()
    {
        writer = FileWriter.For(path);
        bool isLeftOut = files.IsLeftOut(path);
        values = (isLeftOut ? LoadOlder() : LoadLatest()) ?? [];
        byte[][] later = [.. files.GetNewerContents(path).Where(IsValid)];
        foreach (byte[] content in later)
            Apply(content);
        if (isLeftOut)
            meanwhile = LoadMeanwhile();
        else if (later.Length > 0)
            WriteNow();
        App.Current.EveryFrame(FramePhase.End, FlushIfDue);
        App.Current.PauseChanged += _ => Flush();
    }

    /// <summary>Whether these are settings.</summary>
    public static bool IsValid(byte[] content)
    {
        try
        {
            Entries(content);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    public string? Read(string key) => values.GetValueOrDefault(key);

    public void Write(string key, string value)
    {
        if (Read(key) == value)
            return;
        values[key] = value;
        meanwhile[key] = value;
        ScheduleWrite();
    }

    public void Remove(string key)
    {
        meanwhile.Remove(key);
        if (values.Remove(key))
            ScheduleWrite();
    }

    public void Clear()
    {
        values.Clear();
        meanwhile.Clear();
        ScheduleWrite();
    }

    public void Flush()
    {
        if (writeAt is not null)
            WriteNow();
    }

    public void Dispose() => Flush();

    private void WriteNow()
    {
        writeAt = null;
        writer.Replace(JsonSerializer.SerializeToUtf8Bytes(files.IsLeftOut(path) ? meanwhile : values), keepsBackup: true);
    }

    private void FlushIfDue()
    {
        if (writer is { Failure: not null, IsBusy: false })
            writeAt ??= Time.Unscaled + SecondsBetweenWrites;
        if (Time.Unscaled >= writeAt)
            Flush();
    }

    private void ScheduleWrite()
    {
        writeAt ??= Time.Unscaled + SecondsBetweenWrites;

        // No frame comes while the game is paused.
        if (App.Current.IsPaused)
            Flush();
    }

    /// <summary>Returns null if the file is missing or damaged. A damaged file is set aside.</summary>
    private static Dictionary<string, string>? Load(string path)
    {
        FileWriter file = FileWriter.For(path);
        if (file.Read() is not { } content)
            return null;
        try
        {
            return Parse(content);
        }
        catch (JsonException error)
        {
            file.SetAside(error.Message);
            return null;
        }
    }

    private Dictionary<string, string>? LoadLatest() => Load(path) ?? Load(path + SafeFile.BackupSuffix);

    private Dictionary<string, string>? LoadOlder() => files.Find(Name) is { } content ? Parse(content) : null;

    private Dictionary<string, string> LoadMeanwhile()
    {
        byte[]? content = files.FindContentToContinue(path);
        return content is not null && IsValid(content) ? Parse(content) : [];
    }

    /// <summary>Reads the settings that are texts, or numbers that have lost their quotes. Anything else is dropped.</summary>
    private static Dictionary<string, string> Parse(byte[] content)
    {
        Dictionary<string, string> settings = [];
        foreach ((string key, JsonElement value) in Entries(content))
        {
            if (value.ValueKind is JsonValueKind.String or JsonValueKind.Number)
                settings[key] = value.ToString();
            else
                Log.Warning($"The setting \"{key}\" is no text and is dropped.");
        }
        return settings;
    }

    private static Dictionary<string, JsonElement> Entries(byte[] content)
    {
        // The reader finds out the encoding, which depends on the editor.
        using var text = new StreamReader(new MemoryStream(content));
        return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text.ReadToEnd(), forgiving)
            ?? throw new JsonException("It holds no settings.");
    }

    /// <summary>Applies what was set while the file could not be read. The device keeps its identifier, and so the player stays.</summary>
    private void Apply(byte[] later)
    {
        foreach ((string key, string value) in Parse(later))
        {
            if (key != HostDevice.IdSetting || !values.ContainsKey(key))
                values[key] = value;
        }
    }
}
