using Harborbite.Core.Gating;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online.Account;

/// <summary>Runs one social login at the backend. If a step that it needs fails, or it takes too long, the player is logged out.</summary>
public sealed class TmLoginPlayfabManager : TmFacebookPlayFabManager
{
    private const float LoginFbTimeOut = 30;

    private Routine? watchdog;

    /// <summary>The player still waits for this login.</summary>
    public bool IsWatching => watchdog is not null;

    public override void LoginPF_AfterLoginFB(string token)
    {
        watchdog = Global.Instance.After(LoginFbTimeOut, TimeOutCleanInfo);
        base.LoginPF_AfterLoginFB(token);
    }

    public override void LoginFB_PF_Done()
    {
        watchdog?.Stop();
        watchdog = null;
    }

    public override bool CheckIfCanGoNextStep(string? playerId) => !IsGivenUp && base.CheckIfCanGoNextStep(playerId);

    public override void ShowFailMessage(string message, bool stop)
    {
        if (IsGivenUp)
            return;
        base.ShowFailMessage(message, stop);
        if (stop)
            TimeOutCleanInfo();
        else if (IsWatching)
            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
    }

    /// <summary>Stops the watchdog, and drops the answers that are still to come.</summary>
    public void GiveUp()
    {
        LoginFB_PF_Done();
        IsGivenUp = true;
    }

    private void TimeOutCleanInfo()
    {
        GiveUp();
        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
        if (CanInterruptPlayer)
            UIManager.OpenPanel(Common.NetOffLineDialog);
        DebugLgClean();
    }
}
