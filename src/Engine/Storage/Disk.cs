using System.Collections.Concurrent;

namespace Harborbite.Engine.Storage;

/// <summary>
/// Gets at files that others want too. A virus scanner, a cloud drive or a backup looks at every file that has just changed, and as long
/// as it does, Windows may refuse the file to the game. So what is refused is tried again for a while before anybody hears of it.
/// </summary>
public sealed class Disk
{
    /// <summary>For work that nobody waits for.</summary>
    public static readonly TimeSpan LongPatience = TimeSpan.FromSeconds(15);

    /// <summary>For what the player waits for.</summary>
    public static readonly TimeSpan ShortPatience = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan firstRest = TimeSpan.FromMilliseconds(20);
    private static readonly TimeSpan longestRest = TimeSpan.FromMilliseconds(320);

    /// <summary>Lets time go by before the next try.</summary>
    public Action<TimeSpan> Rest { get; set; } = Thread.Sleep;

    /// <summary>What the game has read from each file or put there, in short: another program may keep it from being read again.</summary>
    internal ConcurrentDictionary<string, string> Prints { get; } = new();

    /// <summary>
    /// Held from the last look at a file until another has taken its place, which takes an instant. Whoever brings files from elsewhere to
    /// try the game does so at any other time.
    /// </summary>
    public Lock Exchange { get; } = new();

    /// <summary>Runs on the thread at work before each try to change anything, for a test of a slow disk or of one that refuses.</summary>
    internal Action<string>? Writing { get; set; }

    /// <summary>The same before each try to move or delete a file that is there, which another program may hold.</summary>
    public Action<string>? Touching { get; set; }

    /// <summary>The same before each try to read one.</summary>
    public Action<string>? Reading { get; set; }

    /// <summary>The file's newest content, also if that has not taken its place yet; null if there is no such file.</summary>
    /// <exception cref="IOException">There may be one, but it is still refused; so with the other refusals.</exception>
    public byte[]? Read(string path, TimeSpan patience) =>
        Insist(patience, () => CopiesOf(path).Select(ReadCopy).FirstOrDefault(content => content is not null));

    /// <summary>Replaces a file, creating its folder if need be. A crash or a power cut leaves the old content or the new.</summary>
    public void Write(string path, ReadOnlySpan<byte> content)
    {
        string draft = Draft.Write(this, path, content);
        try
        {
            Draft.PutInPlace(this, draft, path, keepsBackup: false);
        }
        catch (FileNotFoundException gone)
        {
            throw new IOException("Another program has taken it away.", gone);
        }
        catch
        {
            Draft.Discard(this, draft);
            throw;
        }
    }

    /// <summary>Deletes the file with all that could come in its place.</summary>
    public void DeleteAll(string path)
    {
        foreach (string copy in CopiesOf(path).Reverse())
            Delete(copy);
    }

    /// <summary>All that lies there of a file, the newest first. The file itself comes last, whether there is one or not.</summary>
    internal static IEnumerable<string> CopiesOf(string path) => [.. Draft.AllOf(path), path];

    /// <summary>Null if there is none, if it has just taken another's place, or if a crash has cut it off.</summary>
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
            // Not asked before: for a file that it may not see, the system answers that there is none.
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

    /// <summary>To be called before <see cref="File.Replace(string, string, string)"/>, whose longest part it does ahead.</summary>
    internal void PrepareReplace(string path, string target, string backup)
    {
        Touch(path);
        Touch(target);
        Touch(backup);

        // Windows does both in one.
        if (!OperatingSystem.IsWindows())
            File.Delete(backup);
    }

    /// <inheritdoc cref="Insist{T}"/>
    public void Insist(TimeSpan patience, Action work) => Insist(patience, () =>
    {
        work();
        return true;
    });

    /// <summary>Does the work, and does it again as long as the disk refuses it and the patience lasts.</summary>
    public T Insist<T>(TimeSpan patience, Func<T> work)
    {
        TimeSpan rest = firstRest;
        for (TimeSpan waited = default; ; waited += rest, rest = rest < longestRest ? 2 * rest : rest)
        {
            try
            {
                return work();
            }
            catch (Exception refusal) when (waited < patience && SafeFile.IsRefusal(refusal) && !SafeFile.IsFull(refusal))
            {
                Rest(rest);
            }
        }
    }

    private void Touch(string path)
    {
        if (Touching is not null && File.Exists(path))
            Touching(path);
    }
}
