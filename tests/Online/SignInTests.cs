/*
 * Plays the social sign-in through the game's panels and checks what it leaves behind: the joined
 * account, the gift of 20 diamonds, the tokens and a player who is free to go on. SignIn starts
 * from the settings panel and ends in CloseConfirmation; tests that stop before the confirmation,
 * or expect none, call Manager.StartToLoginFacebook themselves. Refusals and slow or broken
 * services are staged before the sign-in begins, through ServiceSwitches and LocalSocial.Declines,
 * and end in AssertSignedOutAndFree.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Engine.Storage;
using Harborbite.Friends;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services.Accounts;
using Harborbite.Title;
using Harborbite.UI;

namespace Harborbite.Tests.Online;

public sealed class SignInTests : AccountTest
{
    [Fact]
    public void Signing_in_joins_the_devices_account_pays_once_and_lasts()
    {
        GoToMap();
        int diamonds = Diamonds;
        string id = Manager.GetLocalPlayFabID();
        SignIn();
        string[] chain =
            ["LoginWithSocial", "LinkSocial", "LinkDevice", "LinkCustomId", "UpdateAvatarUrl", "GetDisplayName", "UpdateDisplayName"];
        // The filter keeps the order in which the calls were made and lets other calls come
        // between them, but one of the seven made twice or out of turn fails the test.
        Assert.Equal(chain, Calls.Where(chain.Contains));
        Assert.Contains("FinalizeUpload", Calls);
        Assert.Equal(diamonds + 20, Diamonds);
        Assert.Equal("Harbor Chef", PlayerRuntimeData.PlayerLocalName());
        Assert.True(Common.HasDownloadedPhoto(id));

        Game.Seconds(35);
        Assert.True(Manager.IsPFLogined(social: true));
        // Opening the panel a second time and confirming it must not pay the gift again.
        UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
        CloseConfirmation();
        Assert.Equal(diamonds + 20, Diamonds);

        Game.Restart();
        Game.WaitForLogin();
        Assert.True(Manager.IsPFLogined(social: true));
        Assert.Equal(id, Manager.GetLocalPlayFabID());
        Manager.LogOutPlayFab();
        Assert.False(Manager.IsPFLogined(social: true));
        // Logging out ends only the social half: the login without it still holds, so the player
        // keeps an account.
        Assert.True(Manager.IsPFLogined(social: false));
        Assert.True(Manager.IsNeedShowFaceBookBtn());

        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_FirstEnterGame, 1);
        Global.Title!.ShowButtons();
        Assert.True(Game.IsShown("FacebookLoginBtn/FacebookLoginBtn"));
        // The button is offered again, but without the reward, because the gift was paid before
        // the log-out.
        Assert.False(Game.IsShown("FacebookLoginReward"));
    }

    [Fact]
    public void The_gift_for_signing_in_is_owed_through_a_restart_and_to_whoever_has_an_account()
    {
        GoToMap();
        int diamonds = Diamonds;
        Game.Restart();
        Game.WaitForLogin();
        Manager.StartToLoginFacebook();
        Game.WaitUntil(() => Manager.IsPFLogined(social: true));

        // The confirmation has not been closed yet, so the gift is still unpaid when the game
        // restarts. It has to come up again after the play button and pay then.
        Game.Restart();
        Game.WaitForLogin();
        Game.TapWhenReady(GameDriver.PlayButton);
        CloseConfirmation();
        Assert.Equal(diamonds + 20, Diamonds);

        Manager.LogOutPlayFab();
        // The order matters: the first round looks while the gift is paid, the second marks it as
        // unpaid, and that mark has to last until the SignIn below.
        foreach (bool isOwed in new[] { false, true })
        {
            if (isOwed)
                PlayerRuntimeData.SetFacebookIsRewarded(0);
            UIManager.Open(new LeaderBoardDialog.Args(ELeaderBoardWindowType.ELBWT_Friends));
            Game.Seconds(1);
            Assert.Equal(isOwed, Game.IsShown("FacebookLoginReward"));
            UIManager.ClosePanel(Common.LeaderBoardDialog);
            Game.Seconds(1);
        }
        SignIn();
        // Twice 20: once after the restart and once for the gift that the loop has marked as owed.
        Assert.Equal(diamonds + 40, Diamonds);
    }

    [Fact]
    public void No_token_or_ticket_reaches_the_log_the_save_or_any_file_but_the_secrets()
    {
        GoToMap();
        SignIn();
        Sync();
        // Read while the player is signed in, so that the real values are known before anything is
        // searched for them.
        string[] secrets = [PlayerRuntimeData.GetAccessToken(), Manager.GetPlayFabSessionTicket()!];
        // The calls that follow fail while the tokens are held, so what is logged about the
        // failures is searched too.
        ServiceSwitches.SetAll(ServiceCondition.Failing);
        Manager.CheckMySelfPic();
        Sync();
        string save = SaveJson.Indent(SaveJson.Write(PlayerRuntimeData.SaveDataRef!));
        Game.Restart();

        string[] files = Directory.GetFiles(Game.DataFolder, "*", SearchOption.AllDirectories);
        // Joins the save in memory, the log and the text of the files. Files with "secrets" in
        // their path are left out, as tokens may lie there.
        string everything = string.Concat([save, .. Logged, .. files.Where(file => !file.Contains("secrets")).Select(File.ReadAllText)]);
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, everything));
    }

    [Fact]
    public void Signing_in_on_a_new_device_offers_the_old_progress()
    {
        GoToMap();
        SignIn();
        Diamonds = 500;
        PlayerRuntimeData.LastEnterMaxLevel(3, cityId: 1);
        Sync();
        string id = Manager.GetLocalPlayFabID();
        // To look like a new device, the game loses its token, its stored settings and, while it
        // is closed, its save. The progress synced before is then left only with the service.
        PlayerRuntimeData.SetAccessToken(null);
        StoredSettings.DeleteAll();
        Game.Restart(whileClosed: DeleteSave);
        Game.WaitForLogin();
        // A different id proves that the device got a new account, without which the offer below
        // would mean nothing.
        Assert.NotEqual(id, Manager.GetLocalPlayFabID());

        Manager.StartToLoginFacebook();
        Game.TapWhenReady("serverBtn");
        Game.Tap("Warnning/ConfirmBtn");
        Game.Tap("Notice/ConfirmBtn");
        Game.WaitForScene(Common.GetCitySceneName(1));
        Assert.Equal(500, Diamonds);
        Assert.Equal(id, Manager.GetLocalPlayFabID());
        Assert.False(Manager.IsNeedShowFaceBookBtn());
        // Taking the old progress changes the account, so requests must carry the ticket of the
        // account changed to, not that of the new device's own.
        Assert.Equal(Manager.GetPlayFabSessionTicket(), HBRequestData.sessionTicket);
    }

    /// <summary>
    /// Normal stands for the player who declines, as the service works and only Declines is set;
    /// the other rows keep Declines false and break the service instead.
    /// </summary>
    [Theory]
    [InlineData(OutsideService.Social, ServiceCondition.Normal, Common.CSDialog)]
    [InlineData(OutsideService.Social, ServiceCondition.Nonsense, Common.CSDialog)]
    [InlineData(OutsideService.Backend, ServiceCondition.Failing, Common.NetOffLineDialog)]
    public void A_sign_in_that_is_declined_or_fails_says_so_and_leaves_no_token(
        OutsideService service, ServiceCondition condition, string notice)
    {
        ((LocalSocial)Session.Find<ISocial>()!).Declines = condition == ServiceCondition.Normal;
        ServiceSwitches.Set(service, condition);
        Manager.StartToLoginFacebook();
        Game.WaitFor(notice, timeout: 2);
        AssertSignedOutAndFree();
    }

    [Fact]
    public void A_sign_in_that_takes_too_long_is_given_up_for_good()
    {
        Manager.DebugLgClean();
        ServiceSwitches.Set(OutsideService.Backend, ServiceCondition.Slow);
        Manager.StartToLoginFacebook();
        Game.Seconds(26);
        Assert.False(Game.IsShown(Common.BusyPanel));
        Game.WaitFor(Common.NetOffLineDialog, timeout: 6);
        // An answer that comes late has another minute to arrive, and must not sign the player in
        // after all.
        Game.Seconds(60);
        AssertSignedOutAndFree();
    }

    private void SignIn()
    {
        UIManager.OpenPanel(Common.SettingPanel);
        Game.TapWhenReady("FaceBookConnectedBtn");
        CloseConfirmation();
    }

    private void CloseConfirmation()
    {
        Game.TapWhenReady("ConnectToFaceBookPanel/BG/ContinueBtn");
        Game.WaitUntilGone(Common.ConnectToFaceBookPanel);
    }

    /// <summary>
    /// Looks beyond the login, since a status that isn't idle or a busy panel left open would still
    /// hold the player up.
    /// </summary>
    private void AssertSignedOutAndFree()
    {
        Assert.False(Manager.IsPFLogined(social: true));
        Assert.Equal("", PlayerRuntimeData.GetAccessToken());
        Assert.Equal(EPlayerGameStatus.EPGS_Idle, PlayerStatus.PlayerGS);
        Assert.False(UIManager.CheckPanelOpeningByName(Common.BusyPanel));
    }
}
