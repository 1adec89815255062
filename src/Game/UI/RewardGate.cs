namespace Harborbite.UI;

/// <summary>Held by a panel that shows rewards, so that nothing opens over it.</summary>
public static class RewardGate
{
    private static readonly PerStart<Node?> holder = new();

    extension(Global)
    {
        /// <summary>While a panel shows rewards, no queued popup opens and the back key is ignored.</summary>
        public static bool IsHaveRewardPanel => holder.Value.IsAlive();

        /// <summary>Takes the gate for a panel that shows rewards or, with <paramref name="isClose"/>, frees it.</summary>
        public static void SetRewardPanel(Node? panel, bool isClose)
        {
            if (!isClose)
            {
                holder.Value = panel;
                return;
            }

            // A panel that leaves does not free the gate of one that has followed it.
            bool isHeldByAnother = panel is not null && Global.IsHaveRewardPanel && holder.Value != panel;
            if (isHeldByAnother)
                return;
            holder.Value = null;
            MultiPanelCtrl.Instance?.ShowTheListFirstPriority();
        }
    }
}
