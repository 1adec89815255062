using Harborbite.Items;
using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Friends;

/// <summary>The invitation to follow the game's page on the social network.</summary>
public static class PageFollowing
{
    public const int contClaimDiamonds = 5;

    extension(PlayerRuntimeData)
    {
        public static bool IsFollowedFB() => SaveDataRef is { FI.firstFollowFB: not 0 };

        /// <summary>Records the answer to the invitation to follow the game's page, and pays for a yes, once.</summary>
        public static void FollowFB(bool isCancel)
        {
            if (SaveDataRef is not { FI: { firstFollowFB: 0 } marks })
                return;
            marks.firstFollowFB = 1;
            if (!isCancel)
                Wallet.Pay([new(Reward.Diamonds, contClaimDiamonds)]);
        }
    }
}
