/*
 * Downloads a set of version-list entries, one file at a time. InitializeDownloader claims the
 * entries, and ResourceManager then calls DownloadResource, which starts the Download routine.
 * That routine requests, checks, stores and records each file, while Watch measures the transfer
 * for the panels that read Progress and DownloadSpeed. A failure or an early destruction goes
 * through GiveUp, which frees the claimed entries.
 */
using Harborbite.Engine.Web;

namespace Harborbite.Resources;

public enum EDownloaderStatus { EDS_Wait, EDS_Running, EDS_Finished, EDS_Error }

/// <summary>
/// Fetches bundles one after another. Each is checked before it takes its place, and the first that fails ends the download.
/// </summary>
public sealed class ResourceDownloader : Component
{
    private const double TimeoutSeconds = 600;

    /// <summary>A server that sends nothing for this long is given up.</summary>
    private const double SilenceSeconds = 30;
    private const double SpeedWindowSeconds = 1;

    private List<HbAbVersionInfo> mDownloads = [];
    private WebCall? call;

    public long ID { get; private set; }

    public EDownloaderStatus Status { get; private set; }

    /// <summary>It was made for every outdated bundle, not for a named set.</summary>
    public bool IsGlobalDownloader { get; private set; }

    /// <summary>
    /// Summed anew on each read, so it shrinks when DownloadResource drops entries that have become
    /// current.
    /// </summary>
    public long TotalBytes => mDownloads.Sum(entry => entry.mAbLenght);

    /// <summary>
    /// Counts across all files of this downloader, not just the current one.
    /// </summary>
    public long CurrProgressBytes { get; private set; }

    /// <summary>The bytes received in the last second.</summary>
    public long DownloadSpeed { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => TotalBytes > 0 ? Math.Min(1, (float)CurrProgressBytes / TotalBytes) : 0;

    public bool HasEnded => Status is EDownloaderStatus.EDS_Finished or EDownloaderStatus.EDS_Error;

    public bool IsIncludeResource(string resName) => mDownloads.Exists(entry => entry.mAbName.Contains(resName));

    public bool IsIncludeResourceGroup(string resPreName) => mDownloads.Exists(entry => entry.mAbName.StartsWith(resPreName));

    /// <summary>Takes the entries, so that no other downloader gets them.</summary>
    internal void InitializeDownloader(List<HbAbVersionInfo> entries, bool isGlobal)
    {
        mDownloads = entries;
        IsGlobalDownloader = isGlobal;
        ID = Time.LocalNow.Ticks;
        Node.Name = $"{ID}";
        // OnPreDownload takes only entries that are EAUS_Slient, so this mark keeps other
        // downloaders off them.
        entries.ForEach(entry => entry.mStatus = EAbUpdateStatus.EAUS_PreUpdate);
    }

    internal void DownloadResource()
    {
        // ResourceManager calls this after every update until the download has ended; only the
        // first call gets past here.
        if (Status != EDownloaderStatus.EDS_Wait)
            return;

        // What has become current since it was asked for is not fetched again.
        mDownloads.RemoveAll(entry => ResourceManager.GetDifferenceVersionInfo(entry.mAbName) != entry);
        // If no entry is left, the routine has nothing to loop over and ends as EDS_Finished.
        Status = EDownloaderStatus.EDS_Running;
        Run(Download());
    }

    protected override void Destroyed()
    {
        // Ended downloaders are destroyed too, and giving up then would turn EDS_Finished into
        // EDS_Error.
        if (!HasEnded)
            GiveUp();
    }

    private static bool IsWhole(HbAbVersionInfo entry, WebReply reply)
    {
        if (reply.Succeeded && entry.Describes(reply.Bytes))
            return true;
        Log.Warning($"{entry.mUrl} download error: {reply.Error ?? "its length or hash is not that of the list"}");
        return false;
    }

    private IEnumerator<Wait> Download()
    {
        foreach (HbAbVersionInfo entry in mDownloads)
        {
            // A reply longer than the listed length could not pass Describes, so no more is
            // accepted. The limit is an int: a length of 3,000,000,000 is capped at 2,147,483,647.
            int limit = (int)Math.Min(entry.mAbLenght, int.MaxValue);
            call = (WebRequest.Get(entry.mUrl) with { TimeoutSeconds = TimeoutSeconds, MaxReplyBytes = limit }).Send();
            // Watch returns only when the transfer is done, which is why Reply is taken as present
            // below.
            yield return Wait.For(Watch(call));
            WebReply reply = call.Reply!;
            bool isStored = false;
            if (IsWhole(entry, reply))
                yield return Wait.For(BundleFiles.Store(entry.mAbName, reply.Bytes, ended: isKept => isStored = isKept));
            if (!isStored)
            {
                GiveUp();
                MissingData.ReportOffline();
                yield break;
            }
            // Recorded only after the file is stored, so the local list does not name content that
            // failed to arrive.
            ResourceManager.UpdateLocalAbVersionFromServer(entry);
        }
        Status = EDownloaderStatus.EDS_Finished;
    }

    private IEnumerator<Wait> Watch(WebCall transfer)
    {
        // Earlier files' bytes are the base: with 1,000 from them and 250 received now,
        // CurrProgressBytes becomes 1,250.
        long before = CurrProgressBytes, atWindowStart = CurrProgressBytes;
        double windowStart = Time.Unscaled, lastHeard = Time.Unscaled;
        while (!transfer.IsDone)
        {
            yield return Wait.EndOfFrame;
            CurrProgressBytes = before + transfer.BytesReceived;
            // Progress moves with each pass, but speed and silence are judged only when a window
            // of at least a second is over.
            if (Time.Unscaled - windowStart < SpeedWindowSeconds)
                continue;
            // The gain over the window: from 1,000 to 1,250 bytes gives 250. A falling count gives
            // 0, not a negative speed.
            DownloadSpeed = Math.Max(0, CurrProgressBytes - atWindowStart);
            atWindowStart = CurrProgressBytes;
            windowStart = Time.Unscaled;
            // A window with any bytes restarts the silence count; after 30 seconds without such a
            // window the transfer is aborted.
            if (DownloadSpeed > 0)
                lastHeard = Time.Unscaled;
            else if (Time.Unscaled - lastHeard >= SilenceSeconds)
                transfer.Abort();
        }
    }

    private void GiveUp()
    {
        Status = EDownloaderStatus.EDS_Error;
        // There is no call yet if the downloader is destroyed before its first request.
        call?.Abort();
        // Only entries still claimed go back to waiting, so that OnPreDownload can take them
        // again.
        foreach (HbAbVersionInfo entry in mDownloads.Where(entry => entry.mStatus == EAbUpdateStatus.EAUS_PreUpdate))
            entry.mStatus = EAbUpdateStatus.EAUS_Slient;
    }
}
