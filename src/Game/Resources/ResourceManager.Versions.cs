using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;
using Harborbite.Save;

namespace Harborbite.Resources;

// The server's version list, and the difference: those of its entries that this computer lacks.
public sealed partial class ResourceManager
{
    private const double ListTimeoutSeconds = 10;

    /// <summary>The last comparison that found differences found the tables among them.</summary>
    public static bool IsConfigUpdate => Versions.IsConfigUpdate;

    /// <summary>The server's list was fetched and stored in this run.</summary>
    public static bool IsServerVersionPerpare => Versions.IsServerListStored;

    private static VersionState Versions => Session.Get<VersionState>();

    private static IEnumerable<HbAbVersionInfo> Outdated => Versions.Difference?.Values ?? Enumerable.Empty<HbAbVersionInfo>();

    private static string StoredServerList => $"{TmPath.WebAbVersionPath}/{Common.VersionFileName}";

    public static List<HbAbVersionInfo> GetDifferenceVersionInfo(EAbUpdateStatus status) =>
        [.. Outdated.Where(entry => entry.mStatus == status)];

    public static HbAbVersionInfo? GetDifferenceVersionInfo(string topName) => Versions.Difference?.GetValueOrDefault(topName);

    /// <summary>Whether one of the bundles is outdated or, without a network, missing. Never without a download server.</summary>
    public static bool IsABNamesNeedUpdate(IEnumerable<string> abNames)
    {
        if (!DownloadServer.IsSet)
            return false;
        if (!CheckNetwork.Check())
            return !AssetsManager.IsExistABs(abNames);
        return abNames.Any(name => name != Common.AssetFilesName && GetDifferenceVersionInfo(name) is not null);
    }

    public static bool IsNeedUpdataStartGame() => DownloadServer.IsSet && IsABNamesNeedUpdate(AssetsManager.GetABNamesStartGame());

    /// <summary>
    /// Whether something has to be downloaded before the player can arrive in the city. The festival comes with the first.
    /// </summary>
    public static bool IsNeedUpdateCityMainRes(int cityId)
    {
        int city = cityId <= Common.CityScenes.Count ? cityId : 1;
        return DownloadServer.IsSet && IsABNamesNeedUpdate(AssetsManager.GetABNamesCity(city, minRes: true));
    }

    /// <summary>Whether any bundle of a city that the player has reached, or of an earlier one, is outdated.</summary>
    public static bool IsNeedUpdateCityAllRes(int cityId) =>
        Outdated.Any() && cityId >= 1 && cityId <= PlayerRuntimeData.CanSelectWorld()
        && AssetsManager.GetABNamesCity(cityId, minRes: false).Exists(name => GetDifferenceVersionInfo(name) is not null);

    public static bool CheckIfMustLoadServerABInfo() =>
        !AssetsManager.IsExistABs(AssetsManager.GetABNamesStartGame()) || LocalVersions.CheckIfNewVersionInstalled();

    /// <summary>Calls back as soon as the difference is known. True if it already was; else the server is asked now.</summary>
    /// <param name="failed">Runs in place of <paramref name="successCB"/> if the server gives no usable list.</param>
    public static bool CheckResourceDifferent(Action? successCB, Action? failed = null)
    {
        if (Versions.Difference is null && DownloadServer.IsSet)
        {
            Instance.Run(BeginCompairDifferentInGame(successCB, failed));
            return false;
        }
        successCB?.Invoke();
        return true;
    }

    /// <summary>Has a bundle that could not be loaded fetched by the next download.</summary>
    public static void AddToVerDifference(string abName)
    {
        if (Versions.Server.GetValueOrDefault(abName) is { mStatus: not EAbUpdateStatus.EAUS_PreUpdate } entry)
            MarkOutdated(entry);
    }

    /// <summary>Puts a downloaded bundle on record as current.</summary>
    internal static void UpdateLocalAbVersionFromServer(HbAbVersionInfo entry)
    {
        entry.mStatus = EAbUpdateStatus.EAUS_Finished;
        Versions.Difference?.Remove(entry.mAbName);
        Versions.Local.Put(entry);
        LocalVersions.SaveLocalABVersionInfo(Versions.Local);
    }

    private static IEnumerator<Wait> LoadServerAbInfo()
    {
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Busyness, Instance);
        WebCall call = (WebRequest.Get(DownloadServer.GetABVersionUrl()) with { TimeoutSeconds = ListTimeoutSeconds }).Send();
        yield return Wait.For(call);

        WebReply reply = call.Reply!;
        if (reply.Succeeded)
            Log.Info($"[ResourceManager] version package download success:{reply.Bytes.Length}");
        else
            Log.Warning($"[ResourceManager] Download Server AbInfo error : {reply.Error}");
        if (reply.Succeeded)
            FileWriter.For(StoredServerList).Replace(reply.Bytes);
        Versions.IsServerListStored = reply.Succeeded;
        PlayerStatus.End(EPlayerGameStatus.EPGS_Busyness);
    }

    private static void CompareServerABVersion()
    {
        // A running download holds entries of the present difference, which a new one would offer a second time.
        if (!IsServerVersionPerpare || IsUpdating())
            return;
        VersionList local = LocalVersions.LocalABVersionInfo();
        LocalVersions.CheckUpdateLocalAbInfo(local);
        CompareDifference(local);
    }

    private static IEnumerator<Wait> BeginCompairDifferentInGame(Action? succeeded, Action? failed)
    {
        yield return Wait.For(LoadServerAbInfo());
        bool isKnown = Versions.Difference is not null;
        if (!isKnown && IsServerVersionPerpare)
            isKnown = CompareDifference(LocalVersions.LocalABVersionInfo());
        Action? callback = isKnown ? succeeded : failed;
        callback?.Invoke();
    }

    private static bool CompareDifference(VersionList local)
    {
        if (VersionList.Read(StoredServerList) is not { } server)
        {
            Log.Warning("[ResourceManager] loading server version error!");
            return false;
        }

        Versions.Local = local;
        Versions.Server = server;
        Versions.Difference = [];
        // Without a hash nothing could be checked: such lines come from a page that some other server has answered with.
        foreach ((string name, HbAbVersionInfo entry) in server.Where(entry => entry.Value.mAbHash != ""))
        {
            if (BundleFiles.Exists(name) && (local.GetValueOrDefault(name)?.mAbHash == entry.mAbHash || BundleFiles.IsKnownDamaged(entry)))
                continue;
            Log.Warning($"[ResourceManager] lack local ab:{name}");
            MarkOutdated(entry);
        }
        if (!Outdated.Any())
            return true;

        // Outdated downloads stay in use until their successors have arrived whole, so a failing server takes nothing away.
        if (server.GetValueOrDefault(Common.AssetFilesName) is { } assetList)
            MarkOutdated(assetList);
        Versions.IsConfigUpdate = GetDifferenceVersionInfo(AssetsManager.ConfigureName) is not null;
        return true;
    }

    private static void MarkOutdated(HbAbVersionInfo entry)
    {
        entry.mStatus = EAbUpdateStatus.EAUS_Slient;
        Versions.Difference!.Put(entry);
    }

    private sealed class VersionState
    {
        public VersionList Local = [], Server = [];

        /// <summary>Null until a comparison has been made.</summary>
        public VersionList? Difference;
        public bool IsConfigUpdate, IsServerListStored;
    }
}
