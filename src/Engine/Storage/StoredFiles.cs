using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Runtime.ExceptionServices;

namespace Harborbite.Engine.Storage;

/// <summary>
/// What the player's files hold when the game starts. They are read ahead on another thread, and the game does not begin before that is
/// over. A file that another program holds is neither damaged nor missing. If the game has to go on without what one holds, it leaves that
/// alone and writes beside it: nothing ever takes the place of what nobody has read. As soon as it can be read, it counts again.
/// </summary>
public sealed class StoredFiles : IPending
{
    private readonly Disk disk = Session.Get<Disk>();
    private readonly string folder = Path.GetFullPath(Path.Join(App.Current.Options.DataFolder, "."));
    private readonly string settings;
    private readonly List<string> expected = [];
    private readonly List<Required> required = [];
    private readonly ConcurrentDictionary<string, Look> looks = new();
    private Task reading = Task.CompletedTask;
    private bool hasRead, hasBegun;

    public StoredFiles()
    {
        settings = PathOf(SettingsFile.Name);
        Expect(SecretStore.Folder + "/*");
        Require(SettingsFile.Name, SettingsFile.MakesSense, orBackup: true);
    }

    /// <summary>Whether the last try is over, with all files or without.</summary>
    public bool IsDone => reading.IsCompleted;

    /// <summary>Whether it is clear with which of them the game goes on.</summary>
    public bool IsSettled => hasBegun || (hasRead && IsDone && Refused is null);

    /// <summary>The file that the player would miss the most if the game began now. One whose backup will not do comes first.</summary>
    public string? Refused => required.OrderBy(file => file.OrBackup).FirstOrDefault(IsMissed)?.File;

    /// <summary>Names files of the data folder that are read ahead with their backups, with * for a part of the name.</summary>
    public void Expect(string files) => expected.Add(files);

    /// <summary>The same for one file without which the game does not begin unasked.</summary>
    /// <param name="makesSense">Whether a content is of use.</param>
    /// <param name="orBackup">Whether the backup would do as well.</param>
    public void Require(string file, Func<byte[], bool> makesSense, bool orBackup = false)
    {
        Expect(file);
        required.Add(new Required(file, PathOf(file), makesSense, orBackup));
    }

    /// <summary>Begins to read what has not been read yet, unless the game can go on without it.</summary>
    /// <param name="patience">For how long refused files are tried, all together: for a short time, unless told.</param>
    public void Read(TimeSpan? patience = null)
    {
        if (!IsDone || IsSettled)
            return;
        hasRead = true;
        reading = Task.Run(() => ReadAll(patience ?? Disk.ShortPatience));
    }

    /// <summary>For a driven game, which cannot speed up the disk: waits for the end of the try, for so long at most.</summary>
    public void GiveTime(TimeSpan atMost) => reading.Wait(atMost);

    /// <summary>What could be read of a file, by its name in the data folder: its own content, or else its backup's.</summary>
    public byte[]? Find(string file) => At(PathOf(file)).Usable ?? At(PathOf(file) + SafeFile.BackupSuffix).Usable;

    /// <summary>Whether the file or its backup could be read, if there is one.</summary>
    public bool IsKnown(string file) => !IsLeftOut(PathOf(file)) || Find(file) is not null;

    /// <summary>Whether the game goes on without what the file holds, or without the latest of it.</summary>
    public bool IsLeftOut(string path)
    {
        path = Path.GetFullPath(path);
        Look look = At(path);
        return !look.IsReunited && (IsHeld(path) || (look.Usable is null && IsHeld(path + SafeFile.BackupSuffix)) || HasYetToJoin());

        // Settings take over all that was written beside them, one after the other.
        bool HasYetToJoin() => path == settings && GoingOn(look).Any(line => At(line).IsHeld);
    }

    /// <summary>To be called when the game begins. What the last start had to leave beside its files takes its place.</summary>
    public void Begin()
    {
        hasBegun = true;

        // What was set while the settings could not be read joins them, before it goes.
        Session.Get<SettingsFile>();
        foreach ((string path, Look look) in looks)
        {
            if (look.HasDraft && !IsLeftOut(path) && !IsBeside(path))
                FileWriter.For(path).Settle();

            // Whoever held the file may have taken it away.
            if (look is { Content: null, HasChanged: false } && At(path + SafeFile.BackupSuffix).Content is null
                && FindSecond(path) is { } only)
                Reunite(path, only, () => FileWriter.For(path).Replace(only.Content));

            TidyUp(path, look.Lines);
        }
    }

    /// <summary>What earlier starts have written beside the file since that counted last. The newest comes last.</summary>
    public IEnumerable<byte[]> Meanwhile(string path) => GoingOn(At(path)).Reverse().Select(line => At(line).Content).OfType<byte[]>();

    /// <summary>What an earlier start has left at the place where a file that is left out is written.</summary>
    public byte[]? AtPlaceOf(string path) => At(PlaceOf(path)).Content;

    /// <summary>
    /// What there is of a file beside the content that the game goes on with: what another program held at the start, or what an earlier
    /// start wrote meanwhile. Null if there is nothing, or if it is still held.
    /// </summary>
    public SecondContent? FindSecond(string path)
    {
        if (IsLeftOut(path))
            return At(path).Returned is { } returned ? new SecondContent(returned, path) : null;
        return At(path).Lines.FirstOrDefault(line => At(line) is { IsHeld: false, Content.Length: > 0 }) is { } line
            ? new SecondContent(At(line).Content!, line)
            : null;
    }

    /// <summary>Whether there was any of that when the game began, held or not.</summary>
    public bool HadSecond(string path) => IsLeftOut(path) || At(path).Lines.Any();

    /// <summary>Begins to look whether a file that was left out can be read by now.</summary>
    public void LookAgain(string path)
    {
        if (IsDone && IsLeftOut(path))
            reading = Task.Run(() => At(path).Returned ??= ReadAgain(path));
    }

    /// <summary>The player has chosen between the content that the game went on with and the second, and both are one file again.</summary>
    /// <param name="write">Writes the one that he keeps.</param>
    public void Reunite(string path, SecondContent second, Action write)
    {
        string over = second.Place == path ? PlaceOf(path) : second.Place;
        (At(path).IsReunited, At(path).Returned) = (At(path).IsReunited || second.Place == path, null);
        write();
        At(over).Content = [];
        FileWriter.Remove(over, FileWriter.For(path), leavesEmpty: At(path).Lines.Any(line => At(line).Content is not []));
    }

    /// <summary>Where a file is written: beside what nobody has read.</summary>
    internal string PlaceOf(string path)
    {
        if (IsBeside(path) || !IsLeftOut(path))
            return path;
        Look look = At(path);
        lock (look)
            return look.Place ??= NewestLine(look) is { } line && !At(line).IsHeld ? line : NextLine(path, look.Lines);
    }

    /// <summary>Answers the content that was read ahead, if it is still the file's, and null for a file that is held.</summary>
    internal bool TryFind(string path, out byte[]? content)
    {
        Look look = At(path);
        content = look.Content;
        if (IsLeftOut(path))
            content = GoingOn(look).Select(line => At(line).Content).FirstOrDefault(later => later is not null) ?? content;
        return !look.HasChanged && (content is not null || IsHeld(path));
    }

    /// <summary>
    /// Before a draft takes the file's place: what somebody has put there since the game knew it is kept beside it. The next start lets the
    /// player choose.
    /// </summary>
    internal void KeepStranger(string path, string draft)
    {
        if (!IsChosen(path) || !IsStranger(path, draft))
            return;
        KeepBeside(path, path);
    }

    /// <summary>The file is about to change, and with it the one before it.</summary>
    internal void Forget(string path) => At(path).HasChanged = At(path + SafeFile.BackupSuffix).HasChanged = true;

    private string PathOf(string file) => Path.GetFullPath(Path.Combine(folder, file));

    private Look At(string path) => looks.GetOrAdd(Path.GetFullPath(path), _ => new Look());

    /// <summary>In a folder that cannot be looked at, each file may be there.</summary>
    private bool IsHeld(string path) => At(path).IsHeld || At(Path.GetDirectoryName(path) ?? folder).IsHeld || At(folder).IsHeld;

    /// <summary>The newest is what was written beside it, if there is any.</summary>
    private bool IsMissed(Required file) =>
        NewestLine(At(file.Path)) is { } line ? At(line).IsHeld
        : file.OrBackup ? !IsKnown(file.File)
        : IsLeftOut(file.Path);

    /// <summary>Whether the player chooses between two contents of the file, as he does only between saves.</summary>
    private bool IsChosen(string path) => required.Exists(file => file.Path == path && !file.OrBackup);

    /// <summary>Removes what was written beside a file and is over.</summary>
    private void TidyUp(string path, ImmutableArray<string> lines)
    {
        bool isOver = !IsLeftOut(path) && !IsChosen(path);
        string[] open = [.. lines.Where(line => At(line).Content is not [] && (!isOver || At(line).IsHeld))];
        foreach (string line in lines.Except(open).Where(line => open is [] || At(line).Content is not []))
            FileWriter.Remove(line, FileWriter.For(path));

        // As long as some is left, an empty one says that the file itself has counted since.
        if (open is not [] && !IsLeftOut(path) && NewestLine(At(path)) is not null)
            FileWriter.For(NextLine(path, lines)).Replace([]);
    }

    private string? NewestLine(Look look) => GoingOn(look).FirstOrDefault();

    /// <summary>What was written beside a file since that counted last, the newest first. A crash may have left nothing of it.</summary>
    private IEnumerable<string> GoingOn(Look look) =>
        look.Lines.TakeWhile(line => At(line).Content is not []).Where(line => At(line) is { IsHeld: true } or { Content: not null });

    /// <summary>
    /// A name that this start has not given yet: what has one may still have to be written, or removed, while another program holds it.
    /// </summary>
    private string NextLine(string path, ImmutableArray<string> lines)
    {
        Look look = At(path);
        lock (look)
        {
            look.LastLine = Math.Max(look.LastLine, NumberOf(lines.FirstOrDefault(path + SafeFile.MeanwhileSuffix))) + 1;
            return path + SafeFile.MeanwhileSuffix + look.LastLine;
        }
    }

    private static int NumberOf(string line) =>
        int.TryParse(line[(FileOf(line).Length + SafeFile.MeanwhileSuffix.Length)..], out int number) ? number : 0;

    private static bool IsBeside(string path) => FileOf(path) != path;

    /// <summary>The file itself, or the one beside which this was written.</summary>
    private static string FileOf(string path) => path.LastIndexOf(SafeFile.MeanwhileSuffix) is >= 0 and var end ? path[..end] : path;

    private void ReadAll(TimeSpan patience)
    {
        try
        {
            disk.Insist(patience, ReadMissing);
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
        foreach (string path in expected.Select(PathOf))
        {
            string[] files = [];
            Try(Path.GetDirectoryName(path)!, () => files = FilesLike(path));
            foreach (string file in files)
            {
                Try(file, () => Read(file));
                Try(file + SafeFile.BackupSuffix, () => Read(file + SafeFile.BackupSuffix));
                foreach (string line in At(file).Lines = LinesOf(file))
                    Try(line, () => Read(line));
            }
        }
        if (refusal is not null)
            ExceptionDispatchInfo.Throw(refusal);

        void Try(string path, Action read)
        {
            try
            {
                read();
                At(path).IsHeld = false;
            }
            catch (Exception error) when (SafeFile.IsRefusal(error))
            {
                At(path).IsHeld = true;
                refusal ??= error;
            }
        }
    }

    /// <summary>Also those of which there is only a backup, or what was written beside them.</summary>
    private string[] FilesLike(string path)
    {
        // The host has made it, but its drive may be away for a moment.
        if (!Directory.Exists(folder))
            throw new IOException("The data folder is away.");
        (string place, string pattern) = (Path.GetDirectoryName(path)!, Path.GetFileName(path));
        foreach (string file in SafeFile.FilesLike(place, "*" + SafeFile.DraftSuffix + "*"))
            At(file).HasDraft = true;
        IEnumerable<string> backups = SafeFile.FilesLike(place, pattern + SafeFile.BackupSuffix);
        return
        [
            .. SafeFile.FilesLike(place, pattern)
                .Union(backups.Select(backup => backup[..^SafeFile.BackupSuffix.Length]))
                .Union(SafeFile.FilesLike(place, pattern + SafeFile.MeanwhileSuffix + "*").Select(FileOf)),
        ];
    }

    private static ImmutableArray<string> LinesOf(string path) =>
    [
        .. SafeFile.FilesLike(Path.GetDirectoryName(path)!, Path.GetFileName(path) + SafeFile.MeanwhileSuffix + "*")
            .OrderByDescending(NumberOf),
    ];

    /// <summary>The newest copy that can be read is what there is of the file. As long as a newer one cannot, the file is held.</summary>
    private void Read(string path)
    {
        Look look = At(path);
        if (look is { Content: not null, IsHeld: false })
            return;
        EarlierDrafts.Adopt(disk, path);
        Exception? refusal = null;
        Try(() => MakeWayForStranger(path));
        look.Content = null;
        foreach (string copy in Disk.CopiesOf(path).TakeWhile(_ => look.Content is null))
            Try(() => look.Content = ReadCopy(copy));
        look.MakesSense = look.Content is { } content && MakesSense(path, content);
        if (refusal is not null)
            ExceptionDispatchInfo.Throw(refusal);

        void Try(Action read)
        {
            try
            {
                read();
            }
            catch (Exception error) when (SafeFile.IsRefusal(error))
            {
                refusal ??= error;
            }
        }
    }

    /// <summary>
    /// Somebody has put another file in the place of the one that its drafts follow: the player has brought it from elsewhere, or a program
    /// has that synchronises folders. So the newest counts as written beside it, and he chooses.
    /// </summary>
    private void MakeWayForStranger(string path)
    {
        if (!IsChosen(path) || Draft.NewestOf(disk, path) is not { } newest || !IsStranger(path, newest))
            return;
        foreach (string other in Draft.AllOf(path).Where(draft => draft != newest))
            disk.Delete(other);
        KeepBeside(path, newest);
    }

    /// <summary>
    /// Moves a content of the file beside it. An empty one after that says that the file itself has counted since. It is no draft: a
    /// program that cleans up might take that away, and what was moved would pass for the latest progress while the file is held.
    /// </summary>
    private void KeepBeside(string path, string content)
    {
        string line = NextLine(path, LinesOf(path));
        disk.Move(content, line);
        File.WriteAllBytes(NextLine(path, [line]), []);
    }

    private byte[]? ReadCopy(string copy)
    {
        byte[]? content = disk.ReadCopy(copy);
        if (content is not null)
            disk.Prints[copy] = Draft.PrintOf(content);
        return content;
    }

    private bool IsStranger(string path, string draft) =>
        disk.ReadCopy(path) is { } found && Draft.IsStranger(found, draft) && MakesSense(path, found);

    private byte[]? ReadAgain(string path)
    {
        try
        {
            MakeWayForStranger(path);
            return new[] { path, path + SafeFile.BackupSuffix }
                .Select(file => Disk.CopiesOf(file).Select(ReadCopy).FirstOrDefault(content => content is not null))
                .FirstOrDefault(content => content is not null && MakesSense(path, content));
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            return null;
        }
    }

    private bool MakesSense(string path, byte[] content) =>
        required.Find(file => path == file.Path || path == file.Path + SafeFile.BackupSuffix)?.MakesSense(content) != false;

    private sealed record Required(string File, string Path, Func<byte[], bool> MakesSense, bool OrBackup);

    /// <summary>What is known of a file, or of a folder, since the start.</summary>
    private sealed class Look
    {
        /// <summary>The newest that could be read.</summary>
        public byte[]? Content;

        public bool MakesSense;

        /// <summary>There is something that cannot be read, and it is newer.</summary>
        public bool IsHeld;

        public bool HasDraft;

        /// <summary>The game has written the file since.</summary>
        public bool HasChanged;

        /// <summary>What the game had gone on without.</summary>
        public byte[]? Returned;

        public bool IsReunited;

        /// <summary>What was written beside it while it was held, the newest first. After an empty one the file counted again.</summary>
        public ImmutableArray<string> Lines = [];

        /// <summary>The highest number that one of them has been given.</summary>
        public int LastLine;

        /// <summary>Where it is written as long as it is left out.</summary>
        public string? Place;

        public byte[]? Usable => MakesSense ? Content : null;
    }
}

/// <summary>A second content of a file, and where it lies.</summary>
public sealed record SecondContent(byte[] Content, string Place);
