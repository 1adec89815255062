using Harborbite.Analytics;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online.Account;

// Signing in through the social network, and the chain of links that follows it.
public partial class TmFacebookPlayFabManager
{
    private const string RegisterMethod = "facebook";

    private static readonly IReadOnlyList<string> FacebookPermissionKeys = ["public_profile", "email", "user_friends"];

    private Action? AfterLoginFB;
    private TmLoginPlayfabManager? socialLogin;

    /// <summary>Readies the social network at the start of a run.</summary>
    public static void InitializeFB()
    {
        if (Social is not { } social)
            return;
        WhenInitialized(social, () =>
        {
            if (social.IsInitialized)
                social.ActivateApp();
            else
                Log.Warning("Failed to Initialize the Facebook SDK");
        });
    }

    /// <summary>Whether to offer the social login.</summary>
    public bool IsNeedShowFaceBookBtn() => PlayerRuntimeData.GetAccessToken() == "";

    /// <param name="afterLogin">Runs when the player has closed the panel that ends the login.</param>
    public void StartToLoginFacebook(Action? afterLogin = null)
    {
        AfterLoginFB = afterLogin;
        if (Social is { } social)
            WhenInitialized(social, () => OnFacebookLogin(social));
    }

    public void CheckAndPlayActionAfterLogFb()
    {
        Action? action = AfterLoginFB;
        AfterLoginFB = null;
        action?.Invoke();
        Scenes.Find<IShowsFriends>()?.ReFreshFriendPicWithLevelBtn();
    }

    public void ResetActionAfterLogFb() => AfterLoginFB = null;

    /// <summary>Logs in to the backend with the social network's token.</summary>
    public virtual void LoginPF_AfterLoginFB(string token) =>
        Backend?.LoginWithSocial(token, createAccount: false, reply =>
    {
        if (IsGivenUp)
            return;
        if (reply.Succeeded)
            EnterSocialAccount(reply.Value);
        else if (reply.Error.Code != BackendError.AccountNotFound)
            ShowFailMessage(reply.Error.Message, stop: true);
        else if (Account is { IsLoginPF: true, isLoginType: LoginType.DeviceID })
            LinkFacebookIntoDeviceIDAccount(token);
        else
            CreateSocialAccount(token);
    });

    /// <summary>The social login has nothing more to wait for.</summary>
    public virtual void LoginFB_PF_Done()
    {
    }

    /// <summary>A social login that has run out of time, or given way to another, takes no more answers.</summary>
    protected bool IsGivenUp { get; set; }

    private static void WhenInitialized(ISocial social, Action next)
    {
        if (social.IsInitialized)
            next();
        else
            social.Initialize(next);
    }

    private void OnFacebookLogin(ISocial social)
    {
        social.LogOut();
        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Busyness);
        social.LogIn(FacebookPermissionKeys, HandleSocialToken);
    }

    private void HandleSocialToken(ServiceReply<SocialToken> reply)
    {
        if (!CheckNetwork.Check())
        {
            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
            Common.OpenCommNetErrorDialog();
        }
        if (reply.Value is not { Text.Length: > 0 } token)
        {
            Log.Warning($"Facebook Error: {reply.Error?.Message ?? "Player have not LoginFb"}");
            Global.FacebookLoginCallback(LoginFbPfResult.Fail);
            return;
        }

        PlayerRuntimeData.SetFacebookID(token.UserId);
        PlayerRuntimeData.SetAccessToken(token.Text);
        PlayerRuntimeData.SetLastFacebookLoginDate(Global.GetLocalTime());
        socialLogin?.GiveUp();
        socialLogin = new TmLoginPlayfabManager();
        socialLogin.LoginPF_AfterLoginFB(token.Text);
    }

    private void EnterSocialAccount(LoginResult login)
    {
        GetSuccessLoginPF_Entity(login, LoginType.Facebook);
        DownLoadFiles(DownLoadReason.AfterLoginFB, login.PlayFabId);
        RunAfterLoginChain();
    }

    private void CreateSocialAccount(string token) => Backend?.LoginWithSocial(token, createAccount: true, reply =>
    {
        if (IsGivenUp)
            return;
        HandleReply(reply, stop: true, EnterSocialAccount);
        DataAnalysis.RecordRegister(RegisterMethod, reply.Succeeded);
    });

    private void LinkFacebookIntoDeviceIDAccount(string token) => Backend?.LinkSocial(Ticket, token, reply =>
    {
        if (IsGivenUp)
            return;
        HandleReply(reply, stop: true, _ =>
        {
            Account.isLoginType = LoginType.Facebook;
            StartToUpLoadFile();
            RunAfterLoginChain();
            StartAccountFeatures();
            ReportNewAccount();
        });
    });

    /// <summary>Ends a social login that has no other save to compare. From the title, the city map brings the gift.</summary>
    private void ReportNewAccount()
    {
        if (this is not TmLoginPlayfabManager { IsWatching: true })
            return;
        LoginFB_PF_Done();
        Global.FacebookLoginCallback(LoginFbPfResult.Success_IsFirst);
        if (!Global.IsOnTitle && CanInterruptPlayer)
            UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
    }

    private void RunAfterLoginChain() =>
        LinkPhoneDeviceInPlayfab(() =>
            LinkUserIdInPlayFab(() => RegisterPushNotification(() => UpLoadMyFbPicToPlayFab(GetPlayFabDisplayName))));

    /// <summary>Runs the next call of the chain that follows a login, whether or not this one has worked.</summary>
    private void ContinueChain(ServiceReply<Done> reply, Action? next, Action<string> failed)
    {
        if (IsGivenUp)
            return;
        RenewRefusedTicket(reply.Error);
        if (!reply.Succeeded)
            failed(reply.Error.Message);

        // The failure may have given the login up.
        if (!IsGivenUp)
            next?.Invoke();
    }

    private void LinkPhoneDeviceInPlayfab(Action next) =>
        Backend?.LinkDevice(Ticket, HostDevice.Id, reply => ContinueChain(reply, next, message => ShowFailMessage(message, stop: true)));

    private void LinkUserIdInPlayFab(Action? next)
    {
        if (Session.Find<IEngagement>()?.UserId is { Length: > 0 } userId)
            Backend?.LinkCustomId(Ticket, userId, reply => ContinueChain(reply, next, message => ShowFailMessage(message, stop: false)));
        else
            Log.Warning("There is no analytics user to link.");
    }

    private void RegisterPushNotification(Action next)
    {
        if (FirebaseManager.MessagingToken is { Length: > 0 } token)
            Backend?.RegisterPushToken(Ticket, token, reply => ContinueChain(reply, next, Log.Warning));
        else
            next();
    }
}
