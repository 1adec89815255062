using Harborbite.Engine.Storage;

namespace Harborbite.Playtest.Saves;

/// <summary>
/// A virus scanner, a cloud drive or a backup, as Windows knows them: it looks at each file of the player's folder that has changed, and
/// as long as it does, nobody else can read, move or delete that file. Its time is the game's, and goes on while the game waits for it.
/// </summary>
public sealed class OtherProgram
{
    private const int SharingViolation = unchecked((int)0x80070020);

    private readonly Dictionary<(string Path, DateTime Changed), double> releases = [];
    private readonly Lock gate = new();
    private string folder = "";
    private double now;

    /// <summary>For how long it looks at a file that changes from now on.</summary>
    public double Seconds { get; set; }

    /// <summary>For a game that starts.</summary>
    public void Attach()
    {
        Disk disk = Session.Get<Disk>();
        folder = App.Current.Options.DataFolder;
        disk.Sleep = time => PassTime(time.TotalSeconds);
        disk.Touching = ThrowIfHeld;
        disk.Reading = disk.Touching;
        App.Current.EveryFrame(FramePhase.Input, () => PassTime(Time.UnscaledDelta));
    }

    public void PassTime(double seconds)
    {
        lock (gate)
        {
            HoldChangedFiles();
            now += seconds;
        }
    }

    /// <summary>Looks at all files, changed or not.</summary>
    public void HoldAllFiles()
    {
        lock (gate)
        {
            releases.Clear();
            HoldChangedFiles();
        }
    }

    /// <summary>Does something while the game neither moves nor deletes any file.</summary>
    public T RunUndisturbed<T>(Func<T> work)
    {
        lock (gate)
        {
            while (true)
            {
                try
                {
                    return work();
                }
                catch (FileNotFoundException)
                {
                    // The game had just begun to move it, and has done so by now.
                }
            }
        }
    }

    private void ThrowIfHeld(string path)
    {
        if (!path.StartsWith(folder) || !File.Exists(path))
            return;
        lock (gate)
        {
            var key = KeyOf(path);
            releases.TryAdd(key, now + Seconds);

            // In the two ways in which Windows does.
            if (releases[key] <= now)
                return;
            throw now % 0.02 < 0.01
                ? new IOException("Another process uses the file.", SharingViolation)
                : new UnauthorizedAccessException();
        }
    }

    private void HoldChangedFiles()
    {
        if (!Directory.Exists(folder))
            return;
        foreach (string path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            releases.TryAdd(KeyOf(path), now + Seconds);
    }

    private static (string Path, DateTime Changed) KeyOf(string path) => (Path.GetFullPath(path), File.GetLastWriteTimeUtc(path));
}
