using Harborbite.Core.Messages;
using Harborbite.LevelUI.Win;
using Harborbite.Save;
using static Harborbite.Events.ActivityForPiggyBank;

namespace Harborbite.Events;

/// <summary>The piggy bank on the win panel, which takes its share of the diamonds.</summary>
internal sealed class PiggyBankWinWidget : WinWidget
{
    private const string Bank = "ActivityForPiggyBankClose";

    public PiggyBankWinWidget(GameWinPanel panel) => Create(Bank, panel.Node.Child("GameWin"));

    private static ActivityForPiggyBankManager Rules => ActivityForPiggyBankManager.Instance;

    public override void PanelOpened(int diamonds)
    {
        if (diamonds != 0)
            Tell("Show");
    }

    public override void DiamondsShown(Node slot, int diamonds)
    {
        int room = Rules.GetPiggyBankMax() - PlayerRuntimeData.GetPiggyBankStock();
        if (room <= 0)
            Tell("Full");
        else
            MessageManager.Instance.DispatchMessage("UI", $"{Bank}_Fixed", slot, Math.Min(diamonds * Rules.GetPiggyBankRate(), room));
    }

    public override void PanelGone() => Tell("Hide");

    private static void Tell(string what) => MessageManager.Instance.DispatchMessage("UI", $"{Bank}_{what}");
}
