/*
 * Reads the XML files below the animations folder, compiles sets of clips as it meets them and
 * gathers the puppets by name. Puppets wait until all files are read, because one can be like
 * another from a different file. Their rigs are then built in parallel and added to the build, and
 * skins are checked last, by comparing the parts of finished rigs. Faults go to the build through
 * AnimationXml, so one bad entry does not stop the rest.
 */
using System.Xml.Linq;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>Compiles content/animations: sets of clips for the objects of templates, and puppets.</summary>
public sealed class AnimationStep : ContentStep
{
    private const string Folder = "animations";

    public override void Run(ContentBuild build)
    {
        var xml = new AnimationXml(build);
        // Filled completely before the parallel loop, which merely reads it.
        Dictionary<string, XElement> puppets = [];
        foreach ((string name, XElement element) in build.Files(Folder, "*.xml").SelectMany(file => Entries(xml, file)))
        {
            if (element.Name == "Clips")
                CompileClips(xml, name, element);
            else if (element.Name != "Puppet")
                xml.Fault(element, $"expected Clips or Puppet, not {element.Name}");
            else if (!puppets.TryAdd(name, element))
                xml.Fault(element, $"there is already a puppet \"{name}\"");
        }

        var sprites = new PieceSprites(build);
        // An abstract puppet gets no rig but stays in the dictionary as a model for others. The
        // loop returns when all rigs are done, and the check of the skins depends on that.
        Parallel.ForEach(puppets.Where(puppet => !xml.Get(puppet.Value, "abstract", false)), puppet =>
        {
            var source = new PuppetSource(xml, puppet.Key, puppets);
            if (new RigBuilder(source, sprites).Build() is { } rig)
                build.Add<Rig>(puppet.Key, rig.Encode(), AnimationXml.PlaceOf(puppet.Value));
            Portrait.Make(source);
        });
        foreach (XElement skin in puppets.Values.Elements("Skin"))
            CheckSkin(xml, skin);
    }

    /// <summary>A file is one entry, named after it, or a list of named ones.</summary>
    private static IEnumerable<(string, XElement)> Entries(AnimationXml xml, string file) => xml.Load(file) switch
    {
        null => [],
        { Name.LocalName: "Animations" } list => list.Elements().Select(entry => (xml.Need(entry, "name", ""), entry)),
        var single => [(xml.Get(single, "name", xml.Build.NameBelow(Folder, file)), single)],
    };

    private static void CompileClips(AnimationXml xml, string name, XElement element)
    {
        xml.Allow(element, "name", "Clip");
        var targets = new ObjectTargets(xml.Build);
        // Reading fills the lists of targets as it goes, so it has to come before the set is made
        // from them. A track holds the index of its path, not the path itself.
        Clip[] clips = new ClipReader(xml, targets).Read(element.Elements("Clip"));
        var set = new ClipSet([.. targets.Paths], [.. targets.Sprites]) { Clips = clips };
        xml.Build.Add<ClipSet>(name, set.Encode(), AnimationXml.PlaceOf(element));
    }

    private static void CheckSkin(AnimationXml xml, XElement skin)
    {
        xml.Allow(skin, "name puppet");
        string path = xml.Need(skin, "puppet", "");
        xml.Build.Refer(Rig.Kind, path, AnimationXml.PlaceOf(skin));
        IEnumerable<string>? partsOfSkin = PartsOf(path);
        IEnumerable<string>? partsOfPuppet = PartsOf(xml.Get(skin.Parent!, "name", ""));
        // The order counts as well as the names: "body, head" does not fit "head, body". If either
        // rig is missing there is nothing to compare, and the check is passed over.
        if (partsOfSkin is not null && partsOfPuppet is not null && !partsOfPuppet.SequenceEqual(partsOfSkin))
            xml.Fault(skin, $"a skin needs the same parts, but \"{path}\" has others");

        IEnumerable<string>? PartsOf(string puppet) =>
            xml.Build.Find<Rig>(puppet) is { } asset ? Rig.Decode(puppet, asset.Data).Parts.Select(part => part.Name) : null;
    }

    /// <summary>Takes any path: it is checked in every template that uses the clips.</summary>
    private sealed class ObjectTargets(ContentBuild build) : IClipTargets
    {
        public List<string> Paths { get; } = [];

        public List<string> Sprites { get; } = [];

        public int ResolveTarget(string path) => AddOnce(Paths, path);

        /// <summary>
        /// The index belongs to the whole set, whatever the target, so two objects that show one
        /// sprite share its entry.
        /// </summary>
        public int ResolvePicture(int target, string name, SourcePlace place)
        {
            build.Refer(Sprite.Kind, name, place);
            return AddOnce(Sprites, name);
        }

        /// <summary>The index of the name in the list.</summary>
        private static int AddOnce(List<string> names, string name)
        {
            // An index stays valid because names are only appended: "hat", "wing", "hat" gives 0,
            // 1, 0.
            if (!names.Contains(name))
                names.Add(name);
            return names.IndexOf(name);
        }
    }
}
