using System.Text.Json;

namespace Harborbite.Engine.Storage;

/// <summary>The stored settings of one start, and the JSON file behind them.</summary>
internal sealed class SettingsFile : IDisposable
{
    public const string Name = "settings.json";

    /// <summary>A slider that is being dragged changes its setting every frame.</summary>
    private const double SecondsBetweenWrites = 1;

    /// <summary>Players edit this file by hand.</summary>
    private static readonly JsonSerializerOptions forgiving =
        new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };

    private readonly string path = Path.Combine(App.Current.Options.DataFolder, Name);
    private readonly StoredFiles files = Session.Get<StoredFiles>();
    private readonly FileWriter writer;
    private readonly Dictionary<string, string> values;

    /// <summary>
    /// What has been set while another program holds the settings. Nothing else is written beside them: what was older would win later.
    /// </summary>
    private readonly Dictionary<string, string> meanwhile = [];
    private double? writeAt;

    public SettingsFile()
    {
        writer = FileWriter.For(path);
        bool isLeftOut = files.IsLeftOut(path);
        values = (isLeftOut ? LoadOlder() : Load(path) ?? Load(path + SafeFile.BackupSuffix)) ?? [];
        byte[][] later = [.. files.GetNewerContents(path).Where(MakesSense)];
        Array.ForEach(later, Join);
        if (isLeftOut)
            meanwhile = files.FindContentToContinue(path) is { } latest && MakesSense(latest) ? Parse(latest) : [];
        else if (later is not [])
            WriteNow();
        App.Current.EveryFrame(FramePhase.End, FlushIfDue);
        App.Current.PauseChanged += _ => Flush();
    }

    /// <summary>Whether these are settings.</summary>
    public static bool MakesSense(byte[] content)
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
        values[key] = meanwhile[key] = value;
        Changed();
    }

    public void Remove(string key)
    {
        meanwhile.Remove(key);
        if (values.Remove(key))
            Changed();
    }

    public void Clear()
    {
        values.Clear();
        meanwhile.Clear();
        Changed();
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

    private void Changed()
    {
        writeAt ??= Time.Unscaled + SecondsBetweenWrites;

        // No frame comes while the game is paused.
        if (App.Current.IsPaused)
            Flush();
    }

    /// <summary>Null if the file is missing or, after it was set aside, damaged as a whole.</summary>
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

    private Dictionary<string, string>? LoadOlder() => files.Find(Name) is { } content ? Parse(content) : null;

    private static Dictionary<string, string> Parse(byte[] content) => Entries(content)
        .Select(entry => (entry.Key, Value: TextOf(entry.Key, entry.Value)))
        .Where(entry => entry.Value is not null).ToDictionary()!;

    /// <summary>Editors save the file in various encodings.</summary>
    private static Dictionary<string, JsonElement> Entries(byte[] content)
    {
        using var text = new StreamReader(new MemoryStream(content));
        return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text.ReadToEnd(), forgiving)
            ?? throw new JsonException("It holds no settings.");
    }

    /// <summary>Takes over what was set while the settings could not be read. The player stays who he was before.</summary>
    private void Join(byte[] later)
    {
        foreach ((string key, string value) in Parse(later))
        {
            if (key != HostDevice.IdSetting || !values.ContainsKey(key))
                values[key] = value;
        }
    }

    /// <summary>All values are texts, but a number without its quotes is clear enough. Anything else costs only its own setting.</summary>
    private static string? TextOf(string key, JsonElement value)
    {
        if (value.ValueKind is JsonValueKind.String or JsonValueKind.Number)
            return $"{value}";
        Log.Warning($"The setting \"{key}\" is no text and is dropped.");
        return null;
    }
}
