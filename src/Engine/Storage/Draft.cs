using System.Security.Cryptography;

namespace Harborbite.Engine.Storage;

/// <summary>
/// The new content of a file, safe on the disk beside it until it takes the file's place. Another program may keep it from that for as long
/// as it likes, even beyond the end of the game. A file only gets a draft's content once no older draft is left: so each that lies there is
/// newer than the file. Its number tells which is the newest, whatever becomes of dates when a folder is copied; the first of its prints
/// what the file held that it follows, and the last whether it is whole.
/// </summary>
internal static class Draft
{
    private const string Suffix = SafeFile.DraftSuffix;

    /// <summary>Writes a draft in place of the file's earlier ones, and answers its path.</summary>
    public static string Write(Disk disk, string path, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string[] earlier = AllOf(path);
        string draft = NextName(path, $"{PrintFollowed(disk, path, earlier)}-{PrintOf(content)}");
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
        MakeRoom(disk, draft, path, keepsBackup);
        if (keepsBackup && File.Exists(path))
            File.Replace(draft, path, path + SafeFile.BackupSuffix);
        else
            disk.Move(draft, path);
        disk.Prints[path] = PrintIn(draft);
    }

    /// <summary>
    /// Deletes what has to go before the draft can take the file's place. That can keep the disk busy for milliseconds, and all the rest
    /// takes microseconds.
    /// </summary>
    public static void MakeRoom(Disk disk, string draft, string path, bool keepsBackup)
    {
        foreach (string earlier in AllOf(path).Where(other => other != draft))
            disk.Delete(earlier);
        if (keepsBackup && File.Exists(path))
            disk.PrepareReplace(draft, path, path + SafeFile.BackupSuffix);
    }

    /// <summary>The newest that no crash has cut off.</summary>
    public static string? NewestOf(Disk disk, string path) => Array.Find(AllOf(path), draft => disk.ReadCopy(draft) is not null);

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
    /// <param name="prints">Earlier versions wrote no more than the draft's own.</param>
    public static string NextName(string path, string prints) =>
        $"{Path.GetFullPath(path)}{Suffix}{NumberOf(AllOf(path).FirstOrDefault(path)) + 1}-{prints}";

    /// <summary>The file itself, or the one for which this is a draft.</summary>
    public static string FileOf(string path) => path.LastIndexOf(Suffix) is >= 0 and var end ? path[..end] : path;

    /// <summary>Whether this is a file, or a draft that no crash has cut off.</summary>
    public static bool IsWhole(string path, ReadOnlySpan<byte> content) => FileOf(path) == path || PrintIn(path) == PrintOf(content);

    /// <summary>Whether somebody has put this content in the place of what the draft follows.</summary>
    public static bool IsStranger(ReadOnlySpan<byte> content, string draft) =>
        PrintFollowedBy(draft) is { } followed && PrintOf(content) is var print && print != followed && print != PrintIn(draft);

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

    public static string PrintOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content))[..16];

    private static string PrintIn(string draft) => draft[(draft.LastIndexOf('-') + 1)..];

    /// <summary>Null for a draft of an earlier version, and for one that was written over a file that nobody could read.</summary>
    private static string? PrintFollowedBy(string draft) =>
        draft[(FileOf(draft).Length + Suffix.Length)..].Split('-') is [_, { Length: > 0 } followed, _] ? followed : null;

    /// <summary>
    /// What the file holds, which another program may keep from being read by now. Earlier drafts follow the same, and so do later ones,
    /// even if a program that cleans up takes these away and another file has come meanwhile.
    /// </summary>
    private static string? PrintFollowed(Disk disk, string path, string[] earlier)
    {
        if (earlier.Select(PrintFollowedBy).FirstOrDefault(print => print is not null) is { } same)
            return disk.Prints[path] = same;
        try
        {
            return disk.Prints.GetOrAdd(path, file => PrintOf(disk.ReadCopy(file)));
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
