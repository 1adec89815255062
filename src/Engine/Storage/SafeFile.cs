namespace Harborbite.Engine.Storage;

/// <summary>The names of the files beside the player's files, and the meaning of the file system's errors.</summary>
public static class SafeFile
{
    /// <summary>Ends the name of the file's previous content.</summary>
    public const string BackupSuffix = ".backup";

    /// <summary>Ends the name of a damaged file, with a number.</summary>
    public const string DamagedSuffix = ".damaged-";

    /// <summary>Ends the name of a <see cref="Draft"/>, with a number and two hashes.</summary>
    public const string DraftSuffix = ".draft-";

    /// <summary>Ends the name of one of the <see cref="MeanwhileFiles"/>, with a number.</summary>
    public const string MeanwhileSuffix = ".meanwhile-";

    // The error codes of a full disk, on Linux and macOS, and on Windows.
    private const int UnixNoSpace = 28;
    private const int WindowsHandleDiskFull = 39;
    private const int WindowsDiskFull = 112;
    private const int ErrorCode = 0xFFFF;

    /// <summary>
    /// Lists the files of a folder with such a name, also those of which there is only a draft. Returns none if there is no such folder.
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

    /// <summary>Returns the path with the first number that no file has yet.</summary>
    public static string UnusedName(string stem)
    {
        int number = 1;
        while (Path.Exists(stem + number))
            number++;
        return stem + number;
    }

    /// <summary>Whether the file system refuses something, as may happen to every player. Other errors are our mistakes.</summary>
    public static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;

    /// <summary>Whether the disk is full. Trying again does not help then.</summary>
    internal static bool IsFull(Exception refusal) =>
        (refusal.HResult & ErrorCode) is UnixNoSpace or WindowsHandleDiskFull or WindowsDiskFull;

    /// <summary>Removes the suffix, and what follows it, from the file's name. The names of its folders stay as they are.</summary>
    internal static string CutAt(string suffix, string path)
    {
        int nameStart = path.Length - Path.GetFileName(path).Length;
        int suffixStart = path.LastIndexOf(suffix);
        return suffixStart < nameStart ? path : path[..suffixStart];
    }
}
