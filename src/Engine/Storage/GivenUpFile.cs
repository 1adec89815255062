namespace Harborbite.Engine.Storage;

/// <summary>
/// A file that the game goes on without, as it makes no sense or cannot be read, is kept under a name of its own before anything takes its
/// place. Another program may prevent that, even beyond the end of the game. Then a note beside the file says that it has yet to make room,
/// and by its date tells what was there from what came since.
/// </summary>
internal sealed class GivenUpFile(FileWriter writer, string reason) : FileChange(writer)
{
    private const string NoteSuffix = ".given-up";

    private readonly App app = App.Current;
    private DateTime? latest;

    /// <summary>Does what an earlier start had to leave.</summary>
    public static void MakeRoom(string path)
    {
        if (File.Exists(path + NoteSuffix))
            SetAside(path, DateOfNote(path));
    }

    /// <summary>What is no newer was given up; long ago, if there is no note.</summary>
    public static DateTime DateOfNote(string path) => File.GetLastWriteTimeUtc(path + NoteSuffix);

    public override void Finish(Disk disk)
    {
        string path = Writer.FilePath;
        disk.Writing?.Invoke(path);
        latest ??= Draft.LatestDateOf(path);
        try
        {
            disk.Touching?.Invoke(path);
            if (SetAside(path, latest.Value) is { } kept)
                app.Post(() => Log.Warning($"{Path.GetFileName(path)} is of no use and is kept as {Path.GetFileName(kept)}: {reason}"));
        }
        catch (Exception refusal) when (SafeFile.IsRefusal(refusal))
        {
            using var note = new FileStream(path + NoteSuffix, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite);
            File.SetLastWriteTimeUtc(note.SafeFileHandle, latest.Value);
            IsSafe = true;
            throw;
        }
    }

    /// <summary>Answers where the last version up to this date is kept; null if there is none.</summary>
    private static string? SetAside(string path, DateTime latest)
    {
        string? kept = null;
        foreach (string version in (string[])[.. Draft.NewerThan(path), path])
        {
            if (!File.Exists(version) || File.GetLastWriteTimeUtc(version) > latest)
                continue;
            kept = SafeFile.UnusedName(path + SafeFile.DamagedSuffix);
            File.Move(version, kept);
        }

        // If the note stays, it does no harm: all that comes is newer.
        Draft.Discard(path + NoteSuffix);
        return kept;
    }
}
