using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Retention.Achievements;

/// <summary>Pays for an achievement, in the save that notes it.</summary>
public static class AchievementRewards
{
    extension(PlayerRuntimeData)
    {
        /// <summary>Collects the reward of a waiting achievement; without a known reward it goes on waiting.</summary>
        public static bool GetAhievementReward(int AchievementID, IRewardShow? show = null)
        {
            if (!PlayerRuntimeData.WaitNotifications.ContainsKey(AchievementID))
                return false;
            var package = Reward.Package(CDManager.Table<AchievementInfoTable>().GetTreasureBoxId(AchievementID));
            if (package.Count == 0)
                return false;
            PlayerRuntimeData.WaitNotifications.Remove(AchievementID);
            PlayerRuntimeData.Completeds.Add(AchievementID);
            Wallet.Pay(package, show);
            return true;
        }
    }
}
