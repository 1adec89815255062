/*
 * Shows the current yacht task with its price and the progress of its room, and sends a player
 * without enough tickets to the map. Fill takes the task from YachtTaskManager and its texts,
 * picture and cost from the tables, then FillRoom draws the bar and the gifts. Pay takes nothing
 * itself: it hands the task to the floor's HomeTaskFlow, and closes the panel or opens
 * DiannoNotEnoughDialog by the answer.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The next task of the yacht: what it brings, what it costs, and how far its room has come.</summary>
public sealed class TaskDialog : StandardPanel
{
    [Child("BG/TitleImg/TitleTxt")] private readonly UIText roomTxt = null!;
    [Child("BG/Progress")] private readonly ProgressBar progress = null!;
    [Child("BG/Progress/Text")] private readonly Label progressTxt = null!;
    [Child("BG/Progress/Gifts")] private readonly Node gifts = null!;
    [Child("BG/Task")] private readonly Node taskPart = null!;
    [Child("BG/Task/Card/Icon")] private readonly Image icon = null!;
    [Child("BG/Task/NameTxt")] private readonly UIText nameTxt = null!;
    [Child("BG/Task/Bubble/Text")] private readonly UIText lineTxt = null!;
    [Child("BG/Task/PayBtn/Price/Text")] private readonly Label priceTxt = null!;
    [Child("BG/DoneTxt")] private readonly Node doneTxt = null!;

    private static TaskInfoTable Tasks => CDManager.Table<TaskInfoTable>();

    private static YachtRewardsPhaseInfoTable Phases => CDManager.Table<YachtRewardsPhaseInfoTable>();

    public void Pay()
    {
        if (!IsOpened || YachtTaskManager.Instance.CurrentTask is not { } task)
            return;
        // Begin answers true as well for a task that was paid for earlier, and then charges
        // nothing more.
        if (HomeSceneManager.Current?.Flow.Begin(task) == true)
            Close();
        else
            UIManager.OpenPanel(Common.DiannoNotEnoughDialog);
    }

    protected override void Fill()
    {
        int? task = YachtTaskManager.Instance.CurrentTask;
        taskPart.Active = task is not null;
        doneTxt.Active = task is null;
        if (task is not { } id)
        {
            // With every task done, the room of the last phase stays on show, or room 1 if the
            // table has no rows.
            FillRoom(Phases.Rows.LastOrDefault()?.room ?? 1);
            return;
        }
        FillRoom(TaskInfoTable.GetRoomId(id));
        nameTxt.ChangeKey(Tasks.GetTaskNameID(id));
        // Only the first line of the talk is shown; a task without any gets key 0.
        lineTxt.ChangeKey(Tasks.GetTalkList(id)?.FirstOrDefault() ?? 0);
        priceTxt.Text = $"{Tasks.GetTaskAllTargetUsableStar(id)}";
        icon.Sprite = PictureOf(id);
    }

    /// <summary>
    /// A new piece is pictured in skin 1, the lowest that HomeTaskFlow previews, and junk in skin
    /// 0. Any other work, such as opening a room, gets the general yacht picture.
    /// </summary>
    private static Sprite? PictureOf(int task) => Tasks.WorkOf(task) switch
    {
        (ETaskActionType.TAT_ActivateItem, var piece) => YachtItem.PictureOf(piece, 1),
        (ETaskActionType.TAT_RemoveItem, var junk) => YachtItem.PictureOf(junk, 0),
        _ => Assets.Load<Sprite>("ui/menu-home-yacht"),
    };

    /// <summary>Shows the room's tasks as a bar, with its gifts at the tasks that bring them.</summary>
    private void FillRoom(int room)
    {
        roomTxt.ChangeKey(Phases.GetRoomNameIDByRoom(room));
        if (Phases.Rows.Find(phase => phase.room == room) is not { } phase)
            return;
        int tasks = Phases.GetCurrentGroupTaskCount(phase.id);
        // The maximum is taken as the total up to and including this phase. With a maximum of 20
        // and 8 tasks in the phase, 12 come before; 15 completed tasks then give 3/8. The clamp
        // keeps an untouched room at 0 and a finished one at 8.
        int before = Phases.GetMaxTaskCountByGroupID(phase.id) - tasks;
        int done = Math.Clamp(YachtTaskManager.Instance.CompletedCount - before, 0, tasks);
        progress.Value = (float)done / tasks;
        progressTxt.Text = $"{done}/{tasks}";
        // Zip stops at the shorter list, so gift nodes beyond the phase's stages stay as they are.
        // A missing list of received gifts counts as none taken.
        foreach ((Node gift, stageItem stage) in gifts.Children.Zip(phase.Stage))
        {
            bool isTaken = PlayerRuntimeData.GetReceivedYachtGiftIDs()?.Contains(stage.stageID) == true;
            gift.Child("Closed").Active = !isTaken;
            gift.Child("Open").Active = isTaken;
        }
    }
}

/// <summary>Says that star tickets are wanting, and leads to a level that has one.</summary>
public sealed class DiannoNotEnoughDialog : StandardDialog
{
    public void ReturnToCity() => CloseAfter(() =>
    {
        // The errand is left before the jump, so that it is in place when the scene changes.
        new MapErrand(MapGoal.Ticket).LeaveForMap();
        Global.JumpToLastSelectCity(normalMap: true);
    });
}
