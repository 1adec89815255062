using Harborbite.Engine.Loading;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Resources;

/// <summary>The open bundles, as the engine's source of assets. The asset list says which to open; what it lacks may be built in.</summary>
internal sealed class BundleStore : IAssetSource, IDisposable
{
    private readonly Dictionary<string, Bundle> open = [];
    private IReadOnlyDictionary<string, string>? assetList;

    /// <summary>The names of the bundles that stay for the whole run. All others make up the general cache.</summary>
    public HashSet<string> Persistent { get; } = [BundleFiles.BuiltIn];

    public IEnumerable<string> OpenNames => open.Keys;

    public bool IsLoadFailed { get; set; }

    public BundleManifest Manifest { get => field ??= ReadManifest(); private set; }

    /// <summary>
    /// The splash and the title are loaded before start-up has checked the download folder, so they go by the package's list.
    /// </summary>
    private IReadOnlyDictionary<string, string> ABResourceInfos => assetList ??= ReadPackageList();

    /// <summary>
    /// Goes by this asset list and the newest manifest from now on. An empty list is a damaged one, and the package's is taken.
    /// </summary>
    public void UseLists(IReadOnlyDictionary<string, string> assets)
    {
        assetList = assets.Count > 0 ? assets : null;
        Manifest = ReadManifest();
    }

    public bool Contains(string entry) => ABResourceInfos.ContainsKey(entry) || Get(BundleFiles.BuiltIn)?.Contains(entry) == true;

    public byte[]? Read(string entry) => Get(ABResourceInfos.GetValueOrDefault(entry, BundleFiles.BuiltIn))?.Read(entry);

    public IEnumerable<string> EntriesOf(string bundleName) => Manifest.Lists(bundleName) ? Get(bundleName)?.Entries ?? [] : [];

    public bool IsOpen(string name) => open.ContainsKey(name);

    /// <summary>The bundle, opened if need be together with those that it depends on; null after its absence was reported.</summary>
    public Bundle? Get(string name)
    {
        if (open.TryGetValue(name, out Bundle? known))
            return known;
        if (OpenOrReport(name) is not { } bundle)
            return null;
        Add(bundle);
        foreach (string needed in Manifest.DependenciesOf(name))
            Get(needed);
        return bundle;
    }

    public Bundle? OpenOrReport(string name)
    {
        Bundle? bundle = BundleFiles.IsSafeName(name) ? BundleFiles.Open(name) : null;
        if (bundle is not null)
        {
            Log.Info($"[AssetBundle] load {name}");
            return bundle;
        }

        Log.Warning($"[AssetBundle] Can't find {name}");
        ResourceManager.AddToVerDifference(name);
        if (!IsLoadFailed)
        {
            IsLoadFailed = true;
            MissingData.ReportBundle();
        }
        return null;
    }

    public void Add(Bundle bundle)
    {
        if (!open.TryAdd(bundle.Name, bundle))
            bundle.Dispose();
    }

    /// <param name="withAssets">Also lets go of the assets that came out of it.</param>
    public void Close(string name, bool withAssets)
    {
        if (!open.Remove(name, out Bundle? bundle))
            return;
        if (withAssets)
            Assets.Forget(bundle.Contains);
        bundle.Dispose();
        Log.Info($"[AssetBundle] Unload {name}");
    }

    public void Dispose()
    {
        foreach (Bundle bundle in open.Values)
            bundle.Dispose();
    }

    private static BundleManifest ReadManifest()
    {
        using Bundle? bundle = BundleFiles.Open(AssetsManager.MainABName);
        if (bundle?.Read(Assets.EntryName(BundleManifest.AssetName, BundleManifest.Kind)) is { } data)
            return BundleManifest.Decode(BundleManifest.AssetName, data);
        Log.Warning("Can't find the manifest !");
        return new BundleManifest(new Dictionary<string, string[]>());
    }

    private static OrderedDictionary<string, string> ReadPackageList()
    {
        var list = new TmResourceInfo();
        new TmFileBase().Read(BundleFiles.Packaged(Common.AssetFilesName), list);
        return list.items;
    }
}
