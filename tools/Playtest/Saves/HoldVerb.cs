using Harborbite.Engine.Storage;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Saves;

/// <summary>Does to the files of a game what a virus scanner, a cloud drive or a backup does on Windows.</summary>
public sealed class HoldVerb : IVerb
{
    /// <summary>How often it tries to get at a file that the game is still writing.</summary>
    private const int Tries = 20;

    private int looks;

    public string Name => "hold";

    public string Usage => "FOLDER --minutes N [--milliseconds M]";

    public string Summary => "Reads each file of a folder that changes and keeps it from others meanwhile, for a game played beside it.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        string folder = arguments.Word(0, "The folder");
        var time = TimeSpan.FromMilliseconds(arguments.Number<int>("--milliseconds", 100));
        Directory.CreateDirectory(folder);
        using var watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };

        // So Wine tells also of a new date.
        watcher.NotifyFilter |= NotifyFilters.Attributes;
        watcher.Created += (_, change) => Task.Run(() => Hold(change.FullPath, time));
        watcher.Changed += (_, change) => Task.Run(() => Hold(change.FullPath, time));
        watcher.Renamed += (_, change) => Task.Run(() => Hold(change.FullPath, time));
        watcher.EnableRaisingEvents = true;
        Watchdog.WaitForOthers(() => Task.Delay(TimeSpan.FromMinutes(arguments.Number<double>("--minutes"))).Wait(Timeout.Infinite));
        return new Verdict(looks > 0, $"{looks} looks at files");
    }

    /// <summary>Without a thread of its own: a hundred files may be held for a minute each.</summary>
    private async Task Hold(string path, TimeSpan time)
    {
        for (int i = 0; i < Tries; i++)
        {
            try
            {
                using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None);
                file.CopyTo(Stream.Null);
                Interlocked.Increment(ref looks);
                await Task.Delay(time);
                return;
            }
            catch (Exception refusal) when (SafeFile.IsRefusal(refusal))
            {
                await Task.Delay(1);
            }
        }
    }
}
