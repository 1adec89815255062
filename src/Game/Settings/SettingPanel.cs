/*
 * Shows the player's settings and community links on two pages, and passes each click on to the
 * manager, dialog or web page that does the work. Init attaches the toggle handlers, while Fill
 * loads the saved switches and hides the rows that have no target. The switch handlers apply a
 * change and store it in PlayerRuntimeData, from which the next Fill reads it back. The account
 * row is redrawn by ReFreshFaceBookBtnStatus, which Fill, a click on the row and the login's
 * callback all share.
 */
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Notices;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Title;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Settings;

/// <summary>
/// Music, sound, language, the account, and the ways to help and to the community. A button that leads nowhere is hidden.
/// </summary>
public sealed class SettingPanel : StandardPanel
{
    private const int DisConnectTxtKey = TextIds.Connect;
    private const int ConnectedTxtKey = TextIds.Connected;
    private const string Rows = "BG/SettingsPanel/Rows/";
    private const string MapTag = "MapCanvas";

    [Child("BG/Tabs/SettingsToggle")] private readonly Toggle SettingsToggle = null!;
    [Child("BG/Tabs/ComunityToggle")] private readonly Toggle ComunityToggle = null!;
    [Child("BG/SettingsPanel")] private readonly Node SettingsPanel = null!;
    [Child("BG/ComunityPanel")] private readonly Node ComunityPanel = null!;
    [Child("BG/SettingsPanel/Switches/MusicSetting/MusicCtrlToggle")] private readonly Toggle MusicCtrlToggle = null!;
    [Child("BG/SettingsPanel/Switches/SoundSetting/SoundCtrlToggle")] private readonly Toggle SoundCtrlToggle = null!;
    [Child(Rows + "FaceBookConnectedBtn")] private readonly Node FaceBookConnectedBtn = null!;
    [Child(Rows + "FaceBookConnectedBtn/Text")] private readonly UIText accountCaption = null!;
    [Child(Rows + "FaceBookConnectedBtn/Connected")] private readonly Node connectedMark = null!;
    [Child(Rows + "ProfileBtn/PhotoNode/Photo/Icon")] private readonly Image FaceBookPicIcon = null!;
    [Child(Rows + "ProfileBtn/PhotoNode/Frame")] private readonly Image FrameIcon = null!;
    [Child("BG/Footer/VersionTxt")] private readonly Label VersionTxt = null!;
    [Child("BG/Footer/FBIDTxt")] private readonly Label PFIDNumberTxt = null!;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static TmFacebookPlayFabManager Account => Global.FBPFmanager;

    private static bool IsConnected => Account.IsPFLogined(social: true);

    /// <summary>
    /// Includes hidden texts, so that the page behind the other tab is in the new language too when
    /// it is shown. LanguagePanel calls this after a change of language.
    /// </summary>
    public void RefreshLanguage() => Node.AllBelow<UIText>(includeHidden: true).ForEach(text => text.ChangeTxt());

    public void ReFreshFaceBookBtnStatus()
    {
        // The login holds this method as its callback and may call it after the panel has been
        // destroyed.
        if (IsDestroyed)
            return;
        // A connected player sees the button everywhere, as it is also the way to log out. Anyone
        // else sees it only if the account manager asks for it, and not on the title during a
        // first start.
        FaceBookConnectedBtn.Active = IsConnected || (Account.IsNeedShowFaceBookBtn() && !(Global.IsOnTitle && TitleScreen.IsFirstStart));
        accountCaption.ChangeKey(IsConnected ? ConnectedTxtKey : DisConnectTxtKey);
        connectedMark.Active = IsConnected;
        ShowTheFaceBookHeadImgIcon();
    }

    /// <summary>Shows the chosen portrait, else the social network's picture, else the default one.</summary>
    public void ShowTheFaceBookHeadImgIcon()
    {
        int portrait = PlayerRuntimeData.GetPlayerPersonalPhotoId();
        string player = Account.GetLocalPlayFabID();
        Common.CheckPlayerFrame(FrameIcon);
        Common.SetPlayerPhotoIsUseLocalPic(FaceBookPicIcon, portrait, withAnimation: false);
        // Portrait 0 means that none was chosen. The line above has already set the local picture,
        // so that one stays if the player is not connected or no photo has been downloaded.
        if (portrait == 0 && IsConnected && Common.HasDownloadedPhoto(player))
            Common.SetPlayerPhotoIsUrlDownLoadPhoto(FaceBookPicIcon, player);
    }

    public void OnFaceBookBtnClick() => WhenOnline(() =>
    {
        if (IsConnected)
            Account.LogOutPlayFab();
        else
            Account.StartToLoginFacebook(ReFreshFaceBookBtnStatus);
        // Logging out takes no callback, so the row is redrawn here; the login redraws it again
        // through its callback.
        ReFreshFaceBookBtnStatus();
    });

    public void OnLanguageBtnClick() => UIManager.OpenPanel(Common.LanguagePanel);

    public void OnRateUsBtnClick() => RateDialog.GoToStore();

    public void OnHelpAndSuggestBtnClick() => WebView.Show(TextPage.Help);

    public void onUserInfoBtnClick() => UIManager.OpenPanel(Common.PersonalInfoDialog);

    public void OnDownloadBtnClick() => WhenOnline(() => UIManager.OpenPanel(Common.DownloadDialog));

    public void OnContactUsBtnClick() => Common.SendMail();

    public void OnRestoreBtnClick()
    {
        var fetcher = new PlayFabSaveFetcher();
        fetcher.Fetch();

        // Not a routine of this panel, which is hidden when a message covers it.
        Global.Instance.Run(fetcher.TryRestoreSaveFromPlayFab(true));
    }

    /// <summary>
    /// Opens without the network check that Follow makes first.
    /// </summary>
    public void OpenPolicy(EWebType page) => Common.OpenWebInGame(page);

    public void Follow(EWebType page) => WhenOnline(() => Common.OpenWebInGame(page));

    protected override void Init()
    {
        base.Init();
        // One listener serves both tabs: this toggle going off is what brings up the community
        // page.
        SettingsToggle.Changed.Add(OnSettingToggleChangeValue);
        MusicCtrlToggle.Changed.Add(OnMusicCtrlToggleChangeValue);
        SoundCtrlToggle.Changed.Add(OnSoundCtrlToggleChangeValue);
    }

    protected override void Fill()
    {
        // The save stores 0 for on and 1 for off, here and for sound. Switching music off saves 1,
        // so the next Fill finds 1 == 0 false and shows the toggle off.
        MusicCtrlToggle.SetQuietly(PlayerRuntimeData.PlayerMusicSet() == 0);
        SoundCtrlToggle.SetQuietly(PlayerRuntimeData.PlayerSoundSet() == 0);
        string player = Account.GetLocalPlayFabID();
        VersionTxt.Text = $"v{HarborbiteGame.Version}";
        PFIDNumberTxt.Text = $"ID: {player}";
        PFIDNumberTxt.Node.Active = player != "";
        ReFreshFaceBookBtnStatus();

        Offer("ProfileBtn", UIManager.Exists(Common.PersonalInfoDialog));
        Offer("RestoreArchiveBtn", player != "");
        Offer("DownloadBtn", DownloadServer.IsSet);
        Offer("ReviewBtn", Common.StoreUrl != "");
        Offer("ContactUsBtn", Addresses.Current.SupportMail != "");
        ComunityPanel.Child("follow_facebook_btn").Active = Common.contFacebookFollowWeb != "";
        ComunityPanel.Child("follow_twitter_btn").Active = Common.contTwitterFollowWeb != "";
        ComunityPanel.Child("follow_youtube_btn").Active = Common.contYoutubeFollowWeb != "";
        // Has to follow the three lines above, whose results it reads. If no child of the
        // community page is active, the parent of the tab toggle is hidden, and with it the way to
        // that page.
        SettingsToggle.Node.Parent!.Active = ComunityPanel.Children.Any(button => button.Active);

        void Offer(string row, bool leadsSomewhere) => Node.Child(Rows + row).Active = leadsSomewhere;
    }

    /// <summary>
    /// Runs the action only if the dialog call answers false. Otherwise the action is dropped, not
    /// kept for later, and the player has to click again.
    /// </summary>
    private static void WhenOnline(Action action)
    {
        if (!Common.OpenCommNetErrorDialog())
            action();
    }

    private static void OnMusicCtrlToggleChangeValue(bool isOn)
    {
        VoiceManager.ChangeMusicSet(isOn, changeSound: true);
        PlayerRuntimeData.PlayerMusicSet(isOn ? 0 : 1);
    }

    private static void OnSoundCtrlToggleChangeValue(bool isOn)
    {
        VoiceManager.ChangeSoundSet(isOn, changeSound: true);
        PlayerRuntimeData.PlayerSoundSet(isOn ? 0 : 1);
        // Sources on the map are switched one by one, hidden ones included, so that those shown
        // later obey the setting too. Without a node of that tag, as when no map is loaded,
        // nothing happens here.
        Scenes.FindByTag(MapTag)?.AllBelow<SoundSource>(includeHidden: true).ForEach(source => source.Enabled = isOn);
    }

    private void OnSettingToggleChangeValue(bool showsSettings)
    {
        VoiceManager.PlayTurnOver();

        // Both pages are as high, so that the tabs stay under the pointer.
        ComunityPanel.Size = SettingsPanel.Size;
        SettingsPanel.Active = showsSettings;
        ComunityPanel.Active = !showsSettings;
        RefreshLanguage();
        Node tab = (showsSettings ? SettingsToggle : ComunityToggle).WhenOn!;
        // Stretches the chosen tab to 1.1 times its height and then back to 1, each step with a
        // duration of 0.2.
        new Chain(tab).Then(tab.ScaleTo(new Vector2(1, 1.1f), 0.2f)).Then(tab.ScaleTo(1, 0.2f));
    }
}
