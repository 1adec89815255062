using System.Collections.Immutable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Resources;

/// <summary>
/// Decides which bundles are open, and for how long. Assets themselves are loaded through the engine's <see cref="Assets"/>.
/// </summary>
public static partial class AssetsManager
{
    public const string MainABName = Common.SystemName;
    public const string ConfigureName = "configure";
    public const string sceneResEndName = "_res";
    public const string sceneRestaurantEndName = "_rt";

    private static readonly ImmutableArray<string> persistantABNames = [ConfigureName, "font", "materials"];
    private static readonly ImmutableArray<string> persistantGameABNames = ["common", "common_panel", "commonmapnpc"];

    /// <summary>What hardly two scenes in a row need, though its bundle stays open.</summary>
    private static readonly ImmutableArray<string> ofOneScene =
        [ClipTable.MusicFolder, "people/", "puppets/", "assets/prefabs/customers/"];

    /// <summary>A bundle was not found, and the player has not yet closed the dialog that says so.</summary>
    public static bool IsLoadFailed
    {
        get => Store.IsLoadFailed;
        set => Store.IsLoadFailed = value;
    }

    private static BundleStore Store => Session.Get<BundleStore>();

    /// <summary>Makes the engine load through this layer. A scene that is played without it reads the package directly.</summary>
    public static void Install() => Assets.Source = Store;

    /// <summary>
    /// Takes the asset list that start-up has read, and opens the bundles that the title needs. Runs again after a download.
    /// </summary>
    public static void Init()
    {
        Install();
        ClearConfigAB();
        Store.UseLists(((TmResourceInfo)TmFileManager.Instance.GetReadResultFromName(Common.AssetFilesName)!).items);
        foreach (string name in persistantABNames)
            LoadPersistent(name);
        IsLoadFailed = false;
    }

    /// <summary>Opens the bundles that every place of the game needs. False, with a dialog, at the first that is missing.</summary>
    public static bool LoadPersistantGameABs()
    {
        IsLoadFailed = false;
        foreach (string name in persistantGameABNames)
        {
            if (!LoadPersistent(name))
                return false;
        }
        return true;
    }

    public static void LoadConfigAB() => LoadPersistent(ConfigureName);

    public static void ClearConfigAB() => Store.Close(ConfigureName, withAssets: false);

    /// <summary>Closes a bundle, unless it stays for the whole run.</summary>
    public static void UnloadAB(string abName, bool unloadAllLoadedObjects)
    {
        if (!Store.Persistent.Contains(abName))
            Store.Close(abName, unloadAllLoadedObjects);
    }

    public static void UnloadGeneralCachedABs()
    {
        foreach (string name in Store.OpenNames.ToList())
            UnloadAB(name, unloadAllLoadedObjects: true);
    }

    /// <summary>A copy of a template below <paramref name="parent"/>; null if the template is missing.</summary>
    public static Node? LoadInstance(string path, Node? parent) => Assets.Load<Template>(path)?.Instantiate(parent);

    /// <summary>Opens those of a scene's bundles that are not yet open. They go to <see cref="AddScene"/>, or are disposed of.</summary>
    /// <param name="sceneName">In lower case.</param>
    public static List<Bundle> LoadScene(string sceneName)
    {
        IsLoadFailed = false;
        Dictionary<string, Bundle> opened = [];
        OpenMissing([sceneName]);
        if (FloorOf(sceneName) is int floor)
            OpenMissing(GetABNamesYatchByFloor(floor));
        return [.. opened.Values];

        void OpenMissing(IEnumerable<string> names)
        {
            foreach (string name in names)
            {
                bool isOpen = Store.IsOpen(name) || opened.ContainsKey(name);
                if (isOpen || !Store.Manifest.Lists(name))
                    continue;
                if (IsLoadFailed || Store.OpenOrReport(name) is not { } bundle)
                    return;
                opened[name] = bundle;
                OpenMissing(Store.Manifest.DependenciesOf(name));
            }
        }
    }

    public static void AddScene(List<Bundle> bundles) => bundles.ForEach(Store.Add);

    /// <summary>
    /// Lets go of a scene that was left: its bundles, their assets, and what it had for itself of a bundle that stays, as its music and
    /// its people.
    /// </summary>
    public static void DelScene(string scenesName)
    {
        string name = scenesName.ToLowerInvariant();
        List<string> bundles = FloorOf(name) is int floor ? GetABNamesYatchByFloor(floor) : WithResources(name);
        if (SceneKinds.Of(Global.NextSceneName) == SceneKind.WorldMap)
            bundles.Add(name + sceneRestaurantEndName);
        bundles.ForEach(bundle => UnloadAB(bundle, unloadAllLoadedObjects: true));
        Assets.Forget(entry => ofOneScene.Any(folder => entry.StartsWith(folder, StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>Whether all are on this computer. A bundle that the manifest does not name is empty and needs no file.</summary>
    public static bool IsExistABs(IEnumerable<string> abNames)
    {
        if (abNames.FirstOrDefault(name => Store.Manifest.Lists(name) && !BundleFiles.Exists(name)) is not { } missing)
            return true;
        Log.Warning($"Not ExistAB: {missing}");
        return false;
    }

    /// <summary>Whether the restaurant is part of the game and its bundles are on this computer.</summary>
    public static bool IsExistGameSceneRes(int shopType) => HasRestaurant(shopType) && IsExistABs(GetGameSceneName(shopType));

    /// <summary>Whether the restaurant is part of the game at all, here or on the download server.</summary>
    public static bool HasRestaurant(int shopType) => Scenes.Exists($"{Common.GameScenePreName}{shopType}");

    public static bool IsExistYatchRes() => IsExistABs(GetABNamesAllHome1Yatch());

    /// <summary>
    /// The puppets of a restaurant's customers, each loaded as it is asked for. Its scene names only their templates.
    /// </summary>
    public static IEnumerable<Rig> GetCustomerBinaryDBDatas(string sceneName)
    {
        IEnumerable<string> customers = ReferencesOf<Template>(Assets.Load<Template>(Scenes.AssetPath(sceneName)));
        IEnumerable<string> puppets = customers.SelectMany(customer => ReferencesOf<Rig>(Assets.Load<Template>(customer)));
        return puppets.Distinct().Select(Assets.Load<Rig>).OfType<Rig>();
    }

    /// <summary>
    /// Whether the package holds what a start needs: without a download server, that is everything. Whether there is one stands in the
    /// player's settings, which another program may hold at the start, so a whole package does not ask.
    /// </summary>
    public static bool IsPackageUsable()
    {
        var manifest = BundleManifest.ReadFrom(BundleFiles.OpenPackaged(MainABName));
        bool hasLists =
            File.Exists(BundleFiles.Packaged(Common.VersionFileName)) && File.Exists(BundleFiles.Packaged(Common.AssetFilesName));
        if (!manifest.Lists(ConfigureName) || !hasLists || !CanOpen(BundleFiles.BuiltIn))
            return false;
        foreach (string missing in manifest.Dependencies.Keys.Where(name => !CanOpen(name)))
        {
            bool canDownload = !persistantABNames.Contains(missing) && DownloadServer.IsSet;
            if (!canDownload)
                return false;
        }
        return true;
    }

    /// <summary>Lets go of a bundle whose file is about to change. The next asset that is asked of it opens the new one.</summary>
    internal static void Reopen(string name) => Store.Close(name, withAssets: true);

    private static IEnumerable<string> ReferencesOf<T>(Template? template) =>
        template?.Root.AssetReferences().Where(asset => asset.Type == typeof(T)).Select(asset => asset.Path) ?? [];

    private static bool CanOpen(string name)
    {
        using Bundle? bundle = BundleFiles.Open(name);
        return bundle is not null;
    }

    private static bool LoadPersistent(string name)
    {
        Store.Persistent.Add(name);
        return !Store.Manifest.Lists(name) || Store.Get(name) is not null;
    }

    private static int? FloorOf(string sceneName)
    {
        if (!sceneName.StartsWith(Home))
            return null;
        return int.TryParse(sceneName[Home.Length..], out int floor) ? floor : 1;
    }
}
