using System.Collections.Concurrent;

namespace Harborbite.Engine.Storage;

/// <summary>
/// Reads and changes files that other programs may hold. A virus scanner, a cloud drive or a backup opens every file that has just changed,
/// and Windows then refuses it to the game. So refused work is tried again for a while.
/// </summary>
public sealed class Disk
{
    /// <summary>The timeout for work that nobody waits for.</summary>
    public static readonly TimeSpan LongTimeout = TimeSpan.FromSeconds(15);

    /// <summary>The timeout for work that the player waits for.</summary>
    public static readonly TimeSpan ShortTimeout = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan firstPause = TimeSpan.FromMilliseconds(20);
    private static readonly TimeSpan longestPause = TimeSpan.FromMilliseconds(320);

    /// <summary>Waits before the next try. Tests replace it, to save real time.</summary>
    public Action<TimeSpan> Sleep { get; set; } = Thread.Sleep;

    /// <summary>
    /// The hash of what the game last read from each file or wrote to it, by path. The file itself may be held when the hash is needed.
    /// </summary>
    internal ConcurrentDictionary<string, string> Hashes { get; } = new();

    /// <summary>
    /// Held from the last check of a file until another has replaced it, which takes an instant. A test that puts files into the folder
    /// while the game runs takes this lock first.
    /// </summary>
    public Lock ReplaceLock { get; } = new();

    /// <summary>For tests: runs before each try to write a file, on the thread that writes. It may throw or block.</summary>
    internal Action<string>? Writing { get; set; }

    /// <summary>For tests: runs before each try to move or delete an existing file. It may throw or block.</summary>
    public Action<string>? Touching { get; set; }

    /// <summary>For tests: runs before each try to read a file. It may throw or block.</summary>
    public Action<string>? Reading { get; set; }

    /// <summary>Reads the file's newest content, even if that is still in a draft. Returns null if there is no such file.</summary>
    /// <exception cref="IOException">The file is still refused after the timeout. Other refusals are thrown as they are.</exception>
    public byte[]? Read(string path, TimeSpan timeout) =>
        Retry(timeout, () => CopiesOf(path).Select(ReadCopy).FirstOrDefault(content => content is not null));

    /// <summary>
    /// Replaces a file, and creates its folder if need be. After a crash or a power cut, the file has either the old content or the new.
    /// </summary>
    public void Write(string path, ReadOnlySpan<byte> content)
    {
        string draft = Draft.Write(this, path, content);
        try
        {
            Draft.PutInPlace(this, draft, path, keepsBackup: false);
        }
        catch (FileNotFoundException gone)
        {
            throw new IOException("Another program has deleted the draft.", gone);
        }
        catch
        {
            Draft.TryDelete(this, draft);
            throw;
        }
    }

    /// <summary>Deletes the file and its drafts.</summary>
    public void DeleteAll(string path)
    {
        foreach (string copy in CopiesOf(path).Reverse())
            Delete(copy);
    }

    /// <summary>Lists the drafts of a file, the newest first, and then the file itself, even if there is none.</summary>
    internal static IEnumerable<string> CopiesOf(string path) => [.. Draft.AllOf(path), path];

    /// <summary>Reads a file or a draft. Returns null if there is none, or if a crash has cut the draft off.</summary>
    internal byte[]? ReadCopy(string copy)
    {
        try
        {
            Reading?.Invoke(copy);
            byte[] content = File.ReadAllBytes(copy);
            return Draft.IsWhole(copy, content) ? content : null;
        }
        catch (IOException missing) when (missing is FileNotFoundException or DirectoryNotFoundException)
        {
            // File.Exists would be no help: it also returns false for a file that may not be read.
            return null;
        }
    }

    internal void Delete(string path)
    {
        Touch(path);
        File.Delete(path);
    }

    internal void Move(string path, string target)
    {
        Touch(path);
        Touch(target);
        File.Move(path, target, overwrite: true);
    }

    /// <summary>Does the longest part of <see cref="File.Replace(string, string, string)"/> ahead: deleting the old backup.</summary>
    internal void PrepareReplace(string path, string target, string backup)
    {
        Touch(path);
        Touch(target);
        Touch(backup);

        // Windows deletes the backup and replaces the file in one step.
        if (!OperatingSystem.IsWindows())
            File.Delete(backup);
    }

    /// <inheritdoc cref="Retry{T}"/>
    public void Retry(TimeSpan timeout, Action work) => Retry(timeout, () =>
    {
        work();
        return true;
    });

    /// <summary>Does the work, and does it again while the disk refuses it, until the timeout. Then throws the last refusal.</summary>
    public T Retry<T>(TimeSpan timeout, Func<T> work)
    {
        TimeSpan waited = TimeSpan.Zero;
        TimeSpan pause = firstPause;
        while (true)
        {
            try
            {
                return work();
            }
            catch (Exception refusal) when (waited < timeout && SafeFile.IsRefusal(refusal) && !SafeFile.IsFull(refusal))
            {
                Sleep(pause);
            }
            waited += pause;
            if (pause < longestPause)
                pause *= 2;
        }
    }

    private void Touch(string path)
    {
        if (Touching is not null && File.Exists(path))
            Touching(path);
    }
}
