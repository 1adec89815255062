namespace Harborbite.Engine.Storage;

/// <summary>The names of what lies beside the player's files, and what the file system's answers mean.</summary>
public static class SafeFile
{
    /// <summary>Names the content that a file had before the present one.</summary>
    public const string BackupSuffix = ".backup";

    /// <summary>Followed by a number, this names what makes no sense.</summary>
    public const string DamagedSuffix = ".damaged-";

    /// <summary>Followed by a number and a print, this names content that has yet to take its file's place.</summary>
    public const string DraftSuffix = ".draft-";

    /// <summary>Followed by a number, this names what was written while another program kept the file from being read.</summary>
    public const string MeanwhileSuffix = ".meanwhile-";

    // What a full disk answers with on Linux and macOS, and on Windows.
    private const int UnixNoSpace = 28;
    private const int WindowsHandleDiskFull = 39;
    private const int WindowsDiskFull = 112;
    private const int ErrorCode = 0xFFFF;

    /// <summary>
    /// The files of a folder that have such a name, also those of which there is only a draft; none if there is no such folder.
    /// </summary>
    public static string[] FilesLike(string folder, string pattern)
    {
        try
        {
            string[] found = [.. Directory.GetFiles(folder, pattern), .. Directory.GetFiles(folder, pattern + DraftSuffix + "*")];
            return [.. found.Select(Draft.FileOf).Distinct()];
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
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
}
