using Harborbite.Engine.Storage;

namespace Harborbite.Tests.Save;

/// <summary>
/// A virus scanner, a cloud drive or a backup: it holds the player's files when the game starts, and each that the game has changed, and
/// lets go of them after some seconds. Those pass while the game waits for the disk, so that no test has to.
/// </summary>
internal sealed class OtherProgram(double seconds)
{
    private readonly Dictionary<string, double> releases = [];
    private readonly Lock gate = new();
    private double now;
    private double start;

    /// <summary>For a game that starts.</summary>
    public void LookAtAllFiles()
    {
        Disk disk = Session.Get<Disk>();
        string folder = App.Current.Options.DataFolder;
        start = now;
        disk.Rest = LetPass;
        disk.Reading = path => Refuse(path.StartsWith(folder) && IsThere(path) ? start + seconds : start);
        disk.Touching = RefuseAfterChange;
    }

    /// <summary>Also if its content has not taken its place yet.</summary>
    private static bool IsThere(string path) => SafeFile.FilesLike(Path.GetDirectoryName(path)!, Path.GetFileName(path)).Length > 0;

    private void LetPass(TimeSpan time)
    {
        lock (gate)
            now += time.TotalSeconds;
    }

    private void RefuseAfterChange(string path)
    {
        lock (gate)
        {
            if (releases.TryAdd(path, now + seconds) || now < releases[path])
                Refuse(releases[path]);
            releases.Remove(path);
        }
    }

    /// <summary>In the two ways in which Windows does.</summary>
    private void Refuse(double until)
    {
        const int SharingViolation = unchecked((int)0x80070020);
        if (now < until)
        {
            throw (int)(now * 100) % 2 == 0
                ? new IOException("Another process uses the file.", SharingViolation)
                : new UnauthorizedAccessException();
        }
    }
}
