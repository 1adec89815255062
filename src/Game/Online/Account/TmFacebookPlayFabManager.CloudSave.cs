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
    /// <summary>Runs once, after the next upload of this instance.</summary>
    private Action? AfterUpLoad;

    /// <summary>A late answer must not put a dialog over a level or a loading screen.</summary>
    protected static bool CanInterruptPlayer => !Global.IsJumpingScene && Scenes.Kind != SceneKind.Level;

    public void StartToUpLoadFile(UpLoadReason reason = UpLoadReason.Normal)
    {
        SetAfterFinalizeUpLoadAction(reason);
        if (reason is UpLoadReason.Normal or UpLoadReason.AfterLogOut)
            DownLoadFiles(reason == UpLoadReason.Normal ? DownLoadReason.BeforeUpLoad : DownLoadReason.AfterLogOut, Account.LocalPlayFabID);
        else
            UpLoadFile_StepOne_AskUrl(Account.LocalPlayFabID, isFirst: reason == UpLoadReason.IsFirstLogin);
    }

    /// <summary>Fetches the cloud copy, and does what the reason asks for if it is, or is not, this device's own.</summary>
    public void DownLoadFiles(DownLoadReason reason, string? playerId)
    {
        bool stop = reason == DownLoadReason.AfterLoginFB;
        string stampBefore = CloudCopy.LocalStamp;
        Backend?.ListFiles(Ticket, Account.PlayFabEntity, Step<Dictionary<string, string>>(playerId, stop, files =>
        {
            if (files.TryGetValue(CloudCopy.FileName, out string? address))
                WebRequest.Get(address).Send(Take);
            else
                StartToUpLoadFile(UpLoadReason.IsFirstLogin);
        }));

        void Take(WebReply download)
        {
            ServiceReply<TmSaveData.TableItem> copy = CloudCopy.Read(download);

            // A damaged copy would be in the way of every later one.
            if (copy.Error == ServiceError.Unreadable && CheckIfCanGoNextStep(playerId))
                CloudCopy.SetAside(download.Bytes, isKept => GoOn(copy, mayReplace: isKept && CheckIfCanGoNextStep(playerId)));
            else
                GoOn(copy, mayReplace: false);
        }

        void GoOn(ServiceReply<TmSaveData.TableItem> copy, bool mayReplace)
        {
            if (mayReplace)
                StartToUpLoadFile(UpLoadReason.IsFirstLogin);
            else
                Step<TmSaveData.TableItem>(playerId, stop, Decide)(copy);
        }

        void Decide(TmSaveData.TableItem copy)
        {
            // An upload of our own that has overtaken this download would make the copy look like a stranger's.
            if (CloudCopy.LocalStamp != stampBefore)
                DownLoadFiles(reason, playerId);
            else
                ActOnCloudCopy(copy, reason);
        }
    }

    /// <summary>Whether a chain of calls that was begun for this player is still wanted.</summary>
    public virtual bool CheckIfCanGoNextStep(string? playerId) => playerId == Account.LocalPlayFabID;

    private void SetAfterFinalizeUpLoadAction(UpLoadReason reason) => AfterUpLoad = reason switch
    {
        UpLoadReason.ForceUp => AfterUpLoad,
        UpLoadReason.AfterLogOut => ResetLogInfo,
        UpLoadReason.FromReplaceUseLocal => EndWaitForUpload,
        _ => null,
    };

    /// <summary>Goes on with "Choose your progress", if the player has kept this device's save there and waits for its upload.</summary>
    private static void EndWaitForUpload() =>
        UIManager.GetExistencePanelByName<ReplaceProgressDialog>(Common.GameProgressReplaceDialog)?.OpenNoticePanel();

    private Action<ServiceReply<T>> Step<T>(string? playerId, bool stop, Action<T> next) => Then<T>(stop, value =>
    {
        if (CheckIfCanGoNextStep(playerId))
            next(value);
    });

    private void ActOnCloudCopy(TmSaveData.TableItem copy, DownLoadReason reason)
    {
        PlayerRuntimeData.ServerData = copy;
        PlayerRuntimeData.NoteCloudCopy(PlayerRuntimeData.ReceivedBy(copy));
        if (reason == DownLoadReason.AfterLoginFB)
        {
            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
            LoginFB_PF_Done();
        }

        bool isOurs = CloudCopy.IsOurs(copy);
        if (isOurs && copy.SaveTimeStamp != PlayerRuntimeData.GetLocalSaveTimeStamp())
            PlayerRuntimeData.SetCloudCopy(copy.SaveTimeStamp, CloudLine.PrintOf(copy));
        if (!isOurs)
            LeaveChoiceToPlayer(reason);
        else if (reason != DownLoadReason.AfterLoginFB)
            StartToUpLoadFile(reason == DownLoadReason.AfterLogOut ? UpLoadReason.ForceUp : UpLoadReason.AfterCompare);
        else if (CanInterruptPlayer)
            Global.FacebookLoginCallback(LoginFbPfResult.Success);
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

    private void UpLoadFile_StepOne_AskUrl(string? playerId, bool isFirst)
    {
        this.UpPlayerStatistics();
        PlayerRuntimeData.SetSaveTimeStamp();
        Backend?.InitiateUpload(Ticket, Account.PlayFabEntity, CloudCopy.FileName, reply =>
        {
            if (reply.Error?.Code != BackendError.FileOperationPending)
                Step<string>(playerId, isFirst, address => SendSave(address, playerId, isFirst))(reply);
            else
                Backend?.AbortUpload(Ticket, Account.PlayFabEntity, CloudCopy.FileName, Step<Done>(playerId, isFirst, _ => Retry()));
        });

        void Retry() => UpLoadFile_StepOne_AskUrl(playerId, isFirst);
    }

    private void SendSave(string address, string? playerId, bool isFirst)
    {
        if (PlayerRuntimeData.SaveDataRef is not { } record)
            return;

        // The stamp that travels is the one to remember, whatever another upload stamps meanwhile.
        string? stamp = record.SaveTimeStamp;
        string print = CloudLine.PrintOf(record);
        IReadOnlyList<string> received = PlayerRuntimeData.ReceivedBy(record);
        WebRequest.Put(address, SaveJson.Write(record)).Send(reply =>
        {
            if (reply.Error is { } error)
                ShowFailMessage(error, stop: isFirst);
            else if (CheckIfCanGoNextStep(playerId))
                Backend?.FinalizeUpload(Ticket, Account.PlayFabEntity, CloudCopy.FileName, Then<Done>(isFirst, _ => Finish()));
        });

        void Finish()
        {
            if (playerId != Account.LocalPlayFabID)
                return;
            PlayerRuntimeData.SetCloudCopy(stamp, print);
            PlayerRuntimeData.NoteCloudCopy(received);
            if (isFirst)
                ReportNewAccount();
            Action? action = AfterUpLoad;
            AfterUpLoad = null;
            action?.Invoke();
        }
    }
}
