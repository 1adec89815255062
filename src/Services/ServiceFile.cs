using System.Text.Json;
using Harborbite.Engine.Storage;

namespace Harborbite.Services;

/// <summary>What a stand-in remembers between starts: one JSON file in the folder "services", beside the save and never in it.</summary>
public sealed class ServiceFile<T>(string name) : IDisposable
    where T : class, new()
{
    private static JsonSerializerOptions Format => ServiceFolder.Format;

    private readonly string path = ServiceFolder.PathOf(name + ".json");
    private T? state;
    private Task writing = Task.CompletedTask;

    /// <summary>What the disk has refused to take.</summary>
    private volatile byte[]? unwritten;

    private string BackupPath => path + ".backup";

    /// <summary>Read on first use. A file that is missing or unreadable gives way to the one before it, or else to a new state.</summary>
    public T State => state ??= Begin();

    /// <summary>Writes the state without making the frame wait for the disk; the end of the game does wait.</summary>
    public void Save()
    {
        byte[] content = JsonSerializer.SerializeToUtf8Bytes(State, Format);
        App app = App.Current;
        writing = writing.ContinueWith(_ => Write(content, app), TaskScheduler.Default);
    }

    /// <summary>Writes the state and waits, for what has to be on the disk before the game hears of it.</summary>
    public void SaveNow()
    {
        Save();
        writing.Wait();
    }

    void IDisposable.Dispose()
    {
        writing.Wait();
        if (unwritten is { } content)
            Write(content, App.Current);
    }

    private T Begin()
    {
        Session.Set(this);
        return Read(path) ?? Read(BackupPath) ?? new T();
    }

    private static T? Read(string path)
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), Format) : null;
        }
        catch (Exception error) when (error is JsonException || SafeFile.IsRefusal(error))
        {
            SafeFile.SetDamagedAside(path, error);
            return null;
        }
    }

    private void Write(byte[] content, App app)
    {
        try
        {
            SafeFile.Write(path, content, BackupPath);
            unwritten = null;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            unwritten = content;
            app.Post(() => Log.Warning($"The service file \"{name}\" could not be written: {error.Message}"));
        }
    }
}

/// <summary>Where the stand-ins keep their files.</summary>
public static class ServiceFolder
{
    public const string Name = "services";

    [ProcessWide("Read-only once used, and it caches what is costly to find out about a type.")]
    internal static readonly JsonSerializerOptions Format =
        new() { IncludeFields = true, RespectNullableAnnotations = true, Converters = { new ForgivingLists() } };

    public static string PathOf(string fileName) => Path.Combine(App.Current.Options.DataFolder, Name, fileName);
}
