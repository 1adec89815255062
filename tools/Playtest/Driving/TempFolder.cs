using Harborbite.Engine.Storage;

namespace Harborbite.Playtest.Driving;

/// <summary>A folder that a test or a trial has made for itself.</summary>
public static class TempFolder
{
    /// <summary>Deletes it with all that is in it. Windows refuses that while a virus scanner still looks at one of the files.</summary>
    public static void Delete(string folder) => new Disk().Retry(Disk.ShortTimeout, () =>
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    });
}
