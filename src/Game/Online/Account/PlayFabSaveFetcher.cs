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
        backend.LoginWithDevice(
            HostDevice.Id,
            createAccount: false,
            Then<LoginResult>(LoginFailed, "The device cannot log in: ", login => RestoreArchive(backend, login)));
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
            if (NeedRestore && PlayerRuntimeData.HasServerDataGrownOutOfLocal)
                PlayerRuntimeData.ReplaceServerDataToLocal();
            else if (NeedRestore)
                Global.AfterCompareTimeStamp_NeedReplace = true;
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

    private Action<ServiceReply<T>> Then<T>(int errorCode, string complaint, Action<T> next) => reply =>
    {
        if (IsFetching && reply.Succeeded)
            next(reply.Value);
        else if (IsFetching && reply.Error?.Code == BackendError.AccountNotFound)
            NoteError(errorCode, complaint + reply.Error.Message);
        else if (IsFetching)
            MarkError(errorCode, complaint + reply.Error?.Message);
    };

    private void RestoreArchive(IBackend backend, LoginResult login)
    {
        backend.ListFiles(
            login.SessionTicket, login.Entity, Then<Dictionary<string, string>>(ListingFailed, "The files cannot be listed: ", Fetch));

        void Fetch(Dictionary<string, string> files)
        {
            if (files.TryGetValue(CloudCopy.FileName, out string? address))
                WebRequest.Get(address).Send(download => Take(download, login.Entity));
            else
                NoteError(NoCloudCopy, "There is no copy.");
        }
    }

    private void Take(WebReply download, EntityKey owner)
    {
        if (!IsFetching)
            return;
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
