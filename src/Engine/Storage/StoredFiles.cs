using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Harborbite.Engine.Storage;

/// <summary>
/// What the player's files hold when the game starts. They are read ahead on another thread, and the game does not begin before that is
/// over. A file that cannot be read now is neither damaged nor missing: it is kept before anything is written in its place, and the game
/// does not begin without it unasked if it is one that the player would miss.
/// </summary>
public sealed class StoredFiles : IPending
{
    private readonly Disk disk = Session.Get<Disk>();
    private readonly string folder = App.Current.Options.DataFolder;
    private readonly List<Expected> expected = [];
    private readonly List<string> requiredOrBackup = [SettingsFile.Name];

    /// <summary>By the full path: null for a file, or a whole folder, that cannot be read now.</summary>
    private readonly ConcurrentDictionary<string, byte[]?> contents = new();

    private volatile string? missed;
    private bool isTidy;
    private Task reading = Task.CompletedTask;

    public StoredFiles() => Expect(SettingsFile.Name, SettingsFile.Name + SafeFile.BackupSuffix, SecretStore.Folder + "/*");

    /// <summary>Whether the last try is over, with all files or without.</summary>
    public bool IsDone => reading.IsCompleted;

    /// <summary>
    /// The first file that the player would miss, and that was refused for as long as he should have to wait without a word.
    /// </summary>
    public string? Refused => missed is { } path && IsRefused(path)
        ? Path.GetRelativePath(folder, path)
        : requiredOrBackup.Find(IsRefusedWithItsBackup);

    /// <summary>Names files of the data folder that are read ahead, with * for a part of the name.</summary>
    public void Expect(params ReadOnlySpan<string> files)
    {
        foreach (string pattern in files)
            expected.Add(new Expected(pattern, IsMissed: false));
    }

    /// <summary>The same for files that hold what the player has achieved.</summary>
    public void Require(string files) => expected.Add(new Expected(files, IsMissed: true));

    /// <summary>
    /// The same for one expected file that tells who the player is, and whose backup would do as well: nobody should become another by a
    /// program that looks at both.
    /// </summary>
    public void RequireOrBackup(string file) => requiredOrBackup.Add(file);

    /// <summary>Begins to read what has not been read yet.</summary>
    public void Read() => reading = Task.Run(ReadAll);

    /// <summary>For a driven game, which cannot speed up the disk: waits for the end of the try, for so long at most.</summary>
    public void GiveTime(TimeSpan atMost) => reading.Wait(atMost);

    /// <summary>Whether the file is there and could be read, by its name in the data folder.</summary>
    public bool HasRead(string name) => contents.GetValueOrDefault(Path.GetFullPath(Path.Combine(folder, name))) is not null;

    /// <summary>Whether the file could not be read, though there may be one.</summary>
    public bool IsRefused(string path)
    {
        string full = Path.GetFullPath(path);
        return (contents.TryGetValue(full, out byte[]? content) && content is null) || contents.ContainsKey(Path.GetDirectoryName(full)!);
    }

    /// <summary>Answers the content that was read ahead, if it is still the file's, and null for a file that is refused.</summary>
    internal bool TryFind(string path, out byte[]? content) =>
        contents.TryGetValue(Path.GetFullPath(path), out content) || IsRefused(path);

    /// <summary>The file is about to change, and with it the one before it.</summary>
    internal void Forget(string path)
    {
        foreach (string changing in (string[])[path, path + SafeFile.BackupSuffix])
        {
            if (contents.TryRemove(Path.GetFullPath(changing), out byte[]? content) && content is null)
                SafeFile.SetDamagedAside(changing, "it could not be read.");
        }
    }

    private bool IsRefusedWithItsBackup(string name)
    {
        string[] versions = [name, name + SafeFile.BackupSuffix];
        return !Array.Exists(versions, HasRead) && Array.Exists(versions, version => IsRefused(Path.Combine(folder, version)));
    }

    /// <summary>All files share one patience: the player should hear of trouble soon.</summary>
    private void ReadAll()
    {
        if (!Interlocked.Exchange(ref isTidy, true))
            expected.Select(files => PlaceOf(files.Pattern)).Distinct().ToList().ForEach(PutDraftsInPlace);
        try
        {
            disk.Insist(Disk.ShortPatience, ReadMissing);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // What was refused is noted.
        }
    }

    /// <summary>Tries every file, and only then throws the first refusal.</summary>
    private void ReadMissing()
    {
        Exception? refusal = null;
        missed = null;
        foreach ((string pattern, bool isMissed) in expected)
        {
            string place = PlaceOf(pattern);
            string[] files = [];
            Try(place, () => files = SafeFile.FilesLike(place, Path.GetFileName(pattern)), isMissed);
            foreach (string path in files)
                Try(path, () => Read(path), isMissed);
        }
        if (refusal is not null)
            ExceptionDispatchInfo.Throw(refusal);

        void Try(string path, Action read, bool isMissed)
        {
            try
            {
                read();
                if (IsRefused(path))
                    contents.TryRemove(path, out _);
            }
            catch (Exception error) when (SafeFile.IsRefusal(error))
            {
                contents[path] = null;
                missed ??= isMissed ? path : null;
                refusal ??= error;
            }
        }
    }

    private string PlaceOf(string pattern) => Path.GetDirectoryName(Path.GetFullPath(Path.Combine(folder, pattern)))!;

    /// <summary>Has the files hold by themselves what the last start had to leave beside them.</summary>
    private void PutDraftsInPlace(string place)
    {
        try
        {
            foreach (string path in Draft.FilesIn(place))
            {
                disk.Touching?.Invoke(path);
                Draft.PutNewestInPlace(path);
            }
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // They are read from where they are.
        }
    }

    private void Read(string path)
    {
        if (contents.GetValueOrDefault(path) is null && disk.Read(path, patience: default) is { } content)
            contents[path] = content;
    }

    private readonly record struct Expected(string Pattern, bool IsMissed);
}
