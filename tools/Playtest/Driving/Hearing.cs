using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;

namespace Harborbite.Playtest.Driving;

/// <summary>Notes what begins to sound, and what of it comes at once with a click.</summary>
public sealed class Hearing
{
    private static readonly IReadOnlySet<string> music = ClipTable.Paths.Select(clip => clip.Value)
        .Where(path => path.StartsWith(ClipTable.MusicFolder)).Select(path => Path.GetFileName(path)).ToHashSet();

    private SortedSet<string>? withClick;

    /// <summary>The names of the sounds and pieces of music that have begun.</summary>
    public SortedSet<string> Heard { get; } = new(StringComparer.Ordinal);

    /// <summary>By what was clicked on, the sounds that began with the click.</summary>
    public SortedDictionary<string, SortedSet<string>> Clicks { get; } = new(StringComparer.Ordinal);

    public static bool IsMusic(string clip) => music.Contains(clip);

    public void Forget()
    {
        Heard.Clear();
        Clicks.Clear();
    }

    internal void Attach() => Session.Get<Mixer>().Started += sound => (withClick ?? Heard).Add(sound.Name);

    /// <summary>Does the click, and listens until it is done.</summary>
    internal void During(string target, Action click)
    {
        if (!Clicks.TryGetValue(target, out withClick))
        {
            withClick = new(StringComparer.Ordinal);
            Clicks[target] = withClick;
        }
        try
        {
            click();
        }
        finally
        {
            withClick = null;
        }
    }
}
