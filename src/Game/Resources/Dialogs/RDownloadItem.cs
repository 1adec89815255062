using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online;

namespace Harborbite.Resources.Dialogs;

/// <summary>
/// The download button on a restaurant's building or on a city of the world map. It hides when its download has finished.
/// </summary>
public sealed class RDownloadItem : Component
{
    [Child("DownloadBtn")] private readonly Button mDownloadBtn = null!;
    [Child("DownloadBg")] private readonly Node mDownloadBg = null!;
    [Child("DownloadBg/DownloadProgress")] private readonly Image mProgress = null!;
    [Child("DownloadBg/ProgressTxt")] private readonly Label mPercent = null!;

    private ResourceDownloader? mDownloader;
    private string? mDownName;
    private Action? mFinishCallback;
    private int shownPercent = -1;

    /// <summary>The number of the restaurant or, on the world map, of the city.</summary>
    public int Id { get; set; }

    /// <summary>1 mirrors the item, but not what is written on it.</summary>
    public int IsFlip { get; set; }

    private List<string> Bundles => mDownName is null ? AssetsManager.GetGameSceneName(Id) : AssetsManager.GetABNamesCity(Id, minRes: true);

    /// <summary>Makes it the button of a city of the world map.</summary>
    public void SetDownloadResource(string name, int cityId, Action? callback)
    {
        mDownName = name;
        Id = cityId;
        mFinishCallback = callback;
    }

    public void SetDownLoadCallBack(Action? callback) => mFinishCallback = callback;

    public void RefreshItem()
    {
        mDownloadBg.Active = mDownloader is not null;
        mDownloadBtn.Node.Active = mDownloader is null;
        mProgress.Fill = mDownloader?.Progress ?? 0;
        int percent = (int)(mProgress.Fill * 100);
        if (percent != shownPercent)
        {
            mPercent.Text = LocalNumbers.Percent(percent);
            shownPercent = percent;
        }
    }

    public void OnStartDownload()
    {
        if (mDownloader is null && !Common.OpenCommNetErrorDialog())
            ResourceManager.CheckResourceDifferent(() => this.Alive()?.StartDownload(), MissingData.ReportOffline);
    }

    public void StartDownload()
    {
        mDownloader = ResourceManager.OnPreDownload(Bundles) ?? ResourceManager.GetResourceDownloader();
        RefreshItem();
    }

    /// <summary>Hides the item if its download has finished, and offers the button again if that has failed.</summary>
    public void SetDownloadSuccessed()
    {
        EDownloaderStatus? status = mDownloader?.Status;
        if (mDownloader?.HasEnded == true)
            mDownloader = null;
        RefreshItem();
        if (status != EDownloaderStatus.EDS_Finished)
            return;
        Node.Active = false;
        Action? finished = mFinishCallback;
        mFinishCallback = null;
        finished?.Invoke();
    }

    /// <summary>Has the building above it, if there is one, look again at what it lacks.</summary>
    public void RefreshBuildingDownloadState() => Node.GetAbove<IAwaitsDownload>()?.RefreshDownloadState();

    protected override void Created()
    {
        ResourceManager.AddToCityDownloadItems(this);
        mDownloadBtn.Clicked.Set(OnStartDownload);
    }

    protected override void Start()
    {
        if (IsFlip == 1 && Node.Scale.X > 0)
        {
            foreach (Node part in new[] { Node, mDownloadBtn.Node, mDownloadBg })
                part.Scale = part.Scale with { X = -part.Scale.X };
        }
        mDownloader ??= mDownName is null
            ? ResourceManager.GetResourceGroupDownloader(Bundles[0])
            : ResourceManager.GetResourceDownloader(mDownName);
        RefreshItem();
    }

    protected override void AfterUpdate()
    {
        if (mDownloader is not null)
            SetDownloadSuccessed();
    }
}
