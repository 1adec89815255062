using Harborbite.Analytics;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Online;
using Harborbite.Profile;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Title;

/// <summary>The title: its picture moves from the first frame, and its buttons appear when start-up has the game ready.</summary>
public sealed class TitleScreen : Component
{
    private const string Picture = "MainLogo/LoginAnimation";
    private const string Intro = "Assets/Prefabs/UI/GameStartAnims.prefab";
    private const float FadeSeconds = 0.25f;

    [Child(Picture)] private readonly ClipPlayer LoadAnimator = null!;
    [Child(Picture + "/LocalLoginBtn/LocalLoginBtn")] private readonly Button PlayBtn = null!;
    [Child(Picture + "/FacebookLoginBtn/FacebookLoginBtn")] private readonly Button FacebookBtn = null!;
    [Child(Picture + "/FacebookLoginBtn/FacebookLoginBtn/FacebookLoginReward")] private readonly Node FacebookLoginReward = null!;
    [Child(Picture + "/PrivacyPolicyDialog")] private readonly Node PrivacyPolicyDialog = null!;
    [Child(Picture + "/PrivacyPolicyDialog/DescriptionText1")] private readonly Label ageNotice = null!;
    [Child("MainLogo/SettingsBtn")] private readonly Node settingsBtn = null!;
    [Child("PFIDText")] private readonly Label PFIDText = null!;

    /// <summary>Play was pressed and the intro or the next scene is on its way.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>The player has not pressed Play yet, and so has neither confirmed the age nor accepted the terms.</summary>
    public static bool IsFirstStart => PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_FirstEnterGame);

    /// <summary>
    /// Shows the play button, and the social button or the notice of the first start unless a download has to come first.
    /// </summary>
    public void ShowButtons()
    {
        bool isPlayable = !ResourceManager.IsNeedUpdataStartGame();
        IsLeaving = false;
        PlayBtn.Interactable = true;
        PlayBtn.Node.Active = true;
        settingsBtn.Active = true;
        FacebookBtn.Node.Active = isPlayable && !IsFirstStart && Global.FBPFmanager.IsNeedShowFaceBookBtn();
        FacebookLoginReward.Active = PlayerRuntimeData.GetFacebookIsRewarded() < 1;
        PrivacyPolicyDialog.Active = isPlayable && IsFirstStart;
        ageNotice.Text = LanguageManager.Instance.GetText(TextIds.AgeNotice, AgeGateSettings.AgeLimit);
    }

    /// <summary>Shows the player's identifier at the backend, if one is known.</summary>
    public void CheckPFID()
    {
        string id = Global.FBPFmanager.GetLocalPlayFabID();
        PFIDText.Node.Active = id != "";
        PFIDText.Text = $"ID: {id}";
    }

    public void OpenSettings()
    {
        if (!IsLeaving)
            UIManager.OpenPanel(Common.SettingPanel);
    }

    /// <summary>Plays the intro in place of the title.</summary>
    public void PlayGameStartAnim(Action completed)
    {
        IsLeaving = true;
        LoadAnimator.Node.TakesInput = false;
        settingsBtn.TakesInput = false;
        UIManager.CloseAllPanels();
        Node intro = Assets.Load<Template>(Intro)!.Instantiate(Node);
        intro.Opacity = 0;
        intro.FadeTo(1, FadeSeconds).OnComplete(() =>
        {
            LoadAnimator.Node.Active = false;
            settingsBtn.Active = false;
        });
        intro.Require<GameStartAnimHandle>().PlayGameStartAnim(completed);
    }

    protected override void Created()
    {
        PlayBtn.Clicked.Set(LocalLogin);
        FacebookBtn.Clicked.Set(OfferSocialLogin);
        Global.FBPFmanager.IdentityChanged.Add(CheckPFID);
    }

    protected override void Destroyed() => Global.FBPFmanager.IdentityChanged.Remove(CheckPFID);

    private static void RecordTap(string action) =>
        DataAnalysis.RecordUIInteraction("TITLE_SCREEN", Common.GameStartupScene, Common.GameStartupScene, action);

    private void LocalLogin()
    {
        if (IsLeaving || PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Busyness)
            return;
        Global.PublisherSettings.ConfirmAge();
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_FirstEnterGame, 1);
        PlayerRuntimeData.Save();
        VoiceManager.PlayTouch();
        RecordTap("TAP_PLAY");

        if (ResourceManager.IsNeedUpdataStartGame())
        {
            PlayBtn.Node.Active = !ResourceManager.DownloadStartGameForTitle();
            return;
        }

        IsLeaving = Global.JumpGameMainScene();
        if (IsLeaving)
            LoadAnimator.Node.Get<WaveDrangonSoundCtrl>()?.SetBoolIsCanPlaySound(false);
    }

    private void OfferSocialLogin()
    {
        VoiceManager.PlayTouch();
        UIManager.Open(new RemindToLogFaceBookPanel.Args(() => RecordTap("TAP_FaceBook")));
    }
}
