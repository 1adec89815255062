namespace Harborbite.Engine.Storage;

/// <summary>
/// Writes one file without making a frame wait for the disk. All files of a start are written in the order of their changes: a crash never
/// keeps a later change and loses an earlier one. The end of the game waits until everything is written.
/// </summary>
public sealed class FileWriter : IPending
{
    private readonly DiskQueue queue;
    private readonly Disk disk = Session.Get<Disk>();
    private readonly StoredFiles stored = Session.Get<StoredFiles>();
    private readonly ForeignSaves foreignSaves = Session.Get<FilePreloader>().ForeignSaves;
    private readonly App app = App.Current;
    private readonly List<Action> whenDone = [];
    private volatile Exception? failure;
    private readonly string path;
    private byte[]? coming;
    private int lastNumber;
    private int lastEnded;

    internal FileWriter(string path, DiskQueue queue)
    {
        this.path = path;
        this.queue = queue;
    }

    public bool IsBusy => !IsDone;

    /// <summary>Whether all that was written so far is safe on the disk, or refused by it.</summary>
    public bool IsDone => HasEnded(Volatile.Read(ref lastNumber));

    /// <summary>Whether this start has changed the file.</summary>
    public bool IsUsed => Volatile.Read(ref lastNumber) > 0;

    /// <summary>The content that is being written; null if there is none.</summary>
    public byte[]? PendingContent => Volatile.Read(ref coming);

    /// <summary>
    /// The reason why the disk did not take the latest write; null if it did. The end of the game tries that once more. A file that another
    /// program holds is no failure, as the next start finds the draft.
    /// </summary>
    public Exception? Failure => failure;

    /// <summary>Whether something in the game waits for the end of a write. A driven game then gives the disk time.</summary>
    public bool IsAwaited { get; internal set; }

    /// <summary>Where changes go: to the file, or to a ".meanwhile" file while that is left out.</summary>
    internal string WritePath => stored.ChooseWritePath(path);

    /// <summary>Returns this start's one writer of the file.</summary>
    public static FileWriter For(string path, bool isAwaited = false) => Session.Get<DiskQueue>().GetOrAddWriter(path, isAwaited);

    /// <summary>Does something to a file, after all earlier changes. Unlike <see cref="Begin"/>, it is never skipped.</summary>
    public static void Once(string path, Action<Disk> write)
    {
        var writer = new FileWriter(Path.GetFullPath(path), Session.Get<DiskQueue>());
        writer.Add(new FileAction(writer, write));
    }

    /// <summary>
    /// Returns the file's newest content, even if the disk does not have it yet. Returns null if there is no file, or if the game has begun
    /// without it.
    /// </summary>
    /// <exception cref="IOException">The file cannot be read now, so nobody knows what it holds. Other refusals are thrown too.</exception>
    public byte[]? Read()
    {
        if (PendingContent is { } newest)
            return newest;
        if (!app.Options.KeepsFiles)
            return null;
        return stored.TryGetContent(path, out byte[]? content) ? content : disk.Read(WritePath, Disk.ShortTimeout);
    }

    /// <summary>The same as text, to be read line by line.</summary>
    public TextReader? OpenText() => Read() is { } content ? new StreamReader(new MemoryStream(content)) : null;

    /// <summary>Gives the file new content, and creates its folder if need be.</summary>
    /// <param name="keepsBackup">Whether the previous content is kept as a backup.</param>
    public FileWrite Replace(byte[] content, bool keepsBackup = false)
    {
        Volatile.Write(ref coming, content);
        return Add(CreateNewContent(() => content, keepsBackup, ownerOnly: false));
    }

    /// <summary>The same with content that takes long to make. It is made on another thread.</summary>
    public FileWrite Replace(Func<byte[]> encode, bool keepsBackup = false, bool ownerOnly = false)
    {
        Volatile.Write(ref coming, null);
        return Add(CreateNewContent(encode, keepsBackup, ownerOnly));
    }

    /// <summary>
    /// Does something else to the file, on another thread. If the disk is slow and several writes wait, only the newest is done. A write
    /// that is refused is done again from its beginning.
    /// </summary>
    public void Begin(Action<Disk> write)
    {
        Volatile.Write(ref coming, null);
        Add(new FileAction(this, write));
    }

    /// <summary>Calls back in a later frame, when all that was written so far is safe or refused.</summary>
    public void WhenDone(Action next)
    {
        whenDone.Add(next);
        if (IsDone)
            app.Post(CallBack);
    }

    /// <summary>Blocks until all that was written so far, to this file and to others, is safe or refused.</summary>
    public void Wait() => queue.Wait();

    /// <summary>Keeps a damaged file under another name, before anything replaces it.</summary>
    public void SetAside(string reason)
    {
        if (Read() is not { } content)
            return;
        string damaged = WritePath;
        Once(damaged, disk =>
        {
            string? keptPath = KeepDamaged(disk, damaged, content);
            foreach (string copy in Disk.CopiesOf(damaged))
            {
                bool isDamaged = disk.ReadCopy(copy)?.SequenceEqual(content) == true;
                if (isDamaged)
                    Draft.TryDelete(disk, copy);
            }
            if (keptPath is not null)
                app.Post(() => Log.Warning($"{Path.GetFileName(path)} is of no use and is kept as {Path.GetFileName(keptPath)}: {reason}"));
        });
    }

    /// <summary>Deletes a file whose content another file has taken over, unless writing that has failed.</summary>
    /// <param name="leavesEmpty">Whether an empty file stays, to mark older files as out of date.</param>
    internal static void Remove(string path, FileWriter successor, bool leavesEmpty = false)
    {
        var writer = new FileWriter(path, Session.Get<DiskQueue>());
        writer.Add(new Removal(writer, successor, leavesEmpty));
    }

    /// <summary>Replaces the file with the draft of an earlier start, unless this start has written the file already.</summary>
    internal void Settle()
    {
        if (!IsUsed)
            queue.Add(new LeftDraft(this));
    }

    /// <summary>Replaces the file with a draft. A foreign save that lies in the file's place is kept.</summary>
    internal void PutInPlace(string draft, bool keepsBackup)
    {
        string target = Draft.FileOf(draft);
        foreignSaves.MoveSaveAside(target, draft);
        Draft.PrepareReplace(disk, draft, target, keepsBackup);
        lock (disk.ReplaceLock)
        {
            // Another one may have come while the old backup was deleted.
            foreignSaves.MoveSaveAside(target, draft);
            Draft.PutInPlace(disk, draft, target, keepsBackup);
        }
    }

    internal int NextNumber() => Interlocked.Increment(ref lastNumber);

    internal void End(int number, Exception? outcome)
    {
        // A newer write may have ended first.
        if (number < lastEnded)
            return;

        // Only the game's thread may write to the log.
        if (outcome is not null && failure is null)
            app.Post(() => Report(outcome));
        failure = outcome;
        Volatile.Write(ref lastEnded, number);
        if (IsDone)
            app.Post(CallBack);
    }

    internal bool HasEnded(int number) => Volatile.Read(ref lastEnded) >= number;

    /// <summary>Frees the content that was being written, unless a newer one has replaced it.</summary>
    internal void Forget(byte[]? content) => Interlocked.CompareExchange(ref coming, null, content);

    /// <summary>Writes the content to a new ".damaged" file, and returns its path. Returns null if an earlier start has done so.</summary>
    private static string? KeepDamaged(Disk disk, string path, byte[] content)
    {
        string stem = path + SafeFile.DamagedSuffix;
        string keptPath = SafeFile.UnusedName(stem);
        if (SafeFile.FilesLike(Path.GetDirectoryName(path)!, Path.GetFileName(stem) + "*").Any(HasContent))
            return null;
        disk.Write(keptPath, content);
        return keptPath;

        bool HasContent(string file) => new FileInfo(file).Length == content.Length && File.ReadAllBytes(file).SequenceEqual(content);
    }

    /// <summary>A file that is left out needs no backup: it stays as it is.</summary>
    private NewContent CreateNewContent(Func<byte[]> encode, bool keepsBackup, bool ownerOnly) =>
        new(this, encode, keepsBackup && !stored.IsLeftOut(path), ownerOnly);

    private FileWrite Add(FileChange change)
    {
        stored.NoteChange(path);
        queue.Add(change);
        return new FileWrite(this, change.Number);
    }

    private void CallBack()
    {
        if (IsBusy)
            return;
        Action[] due = [.. whenDone];
        whenDone.Clear();
        foreach (Action next in due)
            Log.Guard(next);
    }

    private void Report(Exception error)
    {
        if (SafeFile.IsRefusal(error))
            Log.Warning($"{Path.GetFileName(path)} could not be written: {error.Message}");
        else
            Log.Error(error, path);
    }
}

/// <summary>One write of a file. It is done when its content, or a newer one, is safe on the disk or refused by it.</summary>
public sealed class FileWrite : IPending
{
    private readonly FileWriter writer;
    private readonly int number;

    internal FileWrite(FileWriter writer, int number)
    {
        this.writer = writer;
        this.number = number;
    }

    public bool IsDone => writer.HasEnded(number);

    /// <inheritdoc cref="FileWriter.Failure"/>
    public Exception? Failure => writer.Failure;
}
