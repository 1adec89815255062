using System.Diagnostics.CodeAnalysis;
using Harborbite.Core.Gating;
using Harborbite.Engine.Web;
using Harborbite.Online.Outside;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online.Account;

/// <summary>Why the save is sent to the cloud.</summary>
public enum UpLoadReason { Normal, ForceUp, AfterCompare, AfterLogOut, FromReplaceUseLocal, IsFirstLogin }

/// <summary>Why the cloud copy is fetched.</summary>
public enum DownLoadReason { AutoLogin, BeforeUpLoad, AfterLoginFB, AfterLogOut }

// The cloud copy. It is only ever overwritten if it is the one that this device knows; about any other the player decides.
public partial class TmFacebookPlayFabManager
{
    /// <summary>A late answer must not put a dialog over a level or a loading screen.</summary>
    protected static bool CanInterruptPlayer => !Global.IsJumpingScene && Scenes.Kind != SceneKind.Level;

    public void StartToUpLoadFile(UpLoadReason reason = UpLoadReason.Normal)
    {
        switch (reason)
        {
            case UpLoadReason.Normal:
                DownLoadFiles(DownLoadReason.BeforeUpLoad, Account.LocalPlayFabID);
                break;
            case UpLoadReason.AfterLogOut:
                DownLoadFiles(DownLoadReason.AfterLogOut, Account.LocalPlayFabID);
                break;
            default:
                Global.Instance.Run(UploadSave(reason, Account.LocalPlayFabID));
                break;
        }
    }

    /// <summary>
    /// Fetches the cloud copy, and uploads the save if that copy is this device's own. If not, the player chooses between the two.
    /// </summary>
    public void DownLoadFiles(DownLoadReason reason, string? playerId) => Global.Instance.Run(SyncWithCloud(reason, playerId));

    /// <summary>Whether a chain of calls that was begun for this player is still wanted.</summary>
    public virtual bool CheckIfCanGoNextStep(string? playerId) => playerId == Account.LocalPlayFabID;

    /// <summary>Goes on with "Choose your progress", if the player has kept this device's save there and waits for its upload.</summary>
    private static void EndWaitForUpload() =>
        UIManager.GetExistencePanelByName<ReplaceProgressDialog>(Common.GameProgressReplaceDialog)?.OpenNoticePanel();

    private IEnumerator<Wait> SyncWithCloud(DownLoadReason reason, string? playerId)
    {
        if (Backend is not { } backend)
            yield break;
        bool isSocialLogin = reason == DownLoadReason.AfterLoginFB;
        string stampBefore = CloudCopy.LocalStamp;

        var listing = new PendingReply<Dictionary<string, string>>();
        backend.ListFiles(Ticket, Account.PlayFabEntity, listing.Receive);
        yield return Wait.For(listing);
        if (!TryAccept(listing.Reply, playerId, isSocialLogin, out Dictionary<string, string>? files))
            yield break;
        if (!files.TryGetValue(CloudCopy.FileName, out string? address))
        {
            yield return Wait.For(UploadSave(UpLoadReason.IsFirstLogin, playerId));
            yield break;
        }

        WebCall download = WebRequest.Get(address).Send();
        yield return Wait.For(download);
        ServiceReply<TmSaveData.TableItem> reply = CloudCopy.Read(download.Reply!);

        // A damaged copy would be in the way of every later one.
        if (reply.Error == ServiceError.Unreadable && CheckIfCanGoNextStep(playerId))
        {
            var setAside = new PendingReply<bool>();
            CloudCopy.SetAside(download.Reply!.Bytes, isKept => setAside.Receive(isKept));
            yield return Wait.For(setAside);
            if (setAside.Reply.Value && CheckIfCanGoNextStep(playerId))
            {
                yield return Wait.For(UploadSave(UpLoadReason.IsFirstLogin, playerId));
                yield break;
            }
        }
        if (!TryAccept(reply, playerId, isSocialLogin, out TmSaveData.TableItem? copy))
            yield break;

        // An upload of our own has overtaken this download: the copy would look like a stranger's.
        if (CloudCopy.LocalStamp != stampBefore)
        {
            yield return Wait.For(SyncWithCloud(reason, playerId));
            yield break;
        }

        NoteCloudCopy(copy);
        if (isSocialLogin)
        {
            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
            LoginFB_PF_Done();
        }
        if (!CloudCopy.IsOurs(copy))
            LeaveChoiceToPlayer(reason);
        else if (reason == DownLoadReason.AfterLogOut)
            yield return Wait.For(UploadSave(UpLoadReason.AfterLogOut, playerId));
        else if (!isSocialLogin)
            yield return Wait.For(UploadSave(UpLoadReason.AfterCompare, playerId));
        else if (CanInterruptPlayer)
            Global.FacebookLoginCallback(LoginFbPfResult.Success);
    }

    /// <summary>Replaces the cloud copy with the save, whatever that copy is.</summary>
    private IEnumerator<Wait> UploadSave(UpLoadReason reason, string? playerId)
    {
        bool isFirst = reason == UpLoadReason.IsFirstLogin;
        this.UpPlayerStatistics();
        PlayerRuntimeData.SetSaveTimeStamp();
        if (Backend is not { } backend)
            yield break;

        var begun = new PendingReply<string>();
        backend.InitiateUpload(Ticket, Account.PlayFabEntity, CloudCopy.FileName, begun.Receive);
        yield return Wait.For(begun);
        if (begun.Reply.Error?.Code == BackendError.FileOperationPending)
        {
            var aborted = new PendingReply<Done>();
            backend.AbortUpload(Ticket, Account.PlayFabEntity, CloudCopy.FileName, aborted.Receive);
            yield return Wait.For(aborted);
            if (TryAccept(aborted.Reply, playerId, isFirst, out _))
                yield return Wait.For(UploadSave(reason, playerId));
            yield break;
        }
        if (!TryAccept(begun.Reply, playerId, isFirst, out string? address) || PlayerRuntimeData.SaveDataRef is not { } record)
            yield break;

        // The stamp that travels is the one to remember, whatever another upload stamps meanwhile.
        string? stamp = record.SaveTimeStamp;
        string print = CloudLine.FingerprintOf(record);
        IReadOnlyList<string> received = PlayerRuntimeData.ReceivedBy(record);
        WebCall sending = WebRequest.Put(address, SaveJson.Write(record)).Send();
        yield return Wait.For(sending);
        if (sending.Reply!.Error is { } error)
        {
            ShowFailMessage(error, stop: isFirst);
            yield break;
        }
        if (!CheckIfCanGoNextStep(playerId))
            yield break;

        var finalized = new PendingReply<Done>();
        backend.FinalizeUpload(Ticket, Account.PlayFabEntity, CloudCopy.FileName, finalized.Receive);
        yield return Wait.For(finalized);
        HandleReply(finalized.Reply, stop: isFirst);

        // The cloud has the save now, even if a social login was given up meanwhile.
        if (!finalized.Reply.Succeeded || playerId != Account.LocalPlayFabID)
            yield break;
        PlayerRuntimeData.SetCloudCopy(stamp, print);
        PlayerRuntimeData.NoteCloudCopy(received);
        if (isFirst)
            ReportNewAccount();
        else if (reason == UpLoadReason.AfterLogOut)
            ResetLogInfo();
        else if (reason == UpLoadReason.FromReplaceUseLocal)
            EndWaitForUpload();
    }

    /// <summary>Returns the value of a call that has succeeded, if the chain which made it is still wanted. Reports a failed one.</summary>
    private bool TryAccept<T>(ServiceReply<T> reply, string? playerId, bool stop, [NotNullWhen(true)] out T? value)
    {
        value = reply.Value;
        HandleReply(reply, stop);
        return reply.Succeeded && CheckIfCanGoNextStep(playerId);
    }

    private static void NoteCloudCopy(TmSaveData.TableItem copy)
    {
        PlayerRuntimeData.ServerData = copy;
        PlayerRuntimeData.NoteCloudCopy(PlayerRuntimeData.ReceivedBy(copy));

        // The game was killed right after it had sent this copy.
        if (CloudCopy.IsOurs(copy) && copy.SaveTimeStamp != PlayerRuntimeData.GetLocalSaveTimeStamp())
            PlayerRuntimeData.SetCloudCopy(copy.SaveTimeStamp, CloudLine.FingerprintOf(copy));
    }

    /// <summary>Where the dialog cannot open now, the next city map opens it.</summary>
    private static void LeaveChoiceToPlayer(DownLoadReason reason)
    {
        if (reason == DownLoadReason.AfterLogOut)
            return;
        Global.AfterCompareTimeStamp_NeedReplace = true;
        bool isOnMap = Scenes.Kind == SceneKind.City;
        bool asksAtOnce = reason == DownLoadReason.AfterLoginFB || (reason == DownLoadReason.BeforeUpLoad && isOnMap);
        if (asksAtOnce && CanInterruptPlayer && !Global.IsReplaceDialogOpne)
            UIManager.OpenPanel(Common.GameProgressReplaceDialog);
    }
}
