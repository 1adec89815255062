using System.Diagnostics.CodeAnalysis;
using Harborbite.Core.Gating;
using Harborbite.Engine.Web;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online.Account;

/// <summary>
/// Fetches the cloud copy once, with a login of its own, and restores it: by choice from the settings, and silently at start-up, where
/// the next city map offers the choice if the player would lose by it.
/// </summary>
public sealed class PlayFabSaveFetcher
{
    public const int NoCloudCopy = 100, DownloadFailed = 101, ListingFailed = 102, LoginFailed = 103, TimedOut = 104;

    private const double LimitSeconds = 10;

    private double deadline;
    private string? stampAtFetch;
    private TmSaveData.TableItem? copy;

    public bool IsFetching { get; private set; }

    public bool IsError { get; private set; }

    public int ErrorCode { get; private set; }

    public string? ErrorMessage { get; private set; }

    /// <summary>Whether the copy is another than the loaded save knows, and no upload of ours has overtaken the fetch.</summary>
    public bool NeedRestore =>
        copy is not null && PlayerRuntimeData.SaveDataRef is not null && !CloudCopy.IsOurs(copy)
        && (stampAtFetch is null || stampAtFetch == CloudCopy.LocalStamp);

    public void Fetch()
    {
        if (Session.Find<IBackend>() is not { } backend)
            return;
        IsFetching = true;
        deadline = Time.Unscaled + LimitSeconds;
        stampAtFetch = PlayerRuntimeData.SaveDataRef is null ? null : CloudCopy.LocalStamp;
        Global.Instance.Run(FetchCopy(backend));
    }

    /// <summary>Waits for the fetch, for ten seconds at most, and applies what it has brought.</summary>
    /// <param name="showLoading">True covers the screen meanwhile, tells the outcome and lets the player choose.</param>
    public IEnumerator<Wait> TryRestoreSaveFromPlayFab(bool showLoading)
    {
        if (showLoading)
            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Busyness);
        while (IsFetching && Time.Unscaled < deadline)
            yield return Wait.Frame;
        if (IsFetching)
            MarkError(TimedOut, "No answer in time.");
        if (NeedRestore)
            PlayerRuntimeData.ServerData = copy;

        if (!showLoading)
        {
            if (NeedRestore)
                RestoreOrAskLater();
            yield break;
        }

        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
        ShowOutcome();
        while (Global.IsReplaceDialogOpne)
            yield return Wait.Frame;
    }

    public void MarkError(int code, string message)
    {
        NoteError(code, message);
        Log.Warning($"The save could not be fetched from the cloud. {message}");
    }

    /// <summary>Without a word in the log, as for a new player, who has no account yet.</summary>
    private void NoteError(int code, string message)
    {
        ErrorCode = code;
        ErrorMessage = message;
        IsFetching = false;
        IsError = true;
    }

    private IEnumerator<Wait> FetchCopy(IBackend backend)
    {
        var login = new PendingReply<LoginResult>();
        backend.LoginWithDevice(HostDevice.Id, createAccount: false, login.Receive);
        yield return Wait.For(login);
        if (!TryAccept(login.Reply, LoginFailed, "The device cannot log in: ", out LoginResult? session))
            yield break;

        var listing = new PendingReply<Dictionary<string, string>>();
        backend.ListFiles(session.SessionTicket, session.Entity, listing.Receive);
        yield return Wait.For(listing);
        if (!TryAccept(listing.Reply, ListingFailed, "The files cannot be listed: ", out Dictionary<string, string>? files))
            yield break;
        if (!files.TryGetValue(CloudCopy.FileName, out string? address))
        {
            NoteError(NoCloudCopy, "There is no copy.");
            yield break;
        }

        WebCall download = WebRequest.Get(address).Send();
        yield return Wait.For(download);
        if (IsFetching)
            FinishFetch(download.Reply!, session.Entity);
    }

    /// <summary>Returns the value of a call that has succeeded in time. Notes the failure of another.</summary>
    private bool TryAccept<T>(ServiceReply<T> reply, int errorCode, string complaint, [NotNullWhen(true)] out T? value)
    {
        value = default;
        if (!IsFetching)
            return false;
        if (reply.Succeeded)
        {
            value = reply.Value;
            return true;
        }
        if (reply.Error.Code == BackendError.AccountNotFound)
            NoteError(errorCode, complaint + reply.Error.Message);
        else
            MarkError(errorCode, complaint + reply.Error.Message);
        return false;
    }

    private void FinishFetch(WebReply download, EntityKey owner)
    {
        IsFetching = false;
        if (download is { Succeeded: true, Bytes: [] })
            return;
        copy = CloudCopy.Read(download).Value;
        PlayerRuntimeData.NoteCloudCopy(PlayerRuntimeData.ReceivedBy(copy));
        if (copy is null)
            MarkError(DownloadFailed, "The copy cannot be read.");
        else if (!Global.FBPFmanager.IsPFLogined(social: false))
            Global.FBPFmanager.SetingPlayFabEntity(owner);
    }

    private static void RestoreOrAskLater()
    {
        if (PlayerRuntimeData.HasServerDataGrownOutOfLocal)
            PlayerRuntimeData.ReplaceServerDataToLocal();
        else
            Global.AfterCompareTimeStamp_NeedReplace = true;
    }

    private void ShowOutcome()
    {
        if (NeedRestore)
        {
            Global.AfterCompareTimeStamp_NeedReplace = true;
            UIManager.OpenPanel(Common.GameProgressReplaceDialog);
        }
        else
        {
            Common.OpenNormalPopUpDialog(
                IsError ? TextIds.RestoreErrorTitle : TextIds.RestoreProgress,
                IsError ? TextIds.RestoreError : TextIds.ProgressUpToDate,
                callback: null);
        }
    }
}
