using System.Security.Cryptography;

namespace Harborbite.Engine.Storage;

/// <summary>
/// The new content of a file, safe on the disk beside it until it takes the file's place. Another program may keep it from that for as long
/// as it likes, even beyond the end of the game: who reads the file gets its newest draft. A draft's name tells whether it is whole, and
/// its date that it is newer than the file, whatever the clock says.
/// </summary>
internal static class Draft
{
    /// <summary>What the coarsest file system can tell apart.</summary>
    private static readonly TimeSpan shortestTime = TimeSpan.FromSeconds(2);

    /// <summary>Writes a draft in place of the file's earlier ones, and answers its path.</summary>
    public static string Write(string path, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string[] earlier = AllOf(path);
        DateTime latest = LatestDateOf(path);

        // A name of its own: another program may still hold an earlier draft.
        string draft = SafeFile.UnusedName(path + SafeFile.DraftSuffix + PrintOf(content));
        try
        {
            WriteThrough(draft, content, latest, ownerOnly);
        }
        catch
        {
            // On a full disk it would take the room that the next try needs.
            Discard(draft);
            throw;
        }
        Array.ForEach(earlier, version => DiscardUnlessGivenUp(version, path));
        return draft;
    }

    public static void PutInPlace(string draft, string path, bool keepsBackup)
    {
        GivenUpFile.MakeRoom(path);
        if (keepsBackup)
            GivenUpFile.MakeRoom(path + SafeFile.BackupSuffix);
        if (keepsBackup && File.Exists(path))
            File.Replace(draft, path, path + SafeFile.BackupSuffix);
        else
            File.Move(draft, path, overwrite: true);
    }

    /// <summary>For the drafts of an earlier start. A file that had one before it keeps one.</summary>
    public static void PutNewestInPlace(string path)
    {
        if (NewerThan(path).FirstOrDefault(draft => ReadWhole(draft) is not null) is { } newest)
            PutInPlace(newest, path, keepsBackup: File.Exists(path + SafeFile.BackupSuffix));
        foreach (string older in AllOf(path).Except(NewerThan(path)))
            Discard(older);
    }

    /// <summary>The files of a folder that have drafts; none if there is no such folder.</summary>
    public static IEnumerable<string> FilesIn(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, Of("*")).Select(FileOf).Distinct() : [];

    /// <summary>The file's newest content, if that is in a draft.</summary>
    public static byte[]? Read(string path) => NewerThan(path).Select(ReadWhole).FirstOrDefault(content => content is not null);

    public static string[] AllOf(string path)
    {
        try
        {
            return Directory.GetFiles(Path.GetDirectoryName(Path.GetFullPath(path))!, Of(Path.GetFileName(path)));
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
    }

    /// <summary>The pattern for the drafts of files with such a name.</summary>
    public static string Of(string pattern) => pattern + SafeFile.DraftSuffix + "*";

    /// <summary>The drafts that are newer than the file, and than the one before it. The newest comes first.</summary>
    public static IEnumerable<string> NewerThan(string path)
    {
        DateTime date = DateOf(path);
        return AllOf(path).Where(draft => File.GetLastWriteTimeUtc(draft) > date).OrderByDescending(File.GetLastWriteTimeUtc);
    }

    /// <summary>The file itself, or the one for which this is a draft.</summary>
    public static string FileOf(string path) => path.LastIndexOf(SafeFile.DraftSuffix) is >= 0 and var end ? path[..end] : path;

    /// <summary>All that is written to the file from now on is newer.</summary>
    public static DateTime LatestDateOf(string path) =>
        AllOf(path).Select(File.GetLastWriteTimeUtc).Append(DateOf(path)).Append(GivenUpFile.DateOfNote(path)).Max();

    public static void Discard(string draft)
    {
        try
        {
            File.Delete(draft);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // The next one will try again, and until then it is older than what counts.
        }
    }

    private static void DiscardUnlessGivenUp(string draft, string path)
    {
        if (File.GetLastWriteTimeUtc(draft) > GivenUpFile.DateOfNote(path))
            Discard(draft);
    }

    /// <summary>Long ago, if there is neither the file nor the one before it.</summary>
    private static DateTime DateOf(string path)
    {
        DateTime file = File.GetLastWriteTimeUtc(path);
        DateTime before = File.GetLastWriteTimeUtc(path + SafeFile.BackupSuffix);
        return file > before ? file : before;
    }

    private static void WriteThrough(string draft, ReadOnlySpan<byte> content, DateTime latest, bool ownerOnly)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, BufferSize = 0 };
        if (ownerOnly && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(draft, options);
        file.Write(content);
        if (File.GetLastWriteTimeUtc(file.SafeFileHandle) <= latest)
            File.SetLastWriteTimeUtc(file.SafeFileHandle, latest + shortestTime);
        file.Flush(flushToDisk: true);
    }

    /// <summary>Null if a crash has cut it off, or if it has just taken its place.</summary>
    private static byte[]? ReadWhole(string draft)
    {
        try
        {
            byte[] content = File.ReadAllBytes(draft);
            return draft.Contains(SafeFile.DraftSuffix + PrintOf(content)) ? content : null;
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    private static string PrintOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content))[..16] + "-";
}
