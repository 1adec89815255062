using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>What the clips that a template's setting names need of the objects around their player.</summary>
internal sealed record ClipNeeds(IReadOnlyList<string> Paths, IReadOnlyList<ClipEvent> Calls)
{
    /// <summary>Null unless the setting names clips or a puppet that was compiled.</summary>
    public static ClipNeeds? Of(ContentBuild build, Setting setting)
    {
        ClipLibrary? library = null;
        if (setting.EntryType == typeof(ClipSet) && build.Find<ClipSet>(setting.Text) is { } clips)
            library = ClipSet.Decode(clips.Path, clips.Data);
        else if (setting.EntryType == typeof(Rig) && build.Find<Rig>(setting.Text) is { } rig)
            library = Rig.Decode(rig.Path, rig.Data);
        return library is null
            ? null
            : new ClipNeeds((library as ClipSet)?.Paths ?? [], [.. library.Clips.SelectMany(clip => clip.Events).Where(moment => moment.IsCall)]);
    }
}
