using System.Text.Json;
using Harborbite.Engine.Storage;
using Harborbite.Services.Accounts;

namespace Harborbite.Services;

/// <summary>What a stand-in remembers between starts: one JSON file in the folder "services", beside the save and never in it.</summary>
/// <param name="isAwaited">Whether an answer waits until a change is on the disk.</param>
public sealed class ServiceFile<T>(string name, bool isAwaited = false)
    where T : class, new()
{
    private static JsonSerializerOptions Format => ServiceFolder.Format;

    private static StoredFiles Files => Session.Get<StoredFiles>();

    private readonly string path = ServiceFolder.PathOf(name + ServiceFolder.Extension);
    private T? state;

    /// <summary>Read on first use. A file that is missing or damaged gives way to the one before it, or else to a new state.</summary>
    public T State => state ??= Read(path) ?? Read(path + SafeFile.BackupSuffix) ?? new T();

    /// <summary>Whether another program keeps the latest state from being read. Whatever is saved now will be forgotten.</summary>
    public bool IsLeftOut => Files.IsLeftOut(path);

    /// <summary>Tries once more to read a file that is left out, and calls back in a later frame.</summary>
    public void ReadAgain(ServiceLine line, Action next)
    {
        FilePreloader preloader = Session.Get<FilePreloader>();
        Files.ReadAgain(path);
        line.When(() => preloader.IsDone, () =>
        {
            if (IsLeftOut && Files.FindSecond(path) is { } latest)
            {
                Files.Reunite(path, latest);
                state = null;
            }
            next();
        });
    }

    /// <summary>Writes the state without making the frame wait for the disk; the end of the game does wait.</summary>
    public FileWrite Save() =>
        FileWriter.For(path, isAwaited).Replace(JsonSerializer.SerializeToUtf8Bytes(State, Format), keepsBackup: true);

    private static T? Read(string path)
    {
        FileWriter file = FileWriter.For(path);
        try
        {
            return file.Read() is { } content ? JsonSerializer.Deserialize<T>(content, Format) : null;
        }
        catch (JsonException error)
        {
            file.SetAside(error.Message);
            return null;
        }
    }
}

/// <summary>Where the stand-ins keep their files.</summary>
public static class ServiceFolder
{
    public const string Name = "services";

    internal const string Extension = ".json";

    [ProcessWide("Read-only once used, and it caches what is costly to find out about a type.")]
    internal static readonly JsonSerializerOptions Format =
        new() { IncludeFields = true, RespectNullableAnnotations = true, Converters = { new LenientLists() } };

    /// <summary>Has the game begin with what the stand-ins remember in memory.</summary>
    public static void ReadAhead()
    {
        FilePreloader files = Session.Get<FilePreloader>();
        files.Expect($"{Name}/*{Extension}");
        files.Require(AccountBook.FilePath, content => content.Length > 0, orBackup: true);
    }

    public static string PathOf(string fileName) => Path.Combine(App.Current.Options.DataFolder, Name, fileName);
}
