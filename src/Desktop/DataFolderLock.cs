using Harborbite.Engine.Storage;

namespace Harborbite.Desktop;

/// <summary>Keeps a data folder to one running game. The system lets go of it when the process ends, however it ends.</summary>
internal sealed class DataFolderLock : IDisposable
{
    private const string FileName = "running.lock";

    /// <summary>Lies beside it while a game whose window has gone still saves.</summary>
    private const string ClosingName = "closing.lock";

    /// <summary>Longer than a slow computer takes to show the game's window.</summary>
    private static readonly TimeSpan longestStart = TimeSpan.FromSeconds(30);

    /// <summary>Longer than a game waits for its last files.</summary>
    private static readonly TimeSpan closingTimeout = TimeSpan.FromSeconds(40);

    // What opening a file that another process holds answers with on Linux, macOS and Windows.
    private const int LinuxWouldBlock = 11;
    private const int MacWouldBlock = 35;
    private const int WindowsSharingViolation = unchecked((int)0x80070020);

    private readonly string folder;
    private readonly FileStream file;

    public DataFolderLock(string folder)
    {
        // Not only a second game holds the file: so do a backup that has come to it, and the last game while it saves.
        this.folder = folder;
        var disk = new Disk();
        try
        {
            file = Open(disk);
            TryChange(() => File.SetLastWriteTimeUtc(file.SafeFileHandle, DateTime.UtcNow));
            disk.Retry(Disk.ShortTimeout, () => CheckWritable(folder));
            TryChange(() => File.Delete(ClosingPath(folder)));
        }
        catch (IOException held) when (IsHeld(held))
        {
            string advice = IsClosing(folder)
                ? $"The last game still saves in \"{folder}\": start Harborbite again in a moment."
                : $"Harborbite is already running on \"{folder}\": switch to its window, or name another folder with --data.";
            throw new StartFailure(ExitCode.AlreadyRunning, advice) { ShowsBox = !HasJustStarted(folder) };
        }
        catch (Exception refused) when (SafeFile.IsRefusal(refused))
        {
            throw NotWritable(folder, "cannot write to");
        }
    }

    /// <param name="trouble">What the game cannot do there.</param>
    public static StartFailure NotWritable(string folder, string trouble) => new(
        ExitCode.DataFolderNotWritable,
        $"Harborbite {trouble} \"{folder}\": allow writing and make room there, or name another folder with --data.");

    /// <summary>Tells the next start that this game has no window any more, and is worth waiting for.</summary>
    public static void MarkClosing(string folder) => TryChange(() => File.Create(ClosingPath(folder)).Dispose());

    public void Dispose()
    {
        // In this order: a folder that is held without the sign has a new game.
        file.Dispose();
        TryChange(() => File.Delete(ClosingPath(folder)));
    }

    /// <summary>Where this is refused, the next start only has another patience.</summary>
    private static void TryChange(Action change)
    {
        try
        {
            change();
        }
        catch (Exception refused) when (SafeFile.IsRefusal(refused))
        {
        }
    }

    private static string ClosingPath(string folder) => Path.Combine(folder, ClosingName);

    private static bool IsClosing(string folder) => File.Exists(ClosingPath(folder));

    /// <summary>Whether the running game may not have opened its window yet. That window would cover a message box.</summary>
    private static bool HasJustStarted(string folder) =>
        DateTime.UtcNow - File.GetLastWriteTimeUtc(Path.Combine(folder, FileName)) < longestStart;

    private static bool IsHeld(IOException refused) => refused.HResult is LinuxWouldBlock or MacWouldBlock or WindowsSharingViolation;

    private FileStream Open(Disk disk)
    {
        try
        {
            return disk.Retry(Disk.ShortTimeout, () => Open(folder));
        }
        catch (IOException held) when (IsHeld(held) && IsClosing(folder))
        {
            return disk.Retry(closingTimeout, () => OpenNext(folder));
        }
    }

    /// <summary>Who clicks twice while the last game still saves starts two that wait for it. Only one is to begin.</summary>
    private static FileStream OpenNext(string folder)
    {
        bool isClosing = IsClosing(folder);
        try
        {
            return Open(folder);
        }
        catch (IOException held) when (IsHeld(held) && !isClosing)
        {
            string reason = $"Another start of Harborbite has come first on \"{folder}\".";
            throw new StartFailure(ExitCode.AlreadyRunning, reason) { ShowsBox = false };
        }
    }

    private static FileStream Open(string folder)
    {
        Directory.CreateDirectory(folder);

        // Windows keeps a file to whoever looks at it first, a backup too. So there is none to be looked at while no game runs.
        FileOptions whenClosed = OperatingSystem.IsWindows() ? FileOptions.DeleteOnClose : FileOptions.None;
        return new FileStream(
            Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 1, whenClosed);
    }

    /// <summary>An old lock file still opens in a folder that takes no new files, and on a full disk.</summary>
    private static void CheckWritable(string folder)
    {
        using FileStream probe = File.Create(Path.Combine(folder, "write.probe"), bufferSize: 1, FileOptions.DeleteOnClose);
        probe.WriteByte(0);
    }
}
