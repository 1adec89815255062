/*
 * Answers fixed questions about panels by name, from tables that are built once and never change
 * afterwards. The tables are independent, so one name may stand in several: Common.BusyPanel is
 * both barred from the back key and kept beside the stack. Three are read directly, while the last
 * is private and reached through StaysVisibleWhenCovered, which also accepts names by a part of
 * them. In the priority table two panels may share a number, as two do with 54, but a name entered
 * twice would silently keep its later number.
 */
using System.Collections.Frozen;

namespace Harborbite.UI;

/// <summary>Which panels the stack and the popup queue treat in a special way.</summary>
internal static class PanelRules
{
    /// <summary>The panels that wait their turn; the lowest number opens first.</summary>
    public static readonly FrozenDictionary<string, int> PanelPriorityDic = new Dictionary<string, int>
    {
        [Common.NoticeExDialog] = 2,
        [Common.NoticeGiftDialog] = 3,
        [Common.GiftShopCommonPanel1] = 4,
        [Common.GiftShopCommonPanel2] = 5,
        [Common.NoticeImgMsgCtrlPanel] = 6,
        [Common.LimitedTimeOfferPanel] = 7,
        [Common.CongratulatePassedLevel] = 8,
        [Common.AchievementShowDialog] = 9,
        [Common.RateDialog] = 10,
        [Common.AchievementDialog] = 11,
        [Common.FruitRunIntroductionPanel] = 12,
        [Common.LevelSelectPanel] = 50,
        [Common.DailyRewardPanel] = 51,
        [Common.ExchangeDialog] = 52,
        [Common.RemindToLogFaceBookPanel] = 53,
        [Common.GiftPanelDialog] = 54,
        [Common.LastCityGoldExchangePanel] = 54,
        [Common.StageClearEventFirstPanel] = 55,
        [Common.StageClearEventDialog] = 56,
        [Common.GoldenHatIntroducePanel] = 60,
        [Common.ScoreRankDialog] = 61,
    }.ToFrozenDictionary();

    /// <summary>The panels that the back key may not close.</summary>
    public static readonly FrozenSet<string> CantBeEscCloseList =
        [Common.GameProgressReplaceDialog, Common.BusyPanel, Common.HomeTaskDialog, Common.WatchAdsRewardsPanel];

    /// <summary>The bars, menus and covers that live beside the stack.</summary>
    public static readonly FrozenSet<string> FilterList =
    [
        Common.PlayerInfoPanel, Common.MenuPanel, Common.AchievementShowDialog, Common.BeginnerGuidePanel, Common.BusynessDialog,
        Common.BusyPanel, Common.ActivityPanelNew, Common.HomeMenuPanel, Common.HomePlayerInfoPanel, Common.MessageBox,
        Common.YachtItemLockHintPanel, "DebugDlg",
    ];

    /// <summary>
    /// Being listed here makes a panel stay visible, whatever the field's name suggests. Only whole
    /// names match, case included.
    /// </summary>
    private static readonly FrozenSet<string> FilterButHideList =
    [
        Common.ShopPanel, Common.LevelSelectPanel, Common.PurchaseItemDialog, Common.GameFailPanel, Common.PauseBgPanel,
        Common.NoticeGiftDialog, Common.CSDialog, Common.WaitFinishPanel, Common.BackpackPanel, Common.GrowthPackagePanel,
    ];

    /// <summary>
    /// The second test looks for the text anywhere in the name, so a device upgrade panel with a
    /// prefix or suffix passes without an entry of its own.
    /// </summary>
    public static bool StaysVisibleWhenCovered(string name) => FilterButHideList.Contains(name) || name.Contains(Common.DeviceUpgradePanel);
}
