using Harborbite.LevelUI.Win;

namespace Harborbite.Events.PiggyBank;

/// <summary>The piggy bank on the win panel, which takes its share of the diamonds.</summary>
internal sealed class PiggyBankWinWidget(GameWinPanel panel) : WinWidget
{
    private readonly ActivityForPiggyBankClose? pig =
        Create(nameof(ActivityForPiggyBankClose), panel.Node.Child("GameWin"))?.Get<ActivityForPiggyBankClose>();

    public override void PanelOpened(int diamonds)
    {
        if (diamonds != 0)
            pig?.SlideIn();
    }

    public override void DiamondsShown(Node slot, int diamonds) => pig?.ShowAddition(slot);

    public override void PanelLeaving() => pig?.SlideOut();
}
