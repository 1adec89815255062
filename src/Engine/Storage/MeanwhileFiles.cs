using System.Collections.Concurrent;

namespace Harborbite.Engine.Storage;

/// <summary>
/// The files named ".meanwhile-N". While another program holds a file, the game writes its changes to such a file beside it. The highest
/// number is the newest. An empty one says that the file itself counts again: all older ones are out of date.
/// </summary>
internal sealed class MeanwhileFiles
{
    private readonly Disk disk = Session.Get<Disk>();

    /// <summary>The highest number that each file has had, by the file's full path.</summary>
    private readonly ConcurrentDictionary<string, int> highest = new();

    public static bool IsMeanwhile(string path) => FileOf(path) != path;

    /// <summary>Returns the file for which a ".meanwhile" file was written, and any other path as it is.</summary>
    public static string FileOf(string path) => SafeFile.CutAt(SafeFile.MeanwhileSuffix, path);

    /// <summary>Lists the ".meanwhile" files of a file, the newest first, and remembers the highest number.</summary>
    public string[] ListAll(string path)
    {
        string pattern = Path.GetFileName(path) + SafeFile.MeanwhileSuffix + "*";
        string[] found = [.. SafeFile.FilesLike(Path.GetDirectoryName(path)!, pattern).OrderByDescending(NumberOf)];
        if (found is [var newest, ..])
            highest.AddOrUpdate(path, NumberOf(newest), (_, known) => Math.Max(known, NumberOf(newest)));
        return found;
    }

    /// <summary>
    /// Returns a name for the next ".meanwhile" file. No start uses a name twice: the disk may still have to write or remove the first.
    /// </summary>
    public string TakeNextPath(string path) => path + SafeFile.MeanwhileSuffix + highest.AddOrUpdate(path, 1, (_, last) => last + 1);

    /// <summary>Makes a copy of the file one of its ".meanwhile" files, and marks that as out of date.</summary>
    /// <param name="copy">The file itself, or a draft of it.</param>
    public void MoveAside(string path, string copy)
    {
        ListAll(path);
        disk.Move(copy, TakeNextPath(path));

        // Written at once, not as a draft: a program that cleans up might delete a draft.
        File.WriteAllBytes(TakeNextPath(path), []);
    }

    private static int NumberOf(string path)
    {
        string number = path[(FileOf(path).Length + SafeFile.MeanwhileSuffix.Length)..];
        return int.TryParse(number, out int parsed) ? parsed : 0;
    }
}
