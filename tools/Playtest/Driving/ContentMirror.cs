using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Web;
using Harborbite.Resources;

namespace Harborbite.Playtest.Driving;

/// <summary>What a download server holds: the game's own package, of which bundles can be made newer.</summary>
public sealed class ContentMirror
{
    private readonly string package = new AppOptions().ContentFolder;
    private readonly Dictionary<string, byte[]> renewed = [];

    public ContentMirror() => List = VersionList.Parse(File.ReadLines(Path.Combine(package, Common.VersionFileName)));

    public VersionList List { get; }

    /// <summary>Publishes the bundle anew, with one entry added, replaced or removed.</summary>
    public void Renew(string name, string entry = "news.text", byte[]? content = null, bool remove = false)
    {
        using var bundle = new Bundle(Path.Combine(package, name));
        Dictionary<string, byte[]> entries = bundle.Entries.ToDictionary(known => known, known => bundle.Read(known)!);
        entries[entry] = content ?? [1];
        if (remove)
            entries.Remove(entry);
        Replace(name, Bundle.Pack(entries));
    }

    public void Replace(string name, byte[] file)
    {
        renewed[name] = file;
        List.Put(List[name] with { mAbHash = BundleFiles.HashOf(file), mAbLenght = file.Length });
    }

    public byte[] FileNamed(string name) =>
        name == Common.VersionFileName ? List.Encode() : renewed.GetValueOrDefault(name) ?? File.ReadAllBytes(Path.Combine(package, name));

    public WebReply Answer(WebRequest request) => WebReply.Ok(FileNamed(Path.GetFileName(request.Address)));
}
