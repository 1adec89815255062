namespace Harborbite.Engine.Storage;

/// <summary>
/// Converts what earlier versions left beside a file that another program held. Their drafts were ordered by date. A ".given-up" file said
/// that the game had gone on without the file: drafts that are newer than it were written meanwhile.
/// </summary>
internal static class EarlierDrafts
{
    private const string NoteSuffix = ".given-up";
    private const int HashLength = 16;

    /// <summary>The coarsest steps in which file systems and archives store dates.</summary>
    private static readonly TimeSpan dateStep = TimeSpan.FromSeconds(2);

    /// <summary>Gives the drafts of a file today's names.</summary>
    public static void Adopt(Disk disk, string path)
    {
        string note = path + NoteSuffix;
        DateTime givenUp = File.GetLastWriteTimeUtc(note);
        foreach (string draft in Draft.AllOf(path).Where(IsEarlier).OrderBy(File.GetLastWriteTimeUtc))
        {
            DateTime date = File.GetLastWriteTimeUtc(draft);
            if (File.Exists(note) && date > givenUp)
                disk.Move(draft, Draft.NextName(path + SafeFile.MeanwhileSuffix + 1, HashIn(draft)));
            else if (date > File.GetLastWriteTimeUtc(path) - dateStep)
                disk.Move(draft, Draft.NextName(path, HashIn(draft)));
            else
                disk.Delete(draft);
        }
        if (File.Exists(note))
            disk.Delete(note);
    }

    private static bool IsEarlier(string draft) => HashIn(draft).Length == HashLength;

    /// <summary>The first part after the suffix, where today's drafts have their number.</summary>
    private static string HashIn(string draft) => draft[(Draft.FileOf(draft).Length + SafeFile.DraftSuffix.Length)..].Split('-')[0];
}
