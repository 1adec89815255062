/*
 * Collects the XML of all templates and scenes, reads it into trees, checks these and packs the
 * XML. ReadFiles adds the files to the sources that earlier steps may have generated, and Library
 * then reads each source, going into included ones on the way. Every tree goes through
 * BlueprintCheck and into TemplateRoots for later checks. What is packed is the XML itself, not
 * the tree.
 */
using System.Text;
using System.Xml.Linq;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Templates;

/// <summary>Checks the templates and scenes and puts them into the bundles.</summary>
public sealed class TemplateStep : ContentStep
{
    /// <summary>What C# calls a panel, where that is not its file's name. Only tools/Names reads it.</summary>
    private const string ConstantAttribute = "constant";

    public override Stage Stage => Stage.Assembly;

    public override void Run(ContentBuild build)
    {
        TemplateSources sources = build.Shared<TemplateSources>();
        ReadFiles(build, "templates", sources, name => Template.Folder + WithoutSubjectFolders(name));
        ReadFiles(build, "scenes", sources, name => Scenes.AssetPath(Path.GetFileName(name)));

        // Library indexes the sources as it is constructed, so both folders must have been read by
        // now; a source added later could not be included.
        var library = new Library(build, sources);
        foreach (TemplateSource source in sources)
        {
            if (library.Read(source) is { } root)
            {
                bool isPart = source.Path.StartsWith(Template.Folder + "Parts/");
                new BlueprintCheck(build, root, isPart).Run();
                build.Shared<TemplateRoots>().Add(root);
            }
            // This is outside the condition above: a source that gave no tree is packed all the
            // same.
            string text = source.Xml.ToString(SaveOptions.DisableFormatting);
            build.Add<Template>(source.Path, Encoding.UTF8.GetBytes(text), new SourcePlace(source.File));
        }
    }

    /// <summary>"Main/Settings/SettingPanel" is known as "Main/SettingPanel": folders below the first only sort the files.</summary>
    private static string WithoutSubjectFolders(string name) => name.Split('/') is [var group, .., var last] ? $"{group}/{last}" : name;

    private static void ReadFiles(ContentBuild build, string folder, TemplateSources sources, Func<string, string> pathOf)
    {
        foreach (string file in build.Files(folder, "*.xml"))
        {
            if (build.ReadXml(file) is not { } xml)
                continue;
            xml.Attribute(ConstantAttribute)?.Remove();
            if (xml.Attribute("name") is null)
                xml.SetAttributeValue("name", Path.GetFileNameWithoutExtension(file));
            // An asset path written in the file goes before the one that its folders give.
            string path = (string?)xml.Attribute(Template.AssetAttribute) ?? pathOf(build.NameBelow(folder, file));
            sources.Add(new TemplateSource(path, xml, file));
        }
    }

    /// <summary>Reads each source once, and the ones that it includes before it.</summary>
    private sealed class Library(ContentBuild build, TemplateSources sources)
    {
        private readonly ILookup<string, TemplateSource> byEntry = sources.ToLookup(source => Assets.EntryName(source.Path, Template.Kind));
        private readonly Dictionary<TemplateSource, Blueprint?> read = [];

        public Blueprint? Read(TemplateSource source)
        {
            // If A includes B and B includes A, reading A stores null and starts on B, which asks
            // for A again and finds that null. The fault then names A's file, and B gets null for
            // its include.
            if (read.TryGetValue(source, out Blueprint? root))
            {
                if (root is null)
                    build.Fault(new SourcePlace(source.File), "the template includes itself");
                return root;
            }

            // Null until it is read, which shows whether it includes itself.
            read[source] = null;
            root = new BlueprintReader(source.File, Session.Get<ComponentCatalog>(), ReadIncluded, build.Fault).Read(source.Xml);
            read[source] = root;
            return root;
        }

        /// <summary>
        /// Includes are matched by entry name. If several sources share one, the first in the list
        /// is taken; if none has it, the reader gets null.
        /// </summary>
        private Blueprint? ReadIncluded(string path) =>
            byEntry[Assets.EntryName(path, Template.Kind)].FirstOrDefault() is { } source ? Read(source) : null;
    }
}
