/*
 * Maps a panel's or scene's name to the counters that the status bar shows with it. The table is
 * written by mask, with the names that share it, and is turned round once into a lookup by name.
 * Of tries two name patterns first and then this lookup.
 */
using System.Collections.Frozen;
using Harborbite.Items;

namespace Harborbite.StatusBar;

/// <summary>The counters of a status bar.</summary>
public enum HUDType { Gold = 1, Diamond, Power, Ticket, Multifarious, Num = Ticket }

/// <summary>A choice among the four standing counters.</summary>
[Flags]
public enum HudMask { None = 0, Tickets = 1, Energy = 2, Diamonds = 4, Gold = 8, All = 15 }

/// <summary>Which counters the status bar shows above each panel.</summary>
internal static class HudMasks
{
    private const HudMask Money = HudMask.Gold | HudMask.Diamonds;

    /// <summary>
    /// Each row is flattened into pairs of name and mask, so EnergyBuyPanel gets Diamonds | Energy,
    /// 4 + 2 = 6. A mask may head only one row, since a second row with the same key would replace
    /// the first; add names to the row that exists.
    /// </summary>
    private static readonly FrozenDictionary<string, HudMask> byPanel = new Dictionary<HudMask, string[]>
    {
        [HudMask.None] =
        [
            Common.GameScenePreName, Common.GameProgressReplaceDialog, Common.LevelSelectPanel, Common.SettingPanel, Common.MaxEnergyDialog,
            Common.BackpackPanel, Common.CongratulatePassedLevel, Common.LockBuildingDialog, Common.DianosMesDialog, Common.AchievementDialog,
            Common.PauseBgPanel, Common.GameFailPanel, Common.FruitRunPanel,
        ],
        [HudMask.Tickets] = [Common.HomeTaskDialog],
        [HudMask.Energy] = [Common.FacebookFriendDialog, Common.SendEnergyPanel, Common.HomeBedDialog],
        [HudMask.Diamonds] =
        [
            Common.PurchaseItemDialog, Common.LevelSelectEnterBuyItemPanel, Common.AdsDialog, Common.GrowthPackagePanel, Common.HomeSkinDialog,
            Common.RestaurantBuyPropPanel, Common.WaitFinishPanel,
        ],
        [HudMask.Diamonds | HudMask.Energy] = [Common.EnergyBuyPanel, Common.ChristmasTaskPanel],
        [HudMask.Gold] = [Common.ExchangeDialog],
        [HudMask.Gold | HudMask.Tickets] = [Common.HomeTaskAdsDialog],
        [Money] =
        [
            Common.WatchAdsRewardsPanel, Common.NoticeGiftDialog, Common.BeginnerGiftDialog, Common.GiftShopCommonPanel1, Common.GameWinPanel,
            Common.HomeSlotMachineDialog,
        ],
        [Money | HudMask.Energy] =
        [
            Common.ShopPanel, "GiftRewardsAnim", Common.DailyRewardPanel, Common.StageClearEventDialog, Common.ScoreRankDialog,
            Common.LastCityGoldExchangePanel, "LuckyWheelPanel",
        ],
        [HudMask.All] = [Common.CityScenePreName, Common.YachtSceneName],
    }.SelectMany(row => row.Value.Select(name => KeyValuePair.Create(name, row.Key))).ToFrozenDictionary();

    /// <summary>Null for a panel that leaves the bar as it is.</summary>
    public static HudMask? Of(string name)
    {
        // These two match on part of the name, so names with additions count too, and they win
        // over any entry in the table.
        if (name.Contains(Common.DeviceUpgradePanel) || name.StartsWith(Common.DailyTaskDialog))
            return Money;
        // A miss must give null and not None: None is a choice of its own that shows no counter.
        return byPanel.TryGetValue(name, out HudMask mask) ? mask : null;
    }
}
