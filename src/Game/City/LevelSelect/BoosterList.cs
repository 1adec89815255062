/*
 * Builds the row of booster slots for a level, marks the recommended one and, when the level
 * starts, uses the chosen ones. InitLevelItemList empties and refills the row, then leaves it
 * locked against dragging until a caller unlocks it through AllowScrolling. The slots are listed
 * in the order of the row, so a place found by SlotOf can be passed straight to ScrollTo.
 * UseChosen works on the slots in the list, so it has to run before Clear.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Level;
using Harborbite.UI.Widgets;

namespace Harborbite.City.LevelSelect;

/// <summary>The row of boosters that can be taken into a level.</summary>
public sealed class BoosterList : Component
{
    private const string SlotTemplate = Template.Folder + "LevelSelect/SelectItemToggle";
    private const double ShortPatience = 20;

    [Child] private readonly ScrollView levelItemSelectScroll = null!;
    [Child("Viewport/Content")] private readonly RowLayout Content = null!;
    private readonly List<SelectPanelItem> selectPanelItems = [];

    /// <summary>The booster that helps most in a level; null where none does.</summary>
    public static EProp? RecommendedFor(LevelInfo level) => level.Goal switch
    {
        GoalType.ForGolds => EProp.EP_PropGreenFood,
        GoalType.ForLikes when level.orders.maxWait < ShortPatience
            && level.id >= CDManager.Table<BoosterInfoTable>().GetUsableMinLevel((int)EProp.EP_PropMusicPlayer) => EProp.EP_PropMusicPlayer,
        GoalType.ForDishes when level.limits is { timer: <= 0, noAwayVistors: false } => EProp.EP_PropNoBurn,
        GoalType.ForComboGolds => EProp.EP_PropFreezeCombo,
        GoalType.Undefined => null,
        _ => EProp.EP_PropSpeed,
    };

    public void InitLevelItemList(LevelInfo level)
    {
        Clear();
        DataAnalysis.SetShopEnterSource(EShopEnterSource.LEVEL_START_MENU_BOOST);
        CDManager.Table<BoosterInfoTable>().GetItemFromConfineWithType(
            (int)EItemType.IT_UsableBeforeInGameScene, out List<BoosterInfo> rows);
        // Rows with a DisplayType of 0 get no slot. Sorting by minLevel fixes the order of the row
        // and so the indices that SlotOf returns.
        foreach (BoosterInfo booster in rows.Where(row => row.DisplayType != 0).OrderBy(row => row.minLevel))
            AddSlot(booster.id);
        ScrollingRow.Arrange(levelItemSelectScroll, Content, spacing: 0);

        // Without a recommendation, or with a booster that has no slot, this is -1: no slot gets
        // the tip and the row goes to its start.
        int recommended = SlotOf((int?)RecommendedFor(level));
        selectPanelItems.ElementAtOrDefault(recommended)?.SetShowRecommendTip();
        ScrollTo(recommended);
    }

    public void Clear()
    {
        selectPanelItems.Clear();
        Content.Node.DestroyChildren();
    }

    /// <summary>Moves the row just so far that this slot is seen, and holds it there.</summary>
    public void ScrollTo(int index)
    {
        AllowScrolling(false);
        // The right edge of the slot, without the gap after it. With slots 200 wide, no spacing
        // and a viewport of 500, index 3 ends at 800 and moves the row to -300, while index 1 ends
        // at 400 and leaves it at 0.
        float end = selectPanelItems.Take(index + 1).Sum(slot => slot.Node.Size.X + Content.Spacing) - Content.Spacing;
        Content.Node.AnchoredPosition = Vector2.UnitX * Math.Min(0, levelItemSelectScroll.Viewport.Size.X - end);
    }

    /// <summary>The place of a booster in the row; -1 if it is not there.</summary>
    public int SlotOf(int? booster) => selectPanelItems.FindIndex(slot => slot.itemID == booster);

    public void AllowScrolling(bool allowed)
    {
        levelItemSelectScroll.Horizontal = allowed;
        levelItemSelectScroll.HasInertia = allowed;
    }

    public void UseChosen()
    {
        DataAnalysis.SetUsePropsBeforGame([.. selectPanelItems.Where(slot => slot.IsUsed).Select(slot => slot.itemID)]);
        selectPanelItems.ForEach(slot => slot.UseProp());
    }

    private void AddSlot(int propID)
    {
        // A booster that the store does not list has no pack or price to show, so it is left out
        // of the row.
        if (!CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(propID, out int storeID, out int count, out int cost, out _))
            return;
        if (Assets.Load<Template>(SlotTemplate)?.Instantiate(Content.Node).Require<SelectPanelItem>() is not { } slot)
            return;
        slot.Node.Name = $"booster{propID}";
        slot.SetupItem(storeID, propID, count, cost);
        selectPanelItems.Add(slot);
    }
}
