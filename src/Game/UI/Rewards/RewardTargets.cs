/*
 * Looks up every place afresh on each access and keeps none, so a result is good only while its
 * panel lives. The lists come from a status bar or the shop and are empty without that panel;
 * single places are null instead, and callers launch no icon towards a missing target. Only the
 * top layer must exist, or the lookup throws.
 */
using Harborbite.City;
using Harborbite.City.Menu;
using Harborbite.Events;
using Harborbite.Home;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.StatusBar;

namespace Harborbite.UI.Rewards;

/// <summary>Finds the places that rewards fly between. A bar that the scene does not have offers none.</summary>
public static class RewardTargets
{
    /// <summary>The counters of the present scene's status bar.</summary>
    public static IReadOnlyList<Node?> OfScene =>
        Scenes.Active.Name.Contains(Common.YachtSceneName) ? HomeBar?.GetTargetTransform() ?? [] : OfCity;

    public static IReadOnlyList<Node?> OfCity =>
        UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.PlayerInfoPanel)?.GetTargetTransform() ?? [];

    internal static IReadOnlyList<Node?> OfShop =>
        UIManager.GetExistencePanelByName<ShopPanel>(Common.ShopPanel)?.GetTargetTransform() ?? [];

    internal static Node? OfDailyTasks => Opened<DailyTaskDialog>(Common.DailyTaskDialog)?.GetFLyTargetPos();

    internal static Node? OfFestivalTasks => Opened<ChristmasTaskPanel>(Common.ChristmasTaskPanel)?.GetFLyTargetPos();

    /// <summary>The side menu's button behind which the bag lies.</summary>
    internal static Node? MenuButton => Opened<MenuPanel>(Common.MenuPanel)?.FlexibleBtn;

    /// <summary>
    /// Without a main scene manager this is the zero vector, so the icons still burst out, but from
    /// there.
    /// </summary>
    internal static Vector2 SelectedLevelPosition =>
        MainSceneManager.instance?.GetLevelPos(PlayerRuntimeData.PlayerSelectedLevel) ?? Vector2.Zero;

    internal static bool IsEventHome => Scenes.Active.Name.Contains(MultiPanelCtrl.EventHomeName);

    /// <summary>The layer in which icons fly.</summary>
    internal static Node Top =>
        UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top) ?? throw new InvalidOperationException("No interface canvas.");

    private static HomePlayerInfo? HomeBar => UIManager.GetExistencePanelByName<HomePlayerInfo>(Common.HomePlayerInfoPanel);

    /// <summary>
    /// Kinds without a counter of their own here share one point: a Ticket or Prop goes to
    /// AchieveFlyPoint. Without the bar the result is null, and fillItemInfo then destroys its
    /// icon.
    /// </summary>
    internal static Node? InHome(RewardType type) => HomeBar?.Node.Find(type switch
    {
        RewardType.Gold => "BGImg/CityGlodsBGImg/GoldsImg",
        RewardType.Diamond => "BGImg/DiamonsBGImg/DiamonsImg",
        RewardType.YGold => "BGImg/GoldsBGImg/GoldsImg",
        _ => "BGImg/AchieveFlyPoint",
    });

    /// <summary>
    /// A panel can exist while closed; that counts as missing here, unlike in the lists above.
    /// </summary>
    private static T? Opened<T>(string name) where T : WinBase =>
        UIManager.GetExistencePanelByName<T>(name) is { IsOpened: true } panel ? panel : null;
}
