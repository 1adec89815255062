/*
 * Shows a download's figures in a bar and two labels. The base class picks the downloader, polls
 * it and calls ShowProgress, while this class writes the values out and captions the button.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Resources.Dialogs;

/// <summary>Shows a download that goes on in the background when the panel is closed.</summary>
public sealed class BackstageUpdateDialog : DownloadProgressPanel
{
    [Child("BG/SureBtn/Text")] private readonly Label SureBtnText = null!;
    [Child("BG/StaticFileSizeTxt/value")] private readonly Label mDownloadProgressTxt = null!;
    [Child("BG/DownloadSlider")] private readonly ProgressBar Loadbar = null!;
    [Child("BG/DownloadSlider/LoadPercentTxt")] private readonly Label mDownloadPercent = null!;

    protected override void Fill()
    {
        // Has to come first, since it sets mDownloader, which decides between the two captions
        // below.
        base.Fill();
        SureBtnText.Text = LanguageManager.Instance.GetText(mDownloader is null ? TextIds.Download : TextIds.Ok);
    }

    protected override void ShowProgress(float share, string percent, string sizes)
    {
        Loadbar.Value = share;
        mDownloadPercent.Text = percent;
        mDownloadProgressTxt.Text = sizes;
    }
}
