using Harborbite.LevelUI.Win;
using Harborbite.UI;

namespace Harborbite.Retention.Jackpot;

/// <summary>The small wheel on the win panel, and the large one that follows the panel when the row of wins is complete.</summary>
internal sealed class JackpotWinWidget : WinWidget
{
    private readonly GameWinPanel panel;
    private readonly JackpotLuckyWheelManager jackpot;
    private readonly LuckyWheelHintIconCtrl? hint;

    public JackpotWinWidget(GameWinPanel panel, JackpotLuckyWheelManager jackpot)
    {
        (this.panel, this.jackpot) = (panel, jackpot);
        FollowsPanel = jackpot.CheckIfCanDisplayLuckyWheel();
        if (!jackpot.CheckIfTimeOut())
            hint = Create("LuckyWheelHint", panel.Node.Child("GameWin/LuckyWheelPos"))?.Get<LuckyWheelHintIconCtrl>();
        hint?.SetIcoBtnOnClickAction(OnHintClick);
    }

    /// <summary>A wheel that was won in time is not lost when the jackpot ends during the celebration.</summary>
    public override bool FollowsPanel { get; }

    public override void PanelOpened(int diamonds) => hint?.PlayDownAnim();

    public override void PanelLeaving() => hint?.PlayUpHideAnim(0.5f);

    public override void PanelGone()
    {
        if (FollowsPanel)
            CreatJackpotLuckyWheel();
    }

    private void OnHintClick()
    {
        if (panel.IsLeaving)
            return;
        if (FollowsPanel)
        {
            panel.GiveWay();
            CreatJackpotLuckyWheel();
        }
        else if (!jackpot.CheckIfTimeOut())
        {
            UIManager.OpenPanel(Common.LuckyWheelIntroducePanel);
        }
    }

    private static void CreatJackpotLuckyWheel() => UIManager.OpenPanel(Common.LuckyWheelPanel);
}
