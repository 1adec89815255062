using Harborbite.Engine.Loading;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Resources;

/// <summary>The open bundles, as the engine's source of assets. The asset list says which to open; what it lacks may be built in.</summary>
internal sealed class BundleStore : IAssetSource, IDisposable
{
    private readonly Dictionary<string, Bundle> open = [];

    /// <summary>
    /// Null until start-up has checked the download folder: the splash and the title, which come before that, go by the package's list.
    /// </summary>
    private IReadOnlyDictionary<string, string>? newestList;

    /// <summary>The names of the bundles that stay for the whole run. All others make up the general cache.</summary>
    public HashSet<string> Persistent { get; } = [BundleFiles.BuiltIn];

    public IEnumerable<string> OpenNames => open.Keys;

    public bool IsLoadFailed { get; set; }

    public BundleManifest Manifest { get => field ??= ReadManifest(); private set; }

    private IReadOnlyDictionary<string, string> PackageList => field ??= ReadPackageList();

    /// <summary>Goes by this asset list and the newest manifest from now on. What the list lacks is where the package's has it.</summary>
    public void UseLists(IReadOnlyDictionary<string, string> assets)
    {
        newestList = assets;
        Manifest = ReadManifest();
    }

    public bool Contains(string entry) =>
        newestList?.ContainsKey(entry) == true || PackageList.ContainsKey(entry) || Get(BundleFiles.BuiltIn)?.Contains(entry) == true;

    public byte[]? Read(string entry) => Get(BundleOf(entry))?.Read(entry);

    public string BundleOf(string entry)
    {
        string? listed = newestList?.GetValueOrDefault(entry);
        bool lacksEntry = listed is null || Get(listed)?.Contains(entry) == false;
        return lacksEntry ? PackageList.GetValueOrDefault(entry, BundleFiles.BuiltIn) : listed!;
    }

    public bool SetAside(string bundleName) => BundleFiles.SetAside(bundleName);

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

    /// <summary>The newest manifest, unless that is damaged or lacks a bundle that every start needs.</summary>
    private static BundleManifest ReadManifest()
    {
        BundleManifest package = BundleManifest.ReadFrom(BundleFiles.OpenPackaged(AssetsManager.MainABName));
        if (!File.Exists(BundleFiles.Downloaded(AssetsManager.MainABName)))
            return package;
        BundleManifest newest = BundleManifest.ReadFrom(BundleFiles.Open(AssetsManager.MainABName));
        if (AssetsManager.BundlesOfEveryStart.All(name => newest.Lists(name) || !package.Lists(name)))
            return newest;
        BundleFiles.SetAside(AssetsManager.MainABName);
        return package;
    }

    private static OrderedDictionary<string, string> ReadPackageList()
    {
        var list = new TmResourceInfo();
        new TmFileBase().Read(BundleFiles.Packaged(Common.AssetFilesName), list);
        return list.items;
    }
}
