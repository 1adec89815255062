using Harborbite.Engine.Storage;

namespace Harborbite.Core.Sound;

/// <summary>
/// Chooses the entry at which a track begins: the one that has not begun it for longest, also on another day, and none that was heard in
/// passing the last time.
/// </summary>
internal sealed class TrackEntries
{
    /// <summary>A letter for each entry that has begun the track, the latest at the end.</summary>
    private const string BegunPrefs = "BegunEntries";

    /// <summary>By track, the entries that were heard the last time.</summary>
    private readonly Dictionary<int, int[]> heard = [];

    public int Next(int track, int count)
    {
        string begun = StoredSettings.GetString(BegunPrefs + track);
        int[] heardLast = heard.GetValueOrDefault(track, []);
        int first = heardLast.Length > 0 ? heardLast[^1] + 1 : 0;
        int next = EntriesFrom(first, count, count).MinBy(entry => (heardLast.Contains(entry), begun.IndexOf(Letter(entry))));
        StoredSettings.SetString(BegunPrefs + track, begun.Replace($"{Letter(next)}", "") + Letter(next));
        return next;
    }

    /// <summary>Notes that a track was heard from one entry until it had passed another, perhaps round its end.</summary>
    public void RecordHeard(int track, int count, int first, int last)
    {
        int entriesHeard = (last - first + count) % count + 1;
        heard[track] = [.. EntriesFrom(first, entriesHeard, count)];
    }

    /// <summary>So many entries in a row. After the last one of the track comes its first.</summary>
    private static IEnumerable<int> EntriesFrom(int first, int length, int count) =>
        Enumerable.Range(first, length).Select(entry => entry % count);

    private static char Letter(int entry) => (char)('A' + entry);
}
