namespace Harborbite.Engine.Storage;

/// <summary>Writes files so that a crash or a power cut leaves the old content or the new, never a part of either.</summary>
public static class SafeFile
{
    /// <summary>Names the content that a file had before the present one.</summary>
    public const string BackupSuffix = ".backup";

    /// <summary>Followed by a number, this names what was read and makes no sense.</summary>
    public const string DamagedSuffix = ".damaged-";

    // What a full disk answers with on Linux and macOS, and on Windows.
    private const int UnixNoSpace = 28;
    private const int WindowsHandleDiskFull = 39;
    private const int WindowsDiskFull = 112;
    private const int ErrorCode = 0xFFFF;

    /// <summary>
    /// Replaces the file, creating its folder if need be; the former content is kept under <paramref name="backupPath"/>.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content, string? backupPath = null, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string draft = path + ".tmp";
        try
        {
            WriteDraft(draft, content, ownerOnly);
            if (backupPath is not null && File.Exists(path))
                File.Replace(draft, path, backupPath);
            else
                File.Move(draft, path, overwrite: true);
        }
        catch
        {
            // On a full disk it would take the room that the next try needs.
            Discard(draft);
            throw;
        }
    }

    /// <summary>Keeps a file whose content makes no sense under a name of its own, and answers that name.</summary>
    public static string SetDamagedAside(string path)
    {
        string kept = UnusedName(path + DamagedSuffix);
        File.Move(path, kept);
        return Path.GetFileName(kept);
    }

    /// <summary>Has a file whose content makes no sense kept, and says so in the log.</summary>
    public static void SetDamagedAside(string path, Exception reason)
    {
        App app = App.Current;
        FileWriter.Once(path, () =>
        {
            string outcome = $"{Path.GetFileName(path)} makes no sense and is kept as {SetDamagedAside(path)}: {reason.Message}";
            app.Post(() => Log.Warning(outcome));
        });
    }

    /// <summary>The path with the first number that no file has yet.</summary>
    public static string UnusedName(string stem)
    {
        int number = 1;
        while (Path.Exists(stem + number))
            number++;
        return stem + number;
    }

    /// <summary>Whether this is the file system saying no, which a game has to live with, and not a mistake of ours.</summary>
    public static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;

    /// <summary>Whether the disk has no room, which it will not have in a moment either.</summary>
    internal static bool IsFull(Exception refusal) =>
        (refusal.HResult & ErrorCode) is UnixNoSpace or WindowsHandleDiskFull or WindowsDiskFull;

    private static void WriteDraft(string path, ReadOnlySpan<byte> content, bool ownerOnly)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (ownerOnly && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(content);
        file.Flush(flushToDisk: true);
    }

    private static void Discard(string draft)
    {
        try
        {
            File.Delete(draft);
        }
        catch (Exception error) when (IsRefusal(error))
        {
            // What cannot be deleted is what could not be written either; that failure is the one to report.
        }
    }
}
