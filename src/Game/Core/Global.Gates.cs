using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.Core;

// The gate that a reward panel holds, and the requests to the status bars to count up.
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

    /// <summary>Asks the counter of this currency to count to its stored value, now or as soon as a status bar listens.</summary>
    public static void BeginJumpNum(RewardType type)
    {
        if (type is not (RewardType.Gold or RewardType.Diamond or RewardType.Ticket or RewardType.YGold or RewardType.Multifarious))
            return;
        Gates.Counting.Add(type);
        WaitJumpNum();
    }

    /// <summary>For a status bar: whether this counter was asked to count. Asking answers the request.</summary>
    public static bool TakeJumpNum(RewardType type) => Gates.Counting.Remove(type);

    public static void WaitJumpNum() => Gates.CheckJumpNumTextCb?.Invoke();

    /// <summary>Adds a status bar's callback, and runs all at once for the requests that were made while none listened.</summary>
    public static void SetJumpNumTextCb(Action check)
    {
        Gates.CheckJumpNumTextCb += check;
        WaitJumpNum();
    }

    public static void RemoveJumbTextCb(Action check) => Gates.CheckJumpNumTextCb -= check;

    /// <summary>Hides the bubble that explains a level's rule, if one is shown.</summary>
    public static void CheckLimitItemExist() => Scenes.Find(LimitItemName)?.Active = false;

    private sealed class GateState
    {
        public readonly HashSet<RewardType> Counting = [];
        public Node? RewardPanel;
        public Action? CheckJumpNumTextCb;
    }
}
