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
        int[] last = heard.GetValueOrDefault(track, []);
        int next = Round(from: last is [.., var end] ? end + 1 : 0, count, count)
            .MinBy(entry => (last.Contains(entry), begun.IndexOf(Letter(entry))));
        StoredSettings.SetString(BegunPrefs + track, begun.Replace($"{Letter(next)}", "") + Letter(next));
        return next;
    }

    /// <summary>Notes that a track was heard from one entry until it had passed another, perhaps round its end.</summary>
    public void Note(int track, int count, int first, int last) =>
        heard[track] = [.. Round(first, (last - first + count) % count + 1, count)];

    private static IEnumerable<int> Round(int from, int steps, int count) => Enumerable.Range(from, steps).Select(entry => entry % count);

    private static char Letter(int entry) => (char)('A' + entry);
}
