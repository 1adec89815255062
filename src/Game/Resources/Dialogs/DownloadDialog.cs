/*
 * Offers a single button that downloads all outdated bundles, and shows the size before and the
 * progress during the download. OnDownloadClick has a downloader made and refills the panel,
 * whereupon the base class finds it and reports through ShowProgress.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.Resources.Dialogs;

/// <summary>Says how much is outdated and downloads all of it.</summary>
public sealed class DownloadDialog : DownloadProgressPanel
{
    [Child("BG/InnerBG/DownloadBtn")] private readonly Button mDownloadBtn = null!;
    [Child("BG/InnerBG/ProgressSlider")] private readonly ProgressBar mDownloadSlider = null!;
    [Child("BG/InnerBG/ProgressSlider/Text")] private readonly Label mDownloadPercent = null!;
    [Child("BG/InnerBG/StaticFileSizeTxt")] private readonly Node mStaticDownloadTxt = null!;
    [Child("BG/InnerBG/FileSizeTxt")] private readonly Label mDownloadProgressTxt = null!;
    [Child("BG/InnerBG/UpToDateTxt")] private readonly Node upToDate = null!;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    public void OnDownloadClick()
    {
        ResourceManager.OnPreDownload();
        Fill();
    }

    protected override void Fill()
    {
        base.Fill();
        mDownloadSlider.Node.Active = mDownloader is not null;
        // A global downloader leaves nothing more to ask for. Entries claimed by other downloaders
        // are no longer EAUS_Slient, so they do not enable the button.
        mDownloadBtn.Interactable = ResourceManager.GetGlobalDownloader() is null
            && ResourceManager.GetDifferenceVersionInfo(EAbUpdateStatus.EAUS_Slient).Count > 0;
    }

    protected override void ShowProgress(float share, string percent, string sizes)
    {
        mDownloadSlider.Value = share;
        mDownloadPercent.Text = percent;
        mDownloadProgressTxt.Text = sizes;
        // The base class passes empty sizes when it follows nothing and 0 bytes are outdated.
        mStaticDownloadTxt.Active = sizes != "";
        upToDate.Active = sizes == "";
    }
}
