/*
 * Drives the panels that show download progress. Fill chooses a downloader, preferring the global
 * one, and Update polls it while the panel is open. Both hand the figures to the subclass through
 * ShowProgress.
 */
using Harborbite.Core.Language;
using Harborbite.UI;

namespace Harborbite.Resources.Dialogs;

/// <summary>A panel that follows one download after another, and closes when the last one that it followed is gone.</summary>
public abstract class DownloadProgressPanel : StandardPanel
{
    private (long Bytes, long Speed) shown;

    protected ResourceDownloader? mDownloader { get; private set; }

    protected override void Fill() => Follow(ResourceManager.GetGlobalDownloader() ?? ResourceManager.GetResourceDownloader());

    /// <param name="share">From 0 to 1.</param>
    protected abstract void ShowProgress(float share, string percent, string sizes);

    protected override void Update(float seconds)
    {
        // A panel that found no downloader stays open and keeps showing the outstanding size.
        if (mDownloader is null || !IsOpened)
            return;
        // ResourceManager destroys an ended downloader only after LingerSeconds, so its last
        // figures stay readable for 3 seconds.
        if (mDownloader.IsAlive())
            UpdateProgressInfo(mDownloader);
        else if (ResourceManager.GetResourceDownloader() is { } next)
            Follow(next);
        else
            Close();
    }

    private void Follow(ResourceDownloader? downloader)
    {
        mDownloader = downloader;
        // Byte counts start at 0, so -1 makes the comparison in UpdateProgressInfo fail and the
        // first figures get drawn.
        shown = (-1, 0);
        if (downloader is not null)
        {
            UpdateProgressInfo(downloader);
            return;
        }
        long size = ResourceManager.GetUpdateTotalSize();
        ShowProgress(0, "", size > 0 ? ResourceManager.TransferSizeToE(size) : "");
    }

    private void UpdateProgressInfo(ResourceDownloader downloader)
    {
        // Speed is compared too, because it drops to 0 while the byte count stands still.
        if (shown == (downloader.CurrProgressBytes, downloader.DownloadSpeed))
            return;
        shown = (downloader.CurrProgressBytes, downloader.DownloadSpeed);
        Func<long, string> size = ResourceManager.TransferSizeToE;
        string percent = LocalNumbers.ExactPercent(downloader.Progress);
        ShowProgress(downloader.Progress, percent, LanguageManager.Instance.GetText(
            TextIds.DownloadedOfAll, size(shown.Bytes), size(downloader.TotalBytes), size(shown.Speed)));
    }
}
