using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Harborbite.Engine.Storage;

/// <summary>
/// Reads the player's files on another thread while the splash is shown, so that no later frame waits for the disk. Also notes which files
/// another program holds. <see cref="StoredFiles"/> then decides what the game goes on with.
/// </summary>
public sealed class FilePreloader : IPending
{
    private readonly Disk disk = Session.Get<Disk>();
    private readonly MeanwhileFiles meanwhileFiles = Session.Get<MeanwhileFiles>();
    private readonly string dataFolder = Path.GetFullPath(Path.Join(App.Current.Options.DataFolder, "."));
    private readonly List<string> expected = [];
    private readonly List<RequiredFile> required = [];
    private readonly ConcurrentDictionary<string, PreloadedFile> files = new();
    private Task reading = Task.CompletedTask;

    public FilePreloader()
    {
        ForeignSaves = new ForeignSaves(disk, meanwhileFiles, required);
        Expect(SecretStore.Folder + "/*");
        Require(SettingsFile.Name, SettingsFile.IsValid, orBackup: true);
    }

    public bool HasStarted { get; private set; }

    /// <summary>Whether no file is being read at the moment. Some may have been refused.</summary>
    public bool IsDone => reading.IsCompleted;

    internal ForeignSaves ForeignSaves { get; }

    internal IReadOnlyList<RequiredFile> Required => required;

    /// <summary>All files that were found or asked for, by their full paths. Folders are among them.</summary>
    internal IEnumerable<KeyValuePair<string, PreloadedFile>> Files => files;

    /// <summary>Adds files to be read, with their backups. The name is relative to the data folder, and may contain *.</summary>
    public void Expect(string name) => expected.Add(name);

    /// <summary>Adds a file without which the game does not begin unless the player agrees.</summary>
    /// <param name="isValid">Tells whether a content can be used.</param>
    /// <param name="orBackup">Whether the game can begin with the backup instead.</param>
    public void Require(string name, Func<byte[], bool> isValid, bool orBackup = false)
    {
        Expect(name);
        required.Add(new RequiredFile(name, PathOf(name), isValid, orBackup));
    }

    /// <summary>Begins to read the files, unless that has begun already.</summary>
    public void Start()
    {
        if (!HasStarted)
            Read(Disk.ShortTimeout);
    }

    /// <summary>Begins to read the files that have not been read yet.</summary>
    /// <param name="timeout">For how long refused files are tried again, all together.</param>
    public void Read(TimeSpan timeout)
    {
        if (!IsDone)
            return;
        HasStarted = true;
        reading = Task.Run(() => ReadAll(timeout));
    }

    /// <summary>
    /// Blocks until reading has ended, or the time is over. A driven game needs it, as it plays faster than the disk reads.
    /// </summary>
    public void WaitForReads(TimeSpan atMost) => reading.Wait(atMost);

    /// <summary>Begins to read a held file once more, after the game has begun without it.</summary>
    internal void ReadAgain(string path)
    {
        if (IsDone)
            reading = Task.Run(() => ReadReturned(path));
    }

    /// <summary>What is known of a file. A file that was not read counts as missing.</summary>
    internal PreloadedFile GetOrAdd(string path) => files.GetOrAdd(Path.GetFullPath(path), _ => new PreloadedFile());

    /// <summary>Whether another program holds the file. In a folder that cannot be listed, every file may be held.</summary>
    internal bool IsHeld(string path) =>
        GetOrAdd(path).IsHeld || GetOrAdd(Path.GetDirectoryName(path) ?? dataFolder).IsHeld || GetOrAdd(dataFolder).IsHeld;

    internal string PathOf(string name) => Path.GetFullPath(Path.Combine(dataFolder, name));

    private void ReadAll(TimeSpan timeout)
    {
        try
        {
            disk.Retry(timeout, ReadMissing);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // IsHeld tells which files were refused.
        }
    }

    private void ReadMissing()
    {
        var steps = new RefusableSteps();
        foreach (string pattern in expected.Select(PathOf))
        {
            string[] found = [];
            TryRead(Path.GetDirectoryName(pattern)!, () => found = ListFiles(pattern));
            foreach (string path in found)
            {
                TryRead(path, () => Read(path));
                TryRead(path + SafeFile.BackupSuffix, () => Read(path + SafeFile.BackupSuffix));
                GetOrAdd(path).Meanwhile = meanwhileFiles.ListAll(path);
                foreach (string meanwhile in GetOrAdd(path).Meanwhile)
                    TryRead(meanwhile, () => Read(meanwhile));
            }
        }
        steps.ThrowRefusal();

        void TryRead(string path, Action read)
        {
            PreloadedFile file = GetOrAdd(path);
            file.IsHeld = !steps.Try(read);
        }
    }

    /// <summary>
    /// Lists the files with this name, also those of which only a backup, a draft or a ".meanwhile" file is left. Notes which have a draft.
    /// </summary>
    private string[] ListFiles(string pattern)
    {
        // The game has created the folder, but its drive may be away for a moment.
        if (!Directory.Exists(dataFolder))
            throw new IOException("The data folder is away.");
        string folder = Path.GetDirectoryName(pattern)!;
        string name = Path.GetFileName(pattern);
        foreach (string path in SafeFile.FilesLike(folder, "*" + SafeFile.DraftSuffix + "*"))
            GetOrAdd(path).HasDraft = true;

        IEnumerable<string> withBackup = SafeFile.FilesLike(folder, name + SafeFile.BackupSuffix)
            .Select(backup => backup[..^SafeFile.BackupSuffix.Length]);
        IEnumerable<string> withMeanwhile = SafeFile.FilesLike(folder, name + SafeFile.MeanwhileSuffix + "*").Select(MeanwhileFiles.FileOf);
        return [.. SafeFile.FilesLike(folder, name).Union(withBackup).Union(withMeanwhile)];
    }

    /// <summary>Reads the newest copy that is not refused. Throws if a newer one was refused.</summary>
    private void Read(string path)
    {
        PreloadedFile file = GetOrAdd(path);
        if (file is { Content: not null, IsHeld: false })
            return;

        var steps = new RefusableSteps();
        EarlierDrafts.Adopt(disk, path);
        steps.Try(() => ForeignSaves.MoveDraftAside(path));
        file.Content = null;
        foreach (string copy in Disk.CopiesOf(path))
        {
            steps.Try(() => file.Content = ReadCopy(copy));
            if (file.Content is not null)
                break;
        }
        file.IsValid = file.Content is { } content && IsValid(path, content);
        steps.ThrowRefusal();
    }

    private void ReadReturned(string path)
    {
        PreloadedFile held = GetOrAdd(path);
        if (held.Returned is not null)
            return;
        try
        {
            ForeignSaves.MoveDraftAside(path);
            held.Returned = FindUsable(path) ?? FindUsable(path + SafeFile.BackupSuffix);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // It is still held.
        }

        byte[]? FindUsable(string file)
        {
            byte[]? newest = Disk.CopiesOf(file).Select(ReadCopy).FirstOrDefault(content => content is not null);
            return newest is not null && IsValid(file, newest) ? newest : null;
        }
    }

    private byte[]? ReadCopy(string copy)
    {
        byte[]? content = disk.ReadCopy(copy);
        if (content is not null)
            disk.Hashes[copy] = Draft.HashOf(content);
        return content;
    }

    private bool IsValid(string path, byte[] content)
    {
        RequiredFile? rule = required.Find(file => path == file.Path || path == file.Path + SafeFile.BackupSuffix);
        return rule is null || rule.IsValid(content);
    }

    /// <summary>Steps that all run, even if the disk refuses some of them.</summary>
    private sealed class RefusableSteps
    {
        private Exception? firstRefusal;

        /// <summary>Returns false if the disk refuses the step.</summary>
        public bool Try(Action step)
        {
            try
            {
                step();
                return true;
            }
            catch (Exception error) when (SafeFile.IsRefusal(error))
            {
                firstRefusal ??= error;
                return false;
            }
        }

        /// <summary>Throws the first refusal, if there was one.</summary>
        public void ThrowRefusal()
        {
            if (firstRefusal is not null)
                ExceptionDispatchInfo.Throw(firstRefusal);
        }
    }
}
