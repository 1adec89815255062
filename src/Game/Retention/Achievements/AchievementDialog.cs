/*
 * Builds the list of achievements anew from the save and the achievement table each time a tab is
 * shown, with one AchievementItem for each group. Fill picks the opening tab; ShowTab then takes
 * the groups of that tab from StagesOf, which asks StageToShow for the stage of each. StatusOf
 * reads the save afresh, for the rows as well, so no status is kept here. A row reports a
 * collected stage through AchievementCompleted, which renews the count and the other rows.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Retention.Achievements;

/// <summary>Lists the achievements on two tabs, with one row for each group: the stage that is next to be collected.</summary>
public sealed class AchievementDialog : StandardPanel
{
    private const string RowTemplate = Template.Folder + "Retention/AchievementItem";
    private const int KitchenTab = 1;
    private const int TutorialParameter = 3;

    [Child("BG/KitchenToggle")] private readonly Toggle kitchenToggle = null!;
    [Child("BG/ActivityToggle")] private readonly Toggle activityToggle = null!;
    [Child("BG/List/Viewport/Content")] private readonly Node rows = null!;
    [Child("BG/List")] private readonly ScrollView list = null!;
    [Child("BG/Count")] private readonly Label mCount = null!;

    private static AchievementInfoTable Table => CDManager.Table<AchievementInfoTable>();

    /// <summary>Those that the player can win. What is newer than the save has never begun in it, and would only promise a prize.</summary>
    private static IEnumerable<AchievementInfo> Begun => Table.AchievementInfos.Values.Where(row =>
        PlayerRuntimeData.Runnings.ContainsKey(row.id) || StatusOf(row.id) != EAchievementRuntimeStatus.EARS_Running);

    /// <summary>The stage that a group shows: the lowest that is not collected, or its last.</summary>
    public static AchievementInfo StageToShow(int group)
    {
        // With levels 1, 2 and 3 begun and 1 collected, level 2 is shown; with all collected,
        // level 3. The group needs at least one begun stage, as the last element of an empty list
        // throws.
        var stages = Begun.Where(row => row.groupNumber == group).OrderBy(row => row.lvl).ToList();
        return stages.Find(stage => !PlayerRuntimeData.Completeds.Contains(stage.id)) ?? stages[^1];
    }

    public static EAchievementRuntimeStatus StatusOf(int achievement)
    {
        // Any entry here counts as waiting, whether its banner has been shown or not. An id found
        // in neither collection comes out as running, which is why Begun also looks into Runnings.
        if (PlayerRuntimeData.WaitNotifications.ContainsKey(achievement))
            return EAchievementRuntimeStatus.EARS_WaitNotification;
        return PlayerRuntimeData.Completeds.Contains(achievement)
            ? EAchievementRuntimeStatus.EARS_Completed
            : EAchievementRuntimeStatus.EARS_Running;
    }

    protected override void Init()
    {
        base.Init();
        kitchenToggle.Changed.Add(_ => ShowTab());
    }

    protected override void Fill()
    {
        VoiceManager.PlayOpenDialogSpecial();
        // The activity tab opens first only if it alone has a prize; with prizes on both tabs or
        // on neither, it is the kitchen tab.
        bool isPrizeElsewhere = !HasPrize(isKitchen: true) && HasPrize(isKitchen: false);
        Toggle firstTab = isPrizeElsewhere ? activityToggle : kitchenToggle;
        firstTab.IsOn = true;
        ShowTab();
        ShowCount();
        BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, TutorialParameter);
    }

    /// <summary>The reward itself may have completed others.</summary>
    private void AchievementCompleted(AchievementItem collected)
    {
        ShowCount();
        // The collected row is left out because it still has to slide away; it refreshes itself
        // after the reward panel closes.
        foreach (AchievementItem other in rows.AllBelow<AchievementItem>().Where(row => row != collected))
            other.Refresh();
    }

    private void ShowCount() => mCount.Text = $"{PlayerRuntimeData.Completeds.Count}/{Table.GetAllAchievementCount()}";

    private static IEnumerable<AchievementInfo> StagesOf(bool isKitchen)
    {
        IEnumerable<AchievementInfo> onTab =
            Begun.Where(row => row.completeCondition.Count > 0 && (row.tabGroup == KitchenTab) == isKitchen);
        return onTab.Select(row => row.groupNumber).Distinct().Select(StageToShow);
    }

    private static bool HasPrize(bool isKitchen) =>
        StagesOf(isKitchen).Any(stage => StatusOf(stage.id) == EAchievementRuntimeStatus.EARS_WaitNotification);

    /// <summary>What can be collected comes first, and what is done last.</summary>
    private static int SortKeyOf(EAchievementRuntimeStatus status) => status switch
    {
        EAchievementRuntimeStatus.EARS_WaitNotification => 0,
        EAchievementRuntimeStatus.EARS_Running => 1,
        _ => 2,
    };

    private void ShowTab()
    {
        rows.DestroyChildren();
        Template row = Assets.Load<Template>(RowTemplate)!;
        // The sort is stable, so rows of equal status keep the order in which StagesOf gave their
        // groups.
        foreach (AchievementInfo stage in StagesOf(kitchenToggle.IsOn).OrderBy(stage => SortKeyOf(StatusOf(stage.id))))
            row.Instantiate(rows).Require<AchievementItem>().Setup(stage.id, AchievementCompleted);
        list.Progress = Vector2.Zero;
    }
}
