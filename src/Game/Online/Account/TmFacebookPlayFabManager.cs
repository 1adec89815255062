using Harborbite.Core.TmNetwork;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Online.Account;

/// <summary>How the player is logged in to the backend.</summary>
public enum LoginType { none, Facebook, DeviceID }

/// <summary>
/// The player's account: login, cloud copy, name, pictures and gifts, a file for each. The login is shared by all instances; the chains
/// of calls belong to the instance that began them, so that a <see cref="TmLoginPlayfabManager"/> can watch over its own.
/// </summary>
public partial class TmFacebookPlayFabManager
{
    /// <summary>Null in a game that runs without outside services, which then never logs in.</summary>
    private static IBackend? Backend => Session.Find<IBackend>();

    private static ISocial? Social => Session.Find<ISocial>();

    private static string? Ticket => Account.SessionTicket;

    private static AccountState Account => Session.Get<AccountState>();

    /// <summary>The player's identifier at the backend may be another now: after a login, or with a save.</summary>
    public Signal IdentityChanged { get; } = new();

    /// <param name="social">True asks for a login through the social network, false for any.</param>
    public bool IsPFLogined(bool social) => Account.IsLoginPF && (!social || Account.isLoginType == LoginType.Facebook);

    /// <summary>The player's identifier at the backend, of this login or else of the last; empty while none is known.</summary>
    public string GetLocalPlayFabID() => (Account.IsLoginPF ? Account.LocalPlayFabID : PlayerRuntimeData.GetPrePlayFabID()) ?? "";

    public string? GetPlayFabSessionTicket() => Ticket;

    /// <summary>
    /// Asks for a new ticket after the present one was refused: a game may stay open for longer than a ticket lasts. Only later calls
    /// have it; nothing is repeated.
    /// </summary>
    public void RenewTicket()
    {
        if (!Account.IsLoginPF || Account.IsRenewingTicket || !CheckNetwork.Check())
            return;
        Account.IsRenewingTicket = true;
        Backend?.LoginWithDevice(HostDevice.Id, createAccount: false, reply =>
        {
            Account.IsRenewingTicket = false;
            if (reply.Succeeded && reply.Value.PlayFabId == Account.LocalPlayFabID)
                KeepLogin(reply.Value);
            else
                Log.Warning($"[Backend] The ticket is not renewed: {reply.Error?.Message ?? "another player answers to this device"}");
        });
    }

    public void SetingPlayFabEntity(EntityKey entity) => Account.PlayFabEntity = entity;

    /// <summary>The login at the end of start-up. A player who has signed in before is signed in again.</summary>
    public void LoginPlayFabWithDeviceID()
    {
        if (IsNeedShowFaceBookBtn())
        {
            LoginPlayFabJustWithDeviceID();
            return;
        }

        Backend?.LoginWithDevice(HostDevice.Id, createAccount: false, reply => HandleReply(reply, stop: false, login =>
        {
            GetSuccessLoginPF_Entity(login, LoginType.Facebook);
            DownLoadFiles(DownLoadReason.AutoLogin, login.PlayFabId);
        }));
    }

    public void LoginPlayFabJustWithDeviceID()
    {
        if (CheckNetwork.Check())
            LoginPlayFabWithAndriodDeviceID();
    }

    /// <summary>Logs in by the device, for which an account is made if there is none.</summary>
    public void LoginPlayFabWithAndriodDeviceID(Action? loggedIn = null) =>
        Backend?.LoginWithDevice(HostDevice.Id, createAccount: true, reply => HandleReply(reply, stop: false, login =>
        {
            GetSuccessLoginPF_Entity(login, LoginType.DeviceID);
            LinkUserIdInPlayFab(next: null);
            DownLoadFiles(DownLoadReason.AutoLogin, login.PlayFabId);
            loggedIn?.Invoke();
        }));

    /// <summary>Refreshes friends, hearts, gifts and the leaderboard.</summary>
    public void AskPlayFabServerForSth(bool withPictures)
    {
        if (!CheckNetwork.Check() || !Account.IsLoginPF)
            return;
        if (IsPFLogined(social: true))
            this.FetchFriendsAndHearts(withPictures);
        CheckCompensationGiftList();
        this.GetGlobalLeaderboardListFromPlayFab();
    }

    /// <summary>Ends the social features. The login at the backend stays, and the save is sent there once more.</summary>
    public void LogOutPlayFab()
    {
        if (Account.IsLoginPF)
        {
            PlayerRuntimeData.SetPrePlayFabID(Account.LocalPlayFabID);
            StartToUpLoadFile(UpLoadReason.AfterLogOut);
        }
        StopPictureDownloads();
        PlayerRuntimeData.SetAccessToken(null);
        Account.isLoginType = LoginType.none;
        this.ClearPlayFabFriend();
    }

    /// <summary>Forgets the whole login.</summary>
    public void DebugLgClean()
    {
        Account.IsLoginPF = false;
        this.ClearPlayFabFriend();
        StopPictureDownloads();
        ResetLogInfo();
        PlayerRuntimeData.SetAccessToken(null);
    }

    /// <summary>Notes a failed call, and ends the player's wait for it. A wait for something else, such as a purchase, goes on.</summary>
    /// <param name="stop">Whether a social login cannot go on without this call.</param>
    public virtual void ShowFailMessage(string message, bool stop)
    {
        Log.Warning($"[Backend] {message}");
        EndWaitForUpload();
    }

    /// <summary>Has the backend run one of its functions.</summary>
    internal void RunScript(string function, object argument, Action? onError, Action onSuccess)
    {
        if (Backend is not { } backend)
        {
            onError?.Invoke();
            return;
        }
        backend.ExecuteCloudScript(Ticket, function, argument, reply =>
        {
            RenewRefusedTicket(reply.Error);
            if (reply.Succeeded)
            {
                onSuccess();
                return;
            }
            Log.Warning($"[Backend] {function}: {reply.Error.Message}");
            onError?.Invoke();
        });
    }

    /// <summary>Reads the list that other players may write for this one.</summary>
    internal void ReadSharedGroup(string suffix, Action<ServiceReply<List<string>>> done) =>
        Backend?.GetSharedGroupData(Ticket, Account.LocalPlayFabID + suffix, reply =>
        {
            RenewRefusedTicket(reply.Error);
            done(reply);
        });

    private static void ResetLogInfo()
    {
        if (Account.IsLoginPF)
            return;
        PlayerRuntimeData.SetPlayFabEntityID(null);
        PlayerRuntimeData.SetPlayFabEntityType(null);
    }

    /// <summary>Handles the reply to a call with the ticket: runs <paramref name="succeeded"/>, or reports the failure.</summary>
    private void HandleReply<T>(ServiceReply<T> reply, bool stop, Action<T>? succeeded = null)
    {
        RenewRefusedTicket(reply.Error);
        if (reply.Succeeded)
            succeeded?.Invoke(reply.Value);
        else
            ShowFailMessage(reply.Error.Message, stop);
    }

    private void RenewRefusedTicket(ServiceError? error)
    {
        if (error?.Code == BackendError.NotAuthenticated)
            RenewTicket();
    }

    private static void KeepLogin(LoginResult login)
    {
        Account.LocalPlayFabID = login.PlayFabId;
        Account.SessionTicket = login.SessionTicket;
        Account.PlayFabEntity = login.Entity;
        HBRequestData.sessionTicket = login.SessionTicket;
    }

    private void GetSuccessLoginPF_Entity(LoginResult login, LoginType type)
    {
        bool isOtherAccount = PlayerRuntimeData.GetPrePlayFabID() != login.PlayFabId;
        Account.IsLoginPF = true;
        Account.isLoginType = type;
        KeepLogin(login);
        PlayerRuntimeData.SetPrePlayFabID(login.PlayFabId);
        if (type == LoginType.Facebook && isOtherAccount)
            FeatureList.Tell(feature => feature.PlayerChanged());
        IdentityChanged.Raise();
        CheckMySelfPic();
        StartAccountFeatures();
    }

    private void StartAccountFeatures()
    {
        if (IsPFLogined(social: true))
            AskPlayFabServerForSth(withPictures: true);
        FeatureList.Tell(feature => feature.LoggedIn());
    }

    private sealed class AccountState
    {
        public readonly HashSet<string> DownLoadAvatarList = [];
        public bool IsLoginPF;
        public bool IsRenewingTicket;
        public LoginType isLoginType;
        public string? LocalPlayFabID;
        public string? SessionTicket;
        public EntityKey? PlayFabEntity;
    }
}
