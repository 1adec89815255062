/*
 * Joins the yacht to the life of the save and answers lessons about its state. The save hooks pass
 * loading, the new day and saving on to the item and task managers, which hold the state; this
 * class keeps none of its own. The lesson members read progress from the task manager, or turn a
 * scene node into its YachtItem and act on that, doing nothing for a node without one.
 */
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>Keeps the yacht's furniture and tasks in step with the save.</summary>
public sealed class Yacht : Feature<Yacht>, IHomeLessons
{
    public IEnumerable<Node>? OfferedSkins => SkinDialog?.SkinItems.Where(card => card.Require<HomeSkinCard>().IsOwned);

    /// <summary>
    /// Both tests are needed: a task that is paid for but not yet finished does not raise
    /// CompletedCount.
    /// </summary>
    public bool IsUntouched => !HasFurniture && !Tasks.IsPaid;

    public bool HasFurniture => Tasks.CompletedCount > 0;

    private static YachtItemManager Items => YachtItemManager.Instance;

    private static YachtTaskManager Tasks => YachtTaskManager.Instance;

    private static HomeItemSkinDialog? SkinDialog => UIManager.GetExistencePanelByName<HomeItemSkinDialog>(Common.HomeItemSkinDialog);

    public override void SaveLoaded()
    {
        // The items come first, as they initialize the rooms that Tasks.Load then unlocks for
        // completed tasks.
        Items.Load();
        Tasks.Load();
    }

    public override void NewDay() => Items.ResetAllActivedYachtItemUsableCount();

    public override void BeforeSave() => Tasks.Save();

    public bool IsWaitingForFinish(int task)
    {
        // A completed task is logged and gives false; one that is not running has status ETS_None
        // and gives false too.
        if (!Tasks.IsHadCompletedTheTask(task))
            return Tasks.GetTaskStatus(task) == ETaskStatus.ETS_WaitFinish;
        Log.Error($"error: had finished the task {task}");
        return false;
    }

    public void Tapped(Node thing)
    {
        if (thing.Get<YachtItem>() is { } item)
            Items.OnTouchYachtItem(item.ItemID);
    }

    public void ShowHold(bool isHeld)
    {
        if (isHeld)
            HomeTouchAction.OfMainCamera?.ShowPressArrowAnim();
        else
            HomeTouchAction.OfMainCamera?.HidePressArrowAnim();
    }

    public void OpenSkinsOf(Node thing)
    {
        if (thing.Get<YachtItem>() is { } item)
            UIManager.Open(new HomeItemSkinDialog.Args(item.ItemID));
    }
}
