using System.Text;
using System.Xml;
using System.Xml.Linq;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Templates;

/// <summary>A tree of objects with their components and settings, from which any number of copies can be made.</summary>
public sealed class Template(Blueprint root) : IAsset<Template>
{
    /// <summary>The asset path under which content/templates lies.</summary>
    public const string Folder = "Assets/Prefabs/";

    /// <summary>The attribute of a root that gives the template another asset path than its file would.</summary>
    public const string AssetAttribute = "asset";

    public static string Kind => "template";

    public Blueprint Root { get; } = root;

    public string Name => Root.Name;

    /// <summary>The asset path of "Parts/Dialog"; a path that is complete stays as it is.</summary>
    public static string FullPath(string path) => path.StartsWith("Assets/", StringComparison.OrdinalIgnoreCase) ? path : Folder + path;

    public static Template Decode(string path, byte[] data) => Parse(Encoding.UTF8.GetString(data), path);

    public static Template Parse(string xml, string file = "Template")
    {
        var reader = new BlueprintReader(
            file, Session.Get<ComponentCatalog>(), path => Assets.Load<Template>(path)?.Root,
            (place, message) => Log.Error($"{place}: {message}"));
        return new Template(reader.Read(ReadTree(xml)));
    }

    /// <exception cref="XmlException">It is no XML, or nested more deeply than any stack would bear.</exception>
    private static XElement ReadTree(string xml)
    {
        using var reader = new ShallowReader(xml);
        return XElement.Load(reader, LoadOptions.SetLineInfo);
    }

    /// <inheritdoc cref="Blueprint.Instantiate"/>
    public Node Instantiate(Node? parent = null, bool? active = null, Action<Node>? prepare = null) =>
        Root.Instantiate(parent, active, prepare);

    private sealed class ShallowReader : XmlTextReader
    {
        private const int MaxNested = 100;

        public ShallowReader(string xml) : base(new StringReader(xml))
        {
            WhitespaceHandling = WhitespaceHandling.Significant;
            DtdProcessing = DtdProcessing.Prohibit;
        }

        public override bool Read()
        {
            bool hasRead = base.Read();
            if (hasRead && Depth > MaxNested)
                throw new XmlException($"There are more than {MaxNested} objects within each other.");
            return hasRead;
        }
    }
}
