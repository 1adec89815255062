namespace Harborbite.Engine.Storage;

/// <summary>
/// Writes one file without making a frame wait for the disk. The files of a start are all written in one row, in the order of the changes,
/// so that a crash leaves none ahead of what came before it; and the end of the game waits until everything is there.
/// </summary>
public sealed class FileWriter : IPending
{
    private readonly DiskQueue queue;
    private readonly Disk disk = Session.Get<Disk>();
    private readonly StoredFiles stored = Session.Get<StoredFiles>();
    private readonly App app = App.Current;
    private readonly List<Action> whenDone = [];
    private volatile Exception? failure;
    private readonly string path;
    private byte[]? coming;
    private int asked;
    private int ended;

    internal FileWriter(string path, DiskQueue queue) => (this.path, this.queue) = (path, queue);

    public bool IsBusy => !IsDone;

    /// <summary>Whether all that was written so far is safe on the disk, or refused by it.</summary>
    public bool IsDone => HasEnded(Volatile.Read(ref asked));

    /// <summary>Whether this start has changed the file.</summary>
    public bool IsUsed => Volatile.Read(ref asked) > 0;

    /// <summary>What is about to become the file's content; null once it is.</summary>
    public byte[]? Coming => Volatile.Read(ref coming);

    /// <summary>
    /// Why the disk did not take the latest write, however often it was tried. The end of the game tries it once more. A file that another
    /// program holds is no failure: the next start finds what was written.
    /// </summary>
    public Exception? Failure => failure;

    /// <summary>Whether the game goes on differently once a write has ended, so that a driven game has to give it time.</summary>
    public bool IsAwaited { get; internal set; }

    /// <summary>Where changes go: beside the file, as long as the game has to do without what it holds.</summary>
    internal string Place => stored.PlaceOf(path);

    /// <summary>This start's one writer of the file.</summary>
    public static FileWriter For(string path, bool isAwaited = false) => Session.Get<DiskQueue>().WriterFor(path, isAwaited);

    /// <summary>Has something done to a file that no later write makes needless, in its turn.</summary>
    public static void Once(string path, Action<Disk> write)
    {
        var writer = new FileWriter(Path.GetFullPath(path), Session.Get<DiskQueue>());
        writer.Add(new FileDeed(writer, write));
    }

    /// <summary>
    /// The file's newest content, whether the disk has it yet or not; null if there is no file, or if the game has begun without it.
    /// </summary>
    /// <exception cref="IOException">It cannot be read now, which says nothing about it; so with the other refusals.</exception>
    public byte[]? Read()
    {
        byte[]? content = Coming;
        if (content is null && app.Options.KeepsFiles && !stored.TryFind(path, out content))
            content = disk.Read(Place, Disk.ShortPatience);
        return content;
    }

    /// <summary>The same as text, to be read line by line.</summary>
    public TextReader? OpenText() => Read() is { } content ? new StreamReader(new MemoryStream(content)) : null;

    /// <summary>Gives the file new content, and creates its folder if need be.</summary>
    /// <param name="keepsBackup">Whether the former content is kept beside it.</param>
    public FileWrite Replace(byte[] content, bool keepsBackup = false)
    {
        Volatile.Write(ref coming, content);
        return Add(NewContent(() => content, keepsBackup, ownerOnly: false));
    }

    /// <summary>The same with content that takes its time to be made, which happens on another thread.</summary>
    public FileWrite Replace(Func<byte[]> encode, bool keepsBackup = false, bool ownerOnly = false)
    {
        Volatile.Write(ref coming, null);
        return Add(NewContent(encode, keepsBackup, ownerOnly));
    }

    /// <summary>
    /// Has something else done to the file, on another thread. Of several writes in a row that pile up behind a slow disk, only the newest
    /// is run. One that is refused is run again, so it must be able to begin anew.
    /// </summary>
    public void Begin(Action<Disk> write)
    {
        Volatile.Write(ref coming, null);
        Add(new FileDeed(this, write));
    }

    /// <summary>Calls back in a later frame, when all that was written so far is safe or refused.</summary>
    public void WhenDone(Action next)
    {
        whenDone.Add(next);
        if (IsDone)
            app.Post(GoOn);
    }

    /// <summary>Waits until all that was written so far, to this file and to others, is safe or refused.</summary>
    public void Wait() => queue.Wait();

    /// <summary>
    /// Keeps a copy of what the file holds, as it is of no use, before anything takes its place. The file itself goes, unless another
    /// program holds it.
    /// </summary>
    public void SetAside(string reason)
    {
        if (Read() is not { } content)
            return;
        string place = Place;
        Once(place, disk =>
        {
            string? kept = Keep(disk, place, content);
            foreach (string copy in Disk.CopiesOf(place).Where(copy => disk.ReadCopy(copy)?.SequenceEqual(content) == true))
                Draft.Discard(disk, copy);
            if (kept is not null)
                app.Post(() => Log.Warning($"{Path.GetFileName(path)} is of no use and is kept as {Path.GetFileName(kept)}: {reason}"));
        });
    }

    /// <summary>Deletes a file that gives way to another, unless the disk has refused what that was to get.</summary>
    /// <param name="leavesEmpty">Whether an empty file stays, as a sign that what is older has given way, too.</param>
    internal static void Remove(string path, FileWriter successor, bool leavesEmpty = false)
    {
        var writer = new FileWriter(path, Session.Get<DiskQueue>());
        writer.Add(new Removal(writer, successor, leavesEmpty));
    }

    /// <summary>What an earlier start had to leave beside the file takes its place, unless there is something newer by now.</summary>
    internal void Settle()
    {
        if (!IsUsed)
            queue.Add(new LeftDraft(this));
    }

    /// <summary>Lets the draft take its file's place, but not that of a save which it does not follow.</summary>
    internal void PutInPlace(string draft, bool keepsBackup)
    {
        string place = Draft.FileOf(draft);
        stored.KeepStranger(place, draft);
        Draft.MakeRoom(disk, draft, place, keepsBackup);
        lock (disk.Exchange)
        {
            // Another may have come meanwhile.
            stored.KeepStranger(place, draft);
            Draft.PutInPlace(disk, draft, place, keepsBackup);
        }
    }

    internal int NextNumber() => Interlocked.Increment(ref asked);

    internal void End(int number, Exception? outcome)
    {
        // A newer write may have overtaken it.
        if (number < ended)
            return;

        // The log belongs to the game's thread.
        if (outcome is not null && failure is null)
            app.Post(() => Report(outcome));
        failure = outcome;
        Volatile.Write(ref ended, number);
        if (IsDone)
            app.Post(GoOn);
    }

    internal bool HasEnded(int number) => Volatile.Read(ref ended) >= number;

    /// <summary>The file has this content now, or will not get it.</summary>
    internal void Forget(byte[]? content) => Interlocked.CompareExchange(ref coming, null, content);

    /// <summary>Null if an earlier start has kept it already.</summary>
    private static string? Keep(Disk disk, string place, byte[] content)
    {
        string stem = place + SafeFile.DamagedSuffix;
        string kept = SafeFile.UnusedName(stem);
        if (SafeFile.FilesLike(Path.GetDirectoryName(place)!, Path.GetFileName(stem) + "*").Any(HoldsIt))
            return null;
        disk.Write(kept, content);
        return kept;

        bool HoldsIt(string earlier) => new FileInfo(earlier).Length == content.Length && File.ReadAllBytes(earlier).SequenceEqual(content);
    }

    /// <summary>What is written beside a file needs no backup: that is the file.</summary>
    private NewContent NewContent(Func<byte[]> encode, bool keepsBackup, bool ownerOnly) =>
        new(this, encode, keepsBackup && !stored.IsLeftOut(path), ownerOnly);

    private FileWrite Add(FileChange change)
    {
        stored.Forget(path);
        queue.Add(change);
        return new FileWrite(this, change.Number);
    }

    private void GoOn()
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

/// <summary>One write of a file. It is done when its content, or a newer one in its place, is safe on the disk or refused by it.</summary>
public sealed class FileWrite : IPending
{
    private readonly FileWriter writer;
    private readonly int number;

    internal FileWrite(FileWriter writer, int number) => (this.writer, this.number) = (writer, number);

    public bool IsDone => writer.HasEnded(number);

    /// <inheritdoc cref="FileWriter.Failure"/>
    public Exception? Failure => writer.Failure;
}
