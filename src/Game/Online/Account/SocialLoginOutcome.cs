using Harborbite.Core.Gating;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online.Account;

/// <summary>How a login through the social network has ended.</summary>
public enum LoginFbPfResult
{
    Fail,
    Success,

    /// <summary>The account is new.</summary>
    Success_IsFirst,
}

/// <summary>Where a login through the social network leads.</summary>
public static class SocialLoginOutcome
{
    public const int contFaceBookTxtID = TextIds.SignIn;

    extension(Global)
    {
        /// <summary>Goes on after an attempt to log in through the social network.</summary>
        public static void FacebookLoginCallback(LoginFbPfResult result)
        {
            if (result != LoginFbPfResult.Fail && !Global.FBPFmanager.IsPFLogined(social: true))
                return;
            if (result == LoginFbPfResult.Success && PlayerRuntimeData.IsNeedPlayerConfirmReplace())
            {
                UIManager.OpenPanel(Common.GameProgressReplaceDialog);
                return;
            }

            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
            if (result == LoginFbPfResult.Fail)
                Common.ShowMessage(contFaceBookTxtID, TextIds.SignInFailed);
            else if (Global.IsOnTitle)
                Global.JumpGameMainScene();
            else if (result == LoginFbPfResult.Success)
                UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
        }
    }
}
