using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Content;

/// <summary>A mistake in the content, with its address.</summary>
public sealed record ContentFault(SourcePlace Place, string Message)
{
    public override string ToString() => $"{Place}: {Message}";
}

/// <summary>An asset on its way into a bundle.</summary>
public sealed record CompiledAsset(string Path, string Kind, byte[] Data, SourcePlace Place)
{
    public string Entry => Assets.EntryName(Path, Kind);
}

/// <summary>
/// One run of the compiler: where the steps read their files and leave assets, names and faults. Safe to use from several threads.
/// </summary>
public sealed class ContentBuild(string projectFolder, string cacheFolder)
{
    private readonly ConcurrentBag<ContentFault> faults = [];
    private readonly ConcurrentDictionary<string, CompiledAsset> assets = new();
    private readonly ConcurrentDictionary<string, bool> declared = new();
    private readonly ConcurrentBag<(string Kind, string Name, SourcePlace Place)> references = [];
    private readonly ConcurrentDictionary<Type, object> shared = new();

    public JobCache Cache { get; } = new(projectFolder, cacheFolder);

    public IReadOnlyList<ContentFault> Faults =>
        [.. faults.Distinct().OrderBy(fault => fault.Place.File, StringComparer.Ordinal).ThenBy(fault => fault.Place.Line)];

    public IEnumerable<CompiledAsset> CompiledAssets => assets.Values;

    /// <summary>The full path of a file or folder given as "art/ui".</summary>
    public string PathOf(string inContent) => Path.GetFullPath(Path.Combine(projectFolder, "content", inContent));

    /// <summary>The full paths of the files in and below a folder of the content, in an order that is the same on every system.</summary>
    public IReadOnlyList<string> Files(string folder, string pattern) => Directory.Exists(PathOf(folder))
        ? [.. Directory.GetFiles(PathOf(folder), pattern, SearchOption.AllDirectories)
            .OrderBy(file => file.Replace('\\', '/'), StringComparer.Ordinal)]
        : [];

    /// <summary>A file's place below a folder of the content, with "/" and without its extension.</summary>
    public string NameBelow(string folder, string file) =>
        Path.ChangeExtension(Path.GetRelativePath(PathOf(folder), file), null).Replace('\\', '/');

    /// <summary>The root of an XML file, with line numbers; null after a fault.</summary>
    public XElement? ReadXml(string file)
    {
        try
        {
            return XElement.Load(file, LoadOptions.SetLineInfo);
        }
        catch (XmlException mistake)
        {
            Fault(new SourcePlace(file, Math.Max(1, mistake.LineNumber)), mistake.Message);
            return null;
        }
    }

    /// <summary>Reports a mistake. The step goes on, so that all mistakes of a run are listed together.</summary>
    public void Fault(SourcePlace place, string message) => faults.Add(new ContentFault(place, message));

    public void Add<T>(string path, byte[] data, SourcePlace place) where T : class, IAsset<T>
    {
        var asset = new CompiledAsset(path, T.Kind, data, place);
        if (path.Contains(','))
            Fault(place, $"the path \"{path}\" has a comma, which the asset list cannot hold");
        if (!assets.TryAdd(asset.Entry, asset))
            Fault(place, $"the {T.Kind} \"{path}\" is already made by {assets[asset.Entry].Place}");
        Declare(T.Kind, path);
    }

    public CompiledAsset? Find<T>(string path) where T : class, IAsset<T> => assets.GetValueOrDefault(Assets.EntryName(path, T.Kind));

    /// <summary>Says that something of a kind, such as a text key, exists. Assets declare themselves.</summary>
    public void Declare(string kind, string name) => declared[Assets.EntryName(name, kind)] = true;

    /// <summary>Asks for a fault at this place unless some step, earlier or later, declares the name.</summary>
    public void Refer(string kind, string name, SourcePlace place) => references.Add((kind, name, place));

    /// <summary>This run's one <typeparamref name="T"/>, through which steps hand things to later ones.</summary>
    public T Shared<T>() where T : class, new() => (T)shared.GetOrAdd(typeof(T), _ => new T());

    public void CheckReferences()
    {
        foreach ((string kind, string name, SourcePlace place) in references)
        {
            if (!declared.ContainsKey(Assets.EntryName(name, kind)))
                Fault(place, $"there is no {kind} \"{name}\"");
        }
    }
}
