using System.Text.Json;
using Harborbite.Engine.Storage;

namespace Harborbite.Services;

/// <summary>What a stand-in remembers between starts: one JSON file in the folder "services", beside the save and never in it.</summary>
public sealed class ServiceFile<T>(string name)
    where T : class, new()
{
    private static JsonSerializerOptions Format => ServiceFolder.Format;

    private readonly string path = ServiceFolder.PathOf(name + ".json");
    private T? state;

    private string BackupPath => path + ".backup";

    /// <summary>Read on first use. A file that is missing or unreadable gives way to the one before it, or else to a new state.</summary>
    public T State => state ??= Read(path) ?? Read(BackupPath) ?? new T();

    /// <summary>Writes the state without making the frame wait for the disk; the end of the game does wait.</summary>
    public void Save() => FileWriter.For(path).Replace(JsonSerializer.SerializeToUtf8Bytes(State, Format), BackupPath);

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
