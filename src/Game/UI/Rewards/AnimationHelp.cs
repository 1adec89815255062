namespace Harborbite.UI.Rewards;

/// <summary>Shows rewards and flies their icons to the counters.</summary>
[NotYet]
public static partial class AnimationHelp
{
    /// <summary>Shows the items of a reward package in a gift box; nothing for an unknown package.</summary>
    public static void ShowGiftRewardsAnimNew(
        int treasureID, int giftAnimIdx, Action? callback = null, Action? flyEndCallBack = null, Action? ShowGiftCallback = null)
    {
    }
}
