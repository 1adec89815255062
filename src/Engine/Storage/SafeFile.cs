namespace Harborbite.Engine.Storage;

/// <summary>Writes files so that a crash or a power cut leaves the old content or the new, never a part of either.</summary>
public static class SafeFile
{
    /// <summary>Names the content that a file had before the present one.</summary>
    public const string BackupSuffix = ".backup";

    /// <summary>Followed by a number, this names what makes no sense or could not be read.</summary>
    public const string DamagedSuffix = ".damaged-";

    /// <summary>Followed by what tells whether it is whole, this names content that has yet to take its file's place.</summary>
    public const string DraftSuffix = ".draft-";

    // What a full disk answers with on Linux and macOS, and on Windows.
    private const int UnixNoSpace = 28;
    private const int WindowsHandleDiskFull = 39;
    private const int WindowsDiskFull = 112;
    private const int ErrorCode = 0xFFFF;

    /// <summary>Replaces the file, creating its folder if need be.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        string draft = Draft.Write(path, content);
        try
        {
            Draft.PutInPlace(draft, path, keepsBackup: false);
        }
        catch
        {
            Draft.Discard(draft);
            throw;
        }
    }

    /// <summary>The file's newest content, also if that has not taken its place yet; null if there is no such file.</summary>
    public static byte[]? Read(string path)
    {
        try
        {
            return Draft.Read(path) ?? File.ReadAllBytes(path);
        }
        catch (IOException missing) when (missing is FileNotFoundException or DirectoryNotFoundException)
        {
            // Not asked before: for a file that it may not see, the system answers that there is none.
            return null;
        }
    }

    /// <summary>
    /// The files of a folder that have such a name, also those of which there is only a draft; none if there is no such folder.
    /// </summary>
    public static string[] FilesLike(string folder, string pattern)
    {
        try
        {
            string[] found = [.. Directory.GetFiles(folder, pattern), .. Directory.GetFiles(folder, Draft.Of(pattern))];
            return [.. found.Select(Draft.FileOf).Distinct()];
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
    }

    /// <summary>Deletes the file with all that could come in its place.</summary>
    public static void Delete(string path)
    {
        foreach (string version in (string[])[.. Draft.AllOf(path), path])
            File.Delete(version);
    }

    /// <summary>Has a file whose content is of no use kept before anything is written in its place, and says so in the log.</summary>
    public static void SetDamagedAside(string path, string reason) => FileWriter.Once(path, writer => new GivenUpFile(writer, reason));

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
}
