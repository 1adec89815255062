using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Pause;

/// <summary>The pause screen: go on, leave for the city, or switch on boosters, which are spent once the panel has closed.</summary>
public sealed class PauseBgPanel : StandardDialog
{
    private const float ItemSpacing = 42;
    private const string ItemPath = Template.Folder + "Pause/PauseItemToggle.prefab";

    private readonly List<PausePanelItem> items = [];

    [Child("BG/TitleImg/TitleTxt")] private readonly UIText titleTxt = null!;
    [Child("BG/BoostsScrollView")] private readonly ScrollView boosts = null!;
    [Child("BG/BoostsScrollView/Viewport/Content")] private readonly RowLayout content = null!;
    [Child("BG/BoostsScrollView/Heading")] private readonly Label heading = null!;
    [Child("BG/PauseReturnMainBtn/Text")] private readonly UIText leaveTxt = null!;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    public void FillInfo() => InitLevelItemList();

    public void CloseHint() => Global.CheckLimitItemExist();

    public void OnReturnGameClick()
    {
        if (RunningLevel.IsSingleTouch)
            Close();
    }

    public void OnReturnMainClick()
    {
        if (!RunningLevel.IsSingleTouch)
            return;
        if (EnterReturnMainPanel.IsAnythingLost)
            UIManager.OpenPanel(Common.EnterReturnMainPanel);
        else
            GameLogicManager.Current?.Quit();
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();

        // If the level was paused again while the panel shrank away, the items are those of the new opening.
        if (!IsOpened)
            ClearItems();
    }

    /// <summary>Spends the boosters that were switched on, unless the level is over, and removes all items.</summary>
    public void ClearItems()
    {
        bool isOver = GameInstance.GetGameStatus() == EGameStatus.EGSFinish;
        foreach (PausePanelItem item in items)
        {
            if (item.ReadyToUse() && !isOver)
            {
                bool isUnlimited = PropManager.GetInfinitePropStatus(item.ItemID);
                bool isFree = isUnlimited || Booster.TryUseLent(item.ItemID);
                PropManager.UseProp(item.ItemID, BoostUsedLocation.LEVEL_PAUSE, Force: isFree);
            }
            item.Node.Destroy();
        }
        items.Clear();
    }

    protected override void Fill()
    {
        RunningLevel.SetPaused(this, true);
        RunningLevel.ColourRibbon(mBaseBg!);

        titleTxt.ChangeKey(GameModeBase.IsWonEarly() ? TextIds.GoalReached : TextIds.Paused);
        leaveTxt.ChangeKey(LeaveText());
        InitLevelItemList();
    }

    protected override void Closing()
    {
        CloseHint();
        GameLogicManager.Current?.PausedContinueClick(this);
    }

    private static int LeaveText()
    {
        if (GameModeBase.IsWonEarly())
            return TextIds.FinishLevel;

        // A festival's level leads back to the festival's map.
        return RunningLevel.Type == LevelType.LT_ActivityMap ? TextIds.Leave : TextIds.BackToCity;
    }

    private void InitLevelItemList()
    {
        ClearItems();
        CDManager.Table<BoosterInfoTable>().GetItemFromConfineWithDisplay(
            (int)EItemType.IT_UsableBeforeInGameScene, out List<BoosterInfo> rows);
        foreach (BoosterInfo booster in rows.Where(row => row.minLevel != 0).OrderBy(row => row.minLevel))
            AddItem(booster.id);
        ScrollingRow.Arrange(boosts, content, ItemSpacing);
        ShowHeading(null);
    }

    private void ShowHeading(string? explanation) => heading.Text = explanation ?? LanguageManager.Instance.GetText(HeadingText());

    private int HeadingText()
    {
        if (GameModeBase.IsWonEarly())
            return TextIds.FinishOrPlayOn;
        bool hasBooster = items is [] || items.Exists(item => Booster.IsUnlocked(item.ItemID));
        return hasBooster ? TextIds.BoosterInvitation : TextIds.BoostersToCome;
    }

    private void AddItem(int booster)
    {
        if (!CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(booster, out int storeID, out int count, out int cost, out _)
            || Assets.Load<Template>(ItemPath)?.Instantiate(content.Node).Require<PausePanelItem>() is not { } item)
            return;
        item.Node.Name = $"booster{booster}";
        item.Node.Active = booster != (int)EProp.EP_PropAddMoreTip || GameModeBase.IsTips;
        item.SetupItem(storeID, booster, count, cost);
        item.Switched = ShowHeading;
        items.Add(item);
    }
}
