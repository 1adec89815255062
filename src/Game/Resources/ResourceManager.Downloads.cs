using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.Resources.Dialogs;
using Harborbite.UI;

namespace Harborbite.Resources;

// Turns requests for bundles into downloaders, which go on while the player changes scenes.
public sealed partial class ResourceManager
{
    /// <summary>How long a downloader that has ended stays for the panels that show it.</summary>
    private const float LingerSeconds = 3;

    /// <summary>The player has answered the question before a download in this run, either way.</summary>
    public static ref bool IsCloseDonwloadConfirmDialog => ref Downloads.WasAsked;

    /// <summary>A download of every outdated bundle runs.</summary>
    public static bool IsAllUpdating => GetGlobalDownloader() is { HasEnded: false };

    private static DownloadState Downloads => Session.Get<DownloadState>();

    public static bool IsUpdating() => Downloads.Live.Count > 0;

    /// <summary>The oldest downloader.</summary>
    public static ResourceDownloader? GetResourceDownloader() => Downloads.Live.FirstOrDefault();

    public static ResourceDownloader? GetResourceDownloader(string resourName) =>
        Downloads.Live.Find(live => live.IsIncludeResource(resourName));

    public static ResourceDownloader? GetResourceGroupDownloader(string resourPreName) =>
        Downloads.Live.Find(live => live.IsIncludeResourceGroup(resourPreName));

    public static ResourceDownloader? GetGlobalDownloader() => Downloads.Live.Find(live => live.IsGlobalDownloader);

    /// <summary>Downloads those of the bundles that are outdated and not yet under way; null if there are none.</summary>
    /// <param name="topName">Null asks for every outdated bundle.</param>
    public static ResourceDownloader? OnPreDownload(IEnumerable<string>? topName = null)
    {
        List<HbAbVersionInfo> waiting = [.. OutdatedAmong(topName).Where(entry => entry.mStatus == EAbUpdateStatus.EAUS_Slient)];
        if (IsAllUpdating || waiting is [])
            return null;
        if (waiting is [{ mAbName: Common.AssetFilesName }])
        {
            Log.Warning("[ResourceManager] Only AssetInfos.ini needs update.");
            return null;
        }

        ResourceDownloader downloader = new Node(nameof(ResourceDownloader), Instance.Node).Add<ResourceDownloader>();
        downloader.InitializeDownloader(waiting, isGlobal: topName is null);
        Downloads.Live.Add(downloader);
        return downloader;
    }

    /// <summary>Stops and drops every download. What it had not finished can be asked for again.</summary>
    public static void ClearAllDownloader()
    {
        Downloads.Live.ForEach(downloader => downloader.Node.Destroy());
        Downloads.Live.Clear();
    }

    /// <summary>Begins, or asks for, the download of what is needed to play. False if there is none to begin.</summary>
    public static bool TryToDownloadStartGameAB()
    {
        if (IsUpdating() || !IsNeedUpdataStartGame() || !CheckNetwork.Check())
            return false;
        BeginOrAsk(AssetsManager.GetABNamesStartGame(), BeginDownloadStartGameAB);
        return true;
    }

    /// <summary>
    /// Shows the download of the bundles needed to play, or says why there is none. True if the title has to wait for it.
    /// </summary>
    public static bool DownloadStartGameForTitle()
    {
        if (TryToDownloadStartGameAB())
            return true;
        if (GetResourceDownloader() is not { } running)
        {
            MissingData.ReportOffline();
            return false;
        }
        Follow(running);
        return true;
    }

    public static void BeginDownloadStartGameAB()
    {
        if (CheckNetwork.Check() && OnPreDownload(AssetsManager.GetABNamesStartGame()) is { } downloader)
            Follow(downloader);
        else
            Global.GameInitSuccessHandle();
    }

    /// <summary>Begins, or asks for, the download of the rest of a city. True if some of it is outdated.</summary>
    public static bool CheckNeedUpdateCityAllRes(int cityId)
    {
        if (!IsNeedUpdateCityAllRes(cityId))
            return false;
        TryToDownloadAB(cityId);
        return true;
    }

    public static bool TryToDownloadAB(int cityId)
    {
        if (IsUpdating())
            Log.Warning("Wait for prev download!");
        if (IsUpdating() || !CheckNetwork.Check())
            return false;
        BeginOrAsk(AssetsManager.GetABNamesCity(cityId, minRes: false), () => BeginDownloadAB(cityId));
        return true;
    }

    public static ResourceDownloader? BeginDownloadAB(int cityId) =>
        CheckNetwork.Check() ? OnPreDownload(AssetsManager.GetABNamesCity(cityId, minRes: false)) : null;

    /// <summary>The bytes still to download for these bundles; for null, for all.</summary>
    public static long GetUpdateTotalSize(IEnumerable<string>? topNames = null) => OutdatedAmong(topNames).Sum(entry => entry.mAbLenght);

    /// <summary>A number of bytes as the player reads it, such as "1.5KB".</summary>
    public static string TransferSizeToE(long size) => size switch
    {
        >= 1 << 30 => LocalNumbers.Quantity(TextIds.Gigabytes, (float)size / (1 << 30), 2),
        >= 1 << 20 => LocalNumbers.Quantity(TextIds.Megabytes, (float)size / (1 << 20), 2),
        >= 1 << 10 => LocalNumbers.Quantity(TextIds.Kilobytes, (float)size / (1 << 10), 1),
        _ => LocalNumbers.Quantity(TextIds.Bytes, size, 0),
    };

    public static void AddToCityDownloadItems(RDownloadItem dItem) => Downloads.Buttons.Add(dItem);

    public static void ClearCityDownloadItems() => Downloads.Buttons.Clear();

    /// <summary>The download button of a restaurant or, on the world map, of a city.</summary>
    public static RDownloadItem? GetDownloadItemByShop(int shopId) =>
        Downloads.Buttons.Find(button => button.IsAlive() && button.Id == shopId);

    public static void AllCityDownloadItemsSuccessed()
    {
        Downloads.Buttons.ToList().ForEach(button => button.Alive()?.SetDownloadSuccessed());
        ClearCityDownloadItems();
    }

    public static void RefreshCityDownLoadItems() =>
        Downloads.Buttons.ToList().ForEach(button => button.Alive()?.RefreshBuildingDownloadState());

    protected override void AfterUpdate()
    {
        List<ResourceDownloader> live = Downloads.Live;
        for (int i = live.Count - 1; i >= 0; i--)
        {
            ResourceDownloader downloader = live[i];
            if (!downloader.HasEnded)
            {
                downloader.DownloadResource();
                continue;
            }
            downloader.After(LingerSeconds, downloader.Node.Destroy);
            live.RemoveAt(i);
            if (live.Count == 0)
                RefreshCityDownLoadItems();
        }
    }

    private static IEnumerable<HbAbVersionInfo> OutdatedAmong(IEnumerable<string>? names)
    {
        if (names is null)
            return Outdated;
        return names.Distinct().Select(GetDifferenceVersionInfo).OfType<HbAbVersionInfo>();
    }

    private static void BeginOrAsk(List<string> bundles, Action begin)
    {
        string size = TransferSizeToE(GetUpdateTotalSize(bundles));
        if (CheckNetwork.IsWifi())
            begin();
        else
            UIManager.Open(new DownloadConfirmDialog.Args(size, begin));
    }

    private static void Follow(ResourceDownloader downloader) => UIManager.Open(new ForceDownloadDialog.Args(downloader));

    private sealed class DownloadState
    {
        /// <summary>Oldest first.</summary>
        public readonly List<ResourceDownloader> Live = [];
        public readonly List<RDownloadItem> Buttons = [];
        public bool WasAsked;
    }
}
