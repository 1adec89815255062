using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Storage;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.Title;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Core;

/// <summary>How a login through the social network has ended.</summary>
public enum LoginFbPfResult
{
    Fail,
    Success,

    /// <summary>The account is new.</summary>
    Success_IsFirst,
}

// The end of start-up, and the ways from the title into the game.
public sealed partial class Global
{
    public const int contFaceBookTxtID = TextIds.SignIn;

    /// <summary>The title screen; null in every other scene.</summary>
    public static TitleScreen? Title => Scenes.Find<TitleScreen>();

    /// <summary>Start-up has everything ready: the title can be played.</summary>
    public static void GameInitSuccessHandle()
    {
        UIManager.ClosePanel(Common.ForceDownloadDialog);
        PlayerStatus.PlayerGS = EPlayerGameStatus.EPGS_Idle;
        Title?.ShowButtons();
        PlayerRuntimeData.InitLiveTime();
        GameInitialized = true;
        PurchaseManager.InitializePurchasing();
        StoredSettings.SetString("Version", HarborbiteGame.Version);
    }

    /// <summary>The version of the tables, which analytics events carry; empty while the version list does not name them.</summary>
    public static string GetGameConfigVersion() =>
        (TmFileManager.Instance.GetReadResultFromName(Common.VersionFileName) as TmVersion)?.GetConfigVersion() ?? "";

    /// <summary>Leaves the title for the last city or, the very first time, for the intro. False if the player has to stay.</summary>
    public static bool JumpGameMainScene()
    {
        PlayerRuntimeData.InitLiveTime();
        if (!IsBackToStart && !AssetsManager.LoadPersistantGameABs())
            return false;

        if (!IsBackToStart && PlayerRuntimeData.LastEnterMaxLevelByWorld(1) == 0)
        {
            BeginFirstGame();
            return true;
        }

        int city = PlayerRuntimeData.GetLastActiveCity();
        if (!IsBackToStart)
            PlayerRuntimeData.PlayerSelectedLevel = PlayerRuntimeData.PlayerLastChooseMaxLevel(city);
        return JumpSceneAsync(Common.GetCitySceneName(city));
    }

    /// <summary>Goes on after an attempt to log in through the social network.</summary>
    public static void FacebookLoginCallback(LoginFbPfResult result)
    {
        if (result != LoginFbPfResult.Fail && !FBPFmanager.IsPFLogined(social: true))
            return;
        if (result == LoginFbPfResult.Success && PlayerRuntimeData.IsNeedPlayerConfirmReplace())
        {
            UIManager.OpenPanel(Common.GameProgressReplaceDialog);
            return;
        }

        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
        if (result == LoginFbPfResult.Fail)
            ShowMessage(contFaceBookTxtID, TextIds.SignInFailed);
        else if (IsOnTitle)
            JumpGameMainScene();
        else if (result == LoginFbPfResult.Success)
            UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
    }

    /// <summary>Opens the message box with two texts.</summary>
    internal static void ShowMessage(int titleKey, int messageKey) => UIManager.Open(
        new CommonSmallDialog.Args(LanguageManager.Instance.GetText(titleKey), LanguageManager.Instance.GetText(messageKey)));

    private static void BeginFirstGame()
    {
        PlayerRuntimeData.PlayerSelectedLevel = 1;
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
        PlayerRuntimeData.MakeShopInfoIfNull(PlayerRuntimeData.GetRegionId(PlayerRuntimeData.PlayerSelectedWorld, 1));
        VoiceManager.StopMusic();
        if (Title is { } title)
            title.PlayGameStartAnim(() => JumpSceneAsync(Common.GameScene1Name));
        else
            JumpSceneAsync(Common.GameScene1Name);
    }
}
