/*
 * Ties the jackpot to the win panel: the constructor settles whether the wheel follows and whether
 * a hint exists, the panel's callbacks slide that hint, and PanelGone or a click enters the
 * jackpot.
 */
using Harborbite.LevelUI.Win;

namespace Harborbite.Retention.Jackpot;

/// <summary>The small wheel on the win panel, and the large one that follows the panel when the row of wins is complete.</summary>
internal sealed class JackpotWinWidget : WinWidget
{
    private readonly GameWinPanel panel;
    private readonly JackpotLuckyWheelManager jackpot;
    private readonly LuckyWheelHintIconCtrl? hint;

    public JackpotWinWidget(GameWinPanel panel, JackpotLuckyWheelManager jackpot)
    {
        this.panel = panel;
        this.jackpot = jackpot;
        FollowsPanel = jackpot.CheckIfCanDisplayLuckyWheel();
        // Once the time is out the hint stays null, and every later call on it does nothing.
        if (!jackpot.CheckIfTimeOut())
            hint = Create("LuckyWheelHint", panel.Node.Child("GameWin/LuckyWheelPos"))?.Get<LuckyWheelHintIconCtrl>();
        hint?.SetIcoBtnOnClickAction(OnHintClick);
    }

    public override bool FollowsPanel { get; }

    public override void PanelOpened(int diamonds) => hint?.PlayDownAnim();

    public override void PanelLeaving() => hint?.PlayUpHideAnim(0.5f);

    public override void PanelGone()
    {
        if (FollowsPanel)
            jackpot.Enter();
    }

    private void OnHintClick()
    {
        if (panel.IsLeaving)
            return;
        if (FollowsPanel)
            panel.CloseForWidget();
        // FollowsPanel comes first, so a wheel that follows is entered even if the time has run
        // out meanwhile.
        if (FollowsPanel || !jackpot.CheckIfTimeOut())
            jackpot.Enter();
    }
}
