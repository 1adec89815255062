using Harborbite.UI;

namespace Harborbite.Core;

// The gate that a reward panel holds.
public sealed partial class Global
{
    private const string LimitItemName = "LimitItem";

    /// <summary>While a panel shows rewards, no queued popup opens and the back key is ignored.</summary>
    public static bool IsHaveRewardPanel => Gates.RewardPanel.IsAlive();

    /// <summary>The colour of a price that the player cannot pay.</summary>
    public static Color NotEnoughMoney => new(1, 1, 0);

    private static GateState Gates => Session.Get<GateState>();

    /// <summary>Takes the gate for a panel that shows rewards or, with <paramref name="isClose"/>, frees it.</summary>
    public static void SetRewardPanel(Node? panel, bool isClose)
    {
        // A panel that leaves does not free the gate of one that has followed it.
        if (isClose && panel is not null && IsHaveRewardPanel && Gates.RewardPanel != panel)
            return;
        Gates.RewardPanel = isClose ? null : panel;
        if (isClose)
            MultiPanelCtrl.Instance?.RewardPanelClosed();
    }

    /// <summary>Hides the bubble that explains a level's rule, if one is shown.</summary>
    public static void CheckLimitItemExist() => Scenes.Find(LimitItemName)?.Active = false;

    private sealed class GateState
    {
        public Node? RewardPanel;
    }
}
