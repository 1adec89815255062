using System.Security.Cryptography;

namespace Harborbite.Engine.Storage;

/// <summary>
/// The new content of a file, safe on the disk beside it until it takes the file's place. Another program may keep it from that for as long
/// as it likes, even beyond the end of the game. A file only gets a draft's content once no older draft is left: so each that lies there is
/// newer than the file. Its number tells which is the newest, whatever becomes of dates when a folder is copied, and its print whether it
/// is whole.
/// </summary>
internal static class Draft
{
    private const string Suffix = SafeFile.DraftSuffix;

    /// <summary>Writes a draft in place of the file's earlier ones, and answers its path.</summary>
    public static string Write(Disk disk, string path, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string[] earlier = AllOf(path);
        string draft = NextName(path, PrintOf(content));
        try
        {
            WriteThrough(draft, content, ownerOnly);
        }
        catch
        {
            // On a full disk it would take the room that the next try needs.
            Discard(disk, draft);
            throw;
        }
        Array.ForEach(earlier, version => Discard(disk, version));
        return draft;
    }

    public static void PutInPlace(Disk disk, string draft, string path, bool keepsBackup)
    {
        foreach (string earlier in AllOf(path).Where(other => other != draft))
            disk.Delete(earlier);
        if (keepsBackup && File.Exists(path))
            disk.Replace(draft, path, path + SafeFile.BackupSuffix);
        else
            disk.Move(draft, path);
    }

    /// <summary>For what an earlier start had to leave. A file that had one before it keeps one.</summary>
    public static void PutNewestInPlace(Disk disk, string path)
    {
        string[] drafts = AllOf(path);
        if (Array.Find(drafts, draft => disk.ReadCopy(draft) is not null) is { } newest)
            PutInPlace(disk, newest, path, keepsBackup: File.Exists(path + SafeFile.BackupSuffix));
        else
            Array.ForEach(drafts, disk.Delete);
    }

    /// <summary>The drafts of a file, the newest first.</summary>
    public static string[] AllOf(string path)
    {
        try
        {
            string[] drafts = Directory.GetFiles(Path.GetDirectoryName(Path.GetFullPath(path))!, Path.GetFileName(path) + Suffix + "*");
            return [.. drafts.OrderByDescending(NumberOf)];
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
    }

    /// <summary>Spelled as <see cref="AllOf"/> does: on Windows a path may have either slash.</summary>
    public static string NextName(string path, string print) =>
        $"{Path.GetFullPath(path)}{Suffix}{NumberOf(AllOf(path).FirstOrDefault(path)) + 1}-{print}";

    /// <summary>The file itself, or the one for which this is a draft.</summary>
    public static string FileOf(string path) => path.LastIndexOf(Suffix) is >= 0 and var end ? path[..end] : path;

    /// <summary>Whether this is a file, or a draft that no crash has cut off.</summary>
    public static bool IsWhole(string path, ReadOnlySpan<byte> content) => FileOf(path) == path || path.EndsWith("-" + PrintOf(content));

    public static void Discard(Disk disk, string draft)
    {
        try
        {
            disk.Delete(draft);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // Whoever puts a newer one in place will try again.
        }
    }

    private static string PrintOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content))[..16];

    private static int NumberOf(string draft) =>
        int.TryParse(draft[FileOf(draft).Length..].Replace(Suffix, "").Split('-')[0], out int number) ? number : 0;

    private static void WriteThrough(string draft, ReadOnlySpan<byte> content, bool ownerOnly)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, BufferSize = 0 };
        if (ownerOnly && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(draft, options);
        file.Write(content);
        file.Flush(flushToDisk: true);
    }
}
