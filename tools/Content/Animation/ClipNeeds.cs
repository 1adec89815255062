/*
 * Decodes the compiled clips or puppet that a setting names and tells what they ask of a template:
 * paths of objects, calls, and clips that components expect by name. Of is the way in and has to
 * run after the animations are compiled, since it looks for the finished asset. The other members
 * read from the decoded library.
 */
using System.Reflection;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>What the clips that a template's setting names need of the objects around their player.</summary>
internal sealed class ClipNeeds(ClipLibrary library)
{
    /// <summary>
    /// A puppet moves its own parts, so it asks for no paths.
    /// </summary>
    public IEnumerable<string> Paths => (library as ClipSet)?.Paths ?? [];

    public IEnumerable<ClipEvent> Calls => library.Clips.SelectMany(clip => clip.Events).Where(moment => moment.IsCall);

    /// <summary>Null unless the setting names clips or a puppet that was compiled.</summary>
    public static ClipNeeds? Of(ContentBuild build, Setting setting)
    {
        if (setting.EntryType == typeof(ClipSet) && build.Find<ClipSet>(setting.Text) is { } clips)
            return new ClipNeeds(ClipSet.Decode(clips.Path, clips.Data));
        if (setting.EntryType == typeof(Rig) && build.Find<Rig>(setting.Text) is { } rig)
            return new ClipNeeds(Rig.Decode(rig.Path, rig.Data));
        return null;
    }

    /// <summary>The clips that the components of the puppet's object ask for in vain.</summary>
    public IEnumerable<ContentFault> MissingClips(Blueprint node)
    {
        if (library is not Rig)
            yield break;
        string known = string.Join(", ", library.Clips.Select(clip => clip.Name));
        foreach (ComponentBlueprint component in node.Components)
        {
            foreach (PropertyInfo property in component.Type.GetProperties())
            {
                if (!property.IsDefined(typeof(NamesClipAttribute)))
                    continue;
                // A clip named in the template is faulted at its setting; one that comes from a
                // default has no setting, so the component's place is used.
                Setting? setting = component.Settings.Find(setting => setting.Property.Name == property.Name);
                SourcePlace place = setting?.Place ?? component.Place;
                IEnumerable<string> names = setting?.Entries ?? NamedByDefault(component.Type, property);
                foreach (string missing in names.Where(name => library.Find(name) is null))
                    yield return new ContentFault(place, $"there is no clip \"{missing}\"; expected one of {known}");
            }
        }
    }

    private static string[] NamedByDefault(Type component, PropertyInfo property)
    {
        // Without this flag, a property that the template leaves unset is not checked.
        if (!property.GetCustomAttribute<NamesClipAttribute>()!.WithDefault)
            return [];
        // The default is read from a fresh instance, so the component needs a constructor without
        // parameters, public or not. A single string becomes a list of one.
        object? names = property.GetValue(Activator.CreateInstance(component, nonPublic: true));
        return names as string[] ?? [(string)names!];
    }
}
