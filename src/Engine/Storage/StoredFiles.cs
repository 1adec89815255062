using System.Collections.Concurrent;

namespace Harborbite.Engine.Storage;

/// <summary>
/// Decides which copy of each of the player's files counts, and where its changes are written. If another program holds a file when the
/// game begins, the file is "left out": the game goes on without it, and writes its changes to a ".meanwhile" file. So the game never
/// replaces what it has not read.
/// </summary>
public sealed class StoredFiles
{
    private readonly FilePreloader preloader = Session.Get<FilePreloader>();
    private readonly MeanwhileFiles meanwhileFiles = Session.Get<MeanwhileFiles>();
    private readonly ConcurrentDictionary<string, FileState> states = new();
    private bool hasBegun;

    /// <summary>Whether it is clear which files the game begins with.</summary>
    public bool IsSettled => hasBegun || (preloader is { HasStarted: true, IsDone: true } && HeldFile is null);

    /// <summary>The name of a required file that is held. The save comes first, as the player would miss it most.</summary>
    public string? HeldFile => preloader.Required.OrderBy(file => file.OrBackup).FirstOrDefault(IsMissed)?.Name;

    /// <summary>The content of a file that was read ahead, or else of its backup; null if neither can be used.</summary>
    /// <param name="name">The file's name in the data folder.</param>
    public byte[]? Find(string name)
    {
        string path = preloader.PathOf(name);
        return preloader.GetOrAdd(path).Usable ?? preloader.GetOrAdd(path + SafeFile.BackupSuffix).Usable;
    }

    /// <summary>Whether the game knows what the file or its backup holds. That is so, too, if there is neither.</summary>
    /// <param name="name">The file's name in the data folder.</param>
    public bool IsKnown(string name) => !IsLeftOut(preloader.PathOf(name)) || Find(name) is not null;

    /// <summary>Whether the game goes on without the latest content of the file.</summary>
    public bool IsLeftOut(string path)
    {
        path = Path.GetFullPath(path);
        if (StateOf(path).IsBack)
            return false;
        if (preloader.IsHeld(path))
            return true;
        if (preloader.GetOrAdd(path).Usable is null && preloader.IsHeld(path + SafeFile.BackupSuffix))
            return true;

        // Settings take over all changes that were written beside them, in their order. So all of these have to be read first.
        return path == preloader.PathOf(SettingsFile.Name) && FindNewer(path).Any(newer => preloader.GetOrAdd(newer).IsHeld);
    }

    /// <summary>To be called when the game begins. Puts in place what the last start could only write beside its files.</summary>
    public void Begin()
    {
        hasBegun = true;

        // Takes over the ".meanwhile" files of the settings, before these are removed.
        Session.Get<SettingsFile>();
        foreach ((string path, PreloadedFile file) in preloader.Files)
        {
            if (file.HasDraft && !IsLeftOut(path) && !MeanwhileFiles.IsMeanwhile(path))
                FileWriter.For(path).Settle();
            RestoreLost(path, file);
            RemoveOutdated(path, file);
        }
    }

    /// <summary>What earlier starts have written beside the file while it was left out, the newest last.</summary>
    public IEnumerable<byte[]> GetNewerContents(string path) =>
        FindNewer(path).Reverse().Select(newer => preloader.GetOrAdd(newer).Content).OfType<byte[]>();

    /// <summary>What an earlier start has written to the file that now takes the changes; null if that is new.</summary>
    public byte[]? FindContentToContinue(string path) => preloader.GetOrAdd(ChooseWritePath(path)).Content;

    /// <summary>
    /// The other content of a file of which there are two: the one that was held when the game began, or one that an earlier start has
    /// written beside it. Null if there is none, or if it is still held.
    /// </summary>
    public SecondContent? FindSecond(string path)
    {
        PreloadedFile file = preloader.GetOrAdd(path);
        if (IsLeftOut(path))
            return file.Returned is { } returned ? new SecondContent(returned, path) : null;
        string? other = file.Meanwhile.FirstOrDefault(meanwhile => preloader.GetOrAdd(meanwhile) is { IsHeld: false, Content.Length: > 0 });
        return other is null ? null : new SecondContent(preloader.GetOrAdd(other).Content!, other);
    }

    /// <summary>Whether there may have been a second content when the game began, held or not.</summary>
    public bool HadSecond(string path) => IsLeftOut(path) || preloader.GetOrAdd(path).Meanwhile.Count > 0;

    /// <summary>Begins to read a file again that was left out. <see cref="FindSecond"/> then returns its content.</summary>
    public void ReadAgain(string path)
    {
        if (IsLeftOut(path))
            preloader.ReadAgain(path);
    }

    /// <summary>Ends the choice between the content that the game went on with and the second one. The file counts again.</summary>
    /// <param name="write">Writes the content that is kept. Null if the file has it already.</param>
    public void Reunite(string path, SecondContent second, Action? write = null)
    {
        string outdated = second.Path;
        if (second.Path == path)
        {
            outdated = ChooseWritePath(path);
            StateOf(path).IsBack = true;
            preloader.GetOrAdd(path).Content = second.Content;
        }
        preloader.GetOrAdd(path).Returned = null;
        write?.Invoke();
        preloader.GetOrAdd(outdated).Content = [];
        bool hasOthers = preloader.GetOrAdd(path).Meanwhile.Any(meanwhile => !IsMarker(meanwhile));
        FileWriter.Remove(outdated, FileWriter.For(path), leavesEmpty: hasOthers);
    }

    /// <summary>
    /// Returns where changes of the file are written. For a file that is left out, the first call chooses a ".meanwhile" file.
    /// </summary>
    internal string ChooseWritePath(string path)
    {
        path = Path.GetFullPath(path);
        if (MeanwhileFiles.IsMeanwhile(path) || !IsLeftOut(path))
            return path;
        FileState state = StateOf(path);
        lock (state)
            return state.MeanwhilePath ??= ChooseMeanwhilePath(path);
    }

    /// <summary>Gets the content that was read ahead, or null for a file that is held. Returns false if only the disk can tell.</summary>
    internal bool TryGetContent(string path, out byte[]? content)
    {
        content = null;
        if (IsLeftOut(path))
            content = GetNewerContents(path).LastOrDefault();
        content ??= preloader.GetOrAdd(path).Content;
        return !StateOf(path).HasChanged && (content is not null || preloader.IsHeld(path));
    }

    /// <summary>To be called when the file is about to change, and its backup with it: what was read ahead is out of date.</summary>
    internal void NoteChange(string path)
    {
        StateOf(path).HasChanged = true;
        StateOf(path + SafeFile.BackupSuffix).HasChanged = true;
    }

    /// <summary>Returns the file that the last start has written to, unless that is held or out of date; else a new one.</summary>
    private string ChooseMeanwhilePath(string path)
    {
        if (FindNewer(path).FirstOrDefault() is { } newest && !preloader.GetOrAdd(newest).IsHeld)
            return newest;
        return meanwhileFiles.TakeNextPath(path);
    }

    private FileState StateOf(string path) => states.GetOrAdd(Path.GetFullPath(path), _ => new FileState());

    /// <summary>Whether the game would begin without the newest content of a required file.</summary>
    private bool IsMissed(RequiredFile file)
    {
        if (FindNewer(file.Path).FirstOrDefault() is { } newest)
            return preloader.GetOrAdd(newest).IsHeld;
        return file.OrBackup ? !IsKnown(file.Name) : IsLeftOut(file.Path);
    }

    /// <summary>The ".meanwhile" files that are newer than the file itself, the newest first.</summary>
    private IEnumerable<string> FindNewer(string path) => preloader.GetOrAdd(path).Meanwhile
        .TakeWhile(meanwhile => !IsMarker(meanwhile))
        .Where(meanwhile => preloader.GetOrAdd(meanwhile) is { IsHeld: true } or { Content: not null });

    /// <summary>Whether a ".meanwhile" file is empty, which says that all older ones are out of date.</summary>
    private bool IsMarker(string meanwhile) => preloader.GetOrAdd(meanwhile).Content is [];

    /// <summary>Writes a file anew from its ".meanwhile" file, if the program that held it has taken it away.</summary>
    private void RestoreLost(string path, PreloadedFile file)
    {
        bool isLost = file.Content is null && preloader.GetOrAdd(path + SafeFile.BackupSuffix).Content is null;
        if (isLost && !StateOf(path).HasChanged && FindSecond(path) is { } only)
            Reunite(path, only, () => FileWriter.For(path).Replace(only.Content));
    }

    /// <summary>Removes the ".meanwhile" files that are of no more use. Those of a save stay until the player has chosen.</summary>
    private void RemoveOutdated(string path, PreloadedFile file)
    {
        bool isSave = preloader.Required.Any(required => required.IsSave && required.Path == path);
        bool isTakenOver = !isSave && !IsLeftOut(path);
        string[] needed = [.. file.Meanwhile.Where(IsNeeded)];
        foreach (string meanwhile in file.Meanwhile.Except(needed))
        {
            // A marker stays as long as there is anything that it may mark.
            if (needed is [] || !IsMarker(meanwhile))
                FileWriter.Remove(meanwhile, FileWriter.For(path));
        }

        // The file itself counts again, and is newer than what stays.
        if (needed is not [] && !IsLeftOut(path) && FindNewer(path).Any())
            FileWriter.For(meanwhileFiles.TakeNextPath(path)).Replace([]);

        bool IsNeeded(string meanwhile) => !IsMarker(meanwhile) && (!isTakenOver || preloader.GetOrAdd(meanwhile).IsHeld);
    }

    /// <summary>What the game has done with a file since it began.</summary>
    private sealed class FileState
    {
        /// <summary>Whether the game has written the file.</summary>
        public bool HasChanged;

        /// <summary>Whether the file was left out, and counts again.</summary>
        public bool IsBack;

        /// <summary>Where the changes go while the file is left out.</summary>
        public string? MeanwhilePath;
    }
}

/// <summary>The content of a file of which there are two, and where it lies.</summary>
public sealed record SecondContent(byte[] Content, string Path);
