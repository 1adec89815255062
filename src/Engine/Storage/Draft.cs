using System.Security.Cryptography;

namespace Harborbite.Engine.Storage;

/// <summary>
/// A draft is a file's new content, written beside the file under the name ".draft-N-HASH-HASH". It replaces the file as soon as no other
/// program holds that, perhaps only at the next start. So every draft is newer than its file.
/// </summary>
/// <remarks>
/// The highest number is the newest draft; dates would change when the folder is copied. The first hash is that of the content which the
/// draft replaces. The second is that of the draft itself, and shows whether a crash has cut it off.
/// </remarks>
internal static class Draft
{
    private const string Suffix = SafeFile.DraftSuffix;

    /// <summary>Writes a new draft, deletes the file's earlier ones, and returns the path of the new one.</summary>
    public static string Write(Disk disk, string path, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string[] earlier = AllOf(path);
        string? replacedHash = RememberReplacedHash(disk, path, earlier);
        string draft = NextName(path, $"{replacedHash}-{HashOf(content)}");
        try
        {
            WriteThrough(draft, content, ownerOnly);
        }
        catch
        {
            // On a full disk, it would take the room that the next try needs.
            TryDelete(disk, draft);
            throw;
        }
        Array.ForEach(earlier, old => TryDelete(disk, old));
        return draft;
    }

    /// <summary>Replaces the file with its draft.</summary>
    public static void PutInPlace(Disk disk, string draft, string path, bool keepsBackup)
    {
        PrepareReplace(disk, draft, path, keepsBackup);
        if (keepsBackup && File.Exists(path))
            File.Replace(draft, path, path + SafeFile.BackupSuffix);
        else
            disk.Move(draft, path);
        disk.Hashes[path] = HashIn(draft);
    }

    /// <summary>
    /// Deletes the other drafts and the old backup. That can take milliseconds, and replacing the file then only takes microseconds.
    /// </summary>
    public static void PrepareReplace(Disk disk, string draft, string path, bool keepsBackup)
    {
        foreach (string earlier in AllOf(path).Where(other => other != draft))
            disk.Delete(earlier);
        if (keepsBackup && File.Exists(path))
            disk.PrepareReplace(draft, path, path + SafeFile.BackupSuffix);
    }

    /// <summary>Finds the newest draft that no crash has cut off.</summary>
    public static string? NewestOf(Disk disk, string path) => Array.Find(AllOf(path), draft => disk.ReadCopy(draft) is not null);

    /// <summary>Lists the drafts of a file, the newest first.</summary>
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

    /// <summary>Returns a name for the next draft, with the same slashes as <see cref="AllOf"/>: Windows allows two kinds.</summary>
    /// <param name="hashes">The last part of the name. Earlier versions wrote only the draft's own hash.</param>
    public static string NextName(string path, string hashes)
    {
        string newest = AllOf(path).FirstOrDefault(path);
        return $"{Path.GetFullPath(path)}{Suffix}{NumberOf(newest) + 1}-{hashes}";
    }

    /// <summary>Returns the file to which a draft belongs, and any other path as it is.</summary>
    public static string FileOf(string path) => SafeFile.CutAt(Suffix, path);

    /// <summary>Whether this is no draft, or one that no crash has cut off.</summary>
    public static bool IsWhole(string path, ReadOnlySpan<byte> content) => FileOf(path) == path || HashIn(path) == HashOf(content);

    /// <summary>Whether the file's content is neither the draft's own nor the one that the draft was to replace.</summary>
    public static bool IsForeign(ReadOnlySpan<byte> content, string draft)
    {
        string hash = HashOf(content);
        return ReplacedHashIn(draft) is { } replaced && hash != replaced && hash != HashIn(draft);
    }

    /// <summary>Deletes a draft, unless that is refused. The next draft that replaces the file tries again.</summary>
    public static void TryDelete(Disk disk, string draft)
    {
        try
        {
            disk.Delete(draft);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            // Nothing depends on it.
        }
    }

    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content))[..16];

    private static string HashIn(string draft) => draft[(draft.LastIndexOf('-') + 1)..];

    /// <summary>
    /// Returns null for a draft of an earlier version, and for one whose file could not be read when the draft was written.
    /// </summary>
    private static string? ReplacedHashIn(string draft)
    {
        string[] parts = draft[(FileOf(draft).Length + Suffix.Length)..].Split('-');
        return parts.Length == 3 && parts[1] != "" ? parts[1] : null;
    }

    /// <summary>
    /// Returns the hash of the content that a new draft replaces; null if that cannot be read. Earlier drafts that still wait replace the
    /// same content. The hash is kept for later drafts, as a program that cleans up may delete these.
    /// </summary>
    private static string? RememberReplacedHash(Disk disk, string path, string[] earlier)
    {
        string? same = earlier.Select(ReplacedHashIn).FirstOrDefault(hash => hash is not null);
        if (same is not null)
        {
            disk.Hashes[path] = same;
            return same;
        }
        try
        {
            return disk.Hashes.GetOrAdd(path, file => HashOf(disk.ReadCopy(file)));
        }
        catch (Exception refusal) when (SafeFile.IsRefusal(refusal))
        {
            return null;
        }
    }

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
