namespace Harborbite.Engine.Loading;

/// <summary>All bundles of the program's content folder, as one source. A bundle is a file without an extension.</summary>
public sealed class BundleFolder : IAssetSource, IDisposable
{
    private readonly List<Bundle> bundles;

    public BundleFolder()
    {
        string folder = App.Current.Options.ContentFolder;
        bundles = Directory.Exists(folder)
            ? [.. Directory.GetFiles(folder).Where(file => !Path.HasExtension(file)).Select(file => new Bundle(file))]
            : [];
    }

    public bool Contains(string entry) => Holder(entry) is not null;

    public byte[]? Read(string entry) => Holder(entry)?.Read(entry);

    public IEnumerable<string> EntriesOf(string bundleName) => bundles.SelectMany(bundle => bundle.EntriesOf(bundleName));

    public void Dispose() => bundles.ForEach(bundle => bundle.Dispose());

    private Bundle? Holder(string entry) => bundles.Find(bundle => bundle.Contains(entry));
}
