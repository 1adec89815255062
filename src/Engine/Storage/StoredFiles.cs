using System.Collections.Concurrent;

namespace Harborbite.Engine.Storage;

/// <summary>
/// What the player's files hold when the game starts. They are read ahead on another thread, and the game does not begin before it has them
/// all: a file that cannot be read now is neither damaged nor missing, and must not give way to a new one.
/// </summary>
public sealed class StoredFiles : IPending
{
    private readonly Disk disk = Session.Get<Disk>();
    private readonly string folder = App.Current.Options.DataFolder;
    private readonly List<string> patterns = [];
    private readonly ConcurrentDictionary<string, byte[]> contents = new();
    private Task<string?> reading = Task.FromResult<string?>(null);

    public StoredFiles() => Expect(SettingsFile.Name, SettingsFile.Name + SafeFile.BackupSuffix, SecretStore.Folder + "/*");

    /// <summary>Whether the last try is over, with all files or without.</summary>
    public bool IsDone => reading.IsCompleted;

    /// <summary>The first file that was refused to the last try for as long as a player should have to wait without a word.</summary>
    public string? Refused => reading.Result;

    /// <summary>Names files of the data folder that have to be there from the start, with * for a part of the name.</summary>
    public void Expect(params ReadOnlySpan<string> files) => patterns.AddRange(files);

    /// <summary>Begins to read what has not been read yet.</summary>
    public void Read() => reading = Task.Run(ReadAll);

    /// <summary>For a driven game, which cannot speed up the disk: waits for the end of the try, for so long at most.</summary>
    public void GiveTime(TimeSpan atMost) => reading.Wait(atMost);

    /// <summary>The content that was read ahead, if it is still the file's.</summary>
    internal byte[]? Find(string path) => contents.GetValueOrDefault(Path.GetFullPath(path));

    /// <summary>The file is about to change, and with it the one before it.</summary>
    internal void Forget(string path)
    {
        contents.TryRemove(Path.GetFullPath(path), out _);
        contents.TryRemove(Path.GetFullPath(path + SafeFile.BackupSuffix), out _);
    }

    /// <summary>Stops at the first that stays refused: the player should hear of it soon.</summary>
    private string? ReadAll()
    {
        string name = "";
        try
        {
            foreach (string pattern in patterns)
            {
                name = pattern;
                foreach (string path in disk.Insist(Disk.ShortPatience, () => FilesLike(pattern)))
                {
                    name = Path.GetRelativePath(folder, path);
                    if (!contents.ContainsKey(path) && disk.Read(path, Disk.ShortPatience) is { } content)
                        contents[path] = content;
                }
            }
            return null;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            return name;
        }
    }

    private string[] FilesLike(string pattern)
    {
        string place = Path.GetFullPath(Path.Combine(folder, Path.GetDirectoryName(pattern)!));
        try
        {
            return Directory.GetFiles(place, Path.GetFileName(pattern));
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
    }
}
