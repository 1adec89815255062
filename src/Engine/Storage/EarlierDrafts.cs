namespace Harborbite.Engine.Storage;

/// <summary>
/// What earlier versions have left beside a file that another program held. Their drafts went by date, and a note said that the game had
/// gone on without the file: what is newer was written meanwhile.
/// </summary>
internal static class EarlierDrafts
{
    private const string NoteSuffix = ".given-up";
    private const int PrintLength = 16;

    /// <summary>What file systems and archives tell apart.</summary>
    private static readonly TimeSpan shortestTime = TimeSpan.FromSeconds(2);

    /// <summary>Gives the drafts the names that they have today.</summary>
    public static void Adopt(Disk disk, string path)
    {
        DateTime given = File.GetLastWriteTimeUtc(path + NoteSuffix);
        foreach (string draft in Draft.AllOf(path).Where(IsEarlier).OrderBy(File.GetLastWriteTimeUtc))
        {
            DateTime date = File.GetLastWriteTimeUtc(draft);
            if (File.Exists(path + NoteSuffix) && date > given)
                disk.Move(draft, Draft.NextName(path + SafeFile.MeanwhileSuffix + 1, PrintIn(draft)));
            else if (date > File.GetLastWriteTimeUtc(path) - shortestTime)
                disk.Move(draft, Draft.NextName(path, PrintIn(draft)));
            else
                disk.Delete(draft);
        }
        if (File.Exists(path + NoteSuffix))
            disk.Delete(path + NoteSuffix);
    }

    private static bool IsEarlier(string draft) => PrintIn(draft).Length == PrintLength;

    /// <summary>It came first, and a number after it.</summary>
    private static string PrintIn(string draft) => draft[(Draft.FileOf(draft).Length + SafeFile.DraftSuffix.Length)..].Split('-')[0];
}
