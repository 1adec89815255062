using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Home;

/// <summary>Where a home task stands.</summary>
public enum ETaskStatus
{
    /// <summary>It is not running.</summary>
    ETS_None = 0,

    /// <summary>It is the next one to pay for.</summary>
    ETS_Usable = 1,

    /// <summary>It is paid for and only waits to be finished.</summary>
    ETS_WaitFinish = 5,
}

/// <summary>The chain of home tasks that unlocks the yacht's rooms and furnishes them.</summary>
public sealed class YachtTaskManager : Singleton<YachtTaskManager>
{
    private readonly OrderedDictionary<int, ETaskStatus> running = [];

    /// <summary>The task that is paid for, or else the next one to pay for; null when all are done.</summary>
    public int? CurrentTask
    {
        get
        {
            if (running.Count == 0)
                return null;
            return running.FirstOrDefault(task => task.Value == ETaskStatus.ETS_WaitFinish, running.GetAt(0)).Key;
        }
    }

    public int CompletedCount => Table.Rows.Count(task => IsHadCompletedTheTask(task.id));

    /// <summary>The current task is paid for and has to be carried out.</summary>
    public bool IsPaid => CurrentTask is { } task && GetTaskStatus(task) == ETaskStatus.ETS_WaitFinish;

    /// <summary>The next task can be paid for at once.</summary>
    public bool CanPay => CurrentTask is { } task && !IsPaid
        && PlayerRuntimeData.PlayerTickets() >= Table.GetTaskAllTargetUsableStar(task);

    private static TaskInfoTable Table => CDManager.Table<TaskInfoTable>();

    private static TmSaveData.TableItem? Record => PlayerRuntimeData.SaveDataRef;

    /// <summary>Takes the running tasks out of the save, and sees to it that the chain goes on. Unknown tasks are passed over.</summary>
    public void Load()
    {
        running.Clear();
        if (Record is not { } record)
            return;
        foreach (TmSaveData.TaskInfoNode node in record.ActivedTask.TaskInfoNodes)
        {
            if (Table.TaskInfos.ContainsKey(node.ID) && !IsHadCompletedTheTask(node.ID))
                running[node.ID] = node.Status == (int)ETaskStatus.ETS_WaitFinish ? ETaskStatus.ETS_WaitFinish : ETaskStatus.ETS_Usable;
        }

        foreach (int task in record.CompletedTaskIDs)
            OpenRoomOf(task);
        ContinueChain();
    }

    /// <summary>Runs in every save, to put the running tasks into the record.</summary>
    public void Save()
    {
        if (Record is not { } record || running.Count == 0)
            return;
        record.ActivedTask.TaskInfoNodes =
        [
            .. running.Select(task => new TmSaveData.TaskInfoNode
            {
                ID = task.Key,
                Status = (int)task.Value,
                TargetProgress = [.. new int[Math.Max(0, Table.GetTaskTargetCount(task.Key))]],
            }),
        ];
    }

    public bool IsHadCompletedTheTask(int taskId) => Record?.CompletedTaskIDs.Contains(taskId) == true;

    public ETaskStatus GetTaskStatus(int taskId) => running.GetValueOrDefault(taskId);

    /// <summary>All heaps of junk have left the room.</summary>
    public bool IsTidy(int room) => !Table.Rows.Exists(task => TaskInfoTable.GetRoomId(task.id) == room
        && Table.WorkOf(task.id).Action == ETaskActionType.TAT_RemoveItem && !IsHadCompletedTheTask(task.id));

    /// <summary>Whether a heap of junk was cleared away.</summary>
    public bool IsRemoved(int item) => Table.Rows.Exists(task =>
        Table.WorkOf(task.id) == (ETaskActionType.TAT_RemoveItem, item) && IsHadCompletedTheTask(task.id));

    /// <summary>Takes the tickets and notes that the task is paid for, in one save. Answers false if the tickets do not suffice.</summary>
    public bool Pay(int task)
    {
        if (GetTaskStatus(task) != ETaskStatus.ETS_Usable || !CanPay)
            return false;
        running[task] = ETaskStatus.ETS_WaitFinish;
        PlayerRuntimeData.PlayerTickets(-Table.GetTaskAllTargetUsableStar(task));
        return true;
    }

    /// <summary>Completes a task, with its room or piece, and goes on to the next ones. All of it enters one save.</summary>
    public void TaskFinalStep(int taskId)
    {
        if (Record is not { } record || !Table.TaskInfos.ContainsKey(taskId))
            return;
        if (IsHadCompletedTheTask(taskId))
        {
            Log.Warning($"The home task {taskId} is already done");
            return;
        }

        record.CompletedTaskIDs.Add(taskId);
        running.Remove(taskId);
        OpenRoomOf(taskId);
        if (Table.WorkOf(taskId) is (ETaskActionType.TAT_ActivateItem, var item))
            YachtItemManager.Instance.ActivateYachtItem(item);
        ContinueChain();
        PlayerRuntimeData.CompleteMainTask(taskId);
        PlayerRuntimeData.Save();
    }

    /// <summary>Pays the gifts that the finished tasks have earned, if any, and notes in the same save that the player has them.</summary>
    public Payment? PayGifts()
    {
        if (Record is not { } record)
            return null;
        int done = CompletedCount;
        List<stageItem> due =
        [
            .. CDManager.Table<YachtRewardsPhaseInfoTable>().Rows.SelectMany(phase => phase.Stage)
                .Where(stage => stage.TasksCount <= done && !record.ReceivedYachtGiftIDs.Contains(stage.stageID)),
        ];
        if (due.Count == 0)
            return null;
        record.ReceivedYachtGiftIDs.AddRange(due.Select(stage => stage.stageID));
        return Wallet.Pay(due.SelectMany(stage => Reward.Package(stage.giftID)), terms: PayTerms.ToHighestCity);
    }

    private static void OpenRoomOf(int task)
    {
        if (Table.WorkOf(task) is (ETaskActionType.TAT_UnlockRoom, var room))
            Record?.YachtInfo?.UnlockRoom(room);
    }

    /// <summary>Lets every task run whose forerunners are done, also one that the tables have gained since.</summary>
    private void ContinueChain()
    {
        foreach (TaskInfo task in Table.Rows)
        {
            bool isNew = !running.ContainsKey(task.id) && !IsHadCompletedTheTask(task.id);
            if (isNew && (task.preTaskIds ?? []).TrueForAll(IsHadCompletedTheTask))
                running[task.id] = ETaskStatus.ETS_Usable;
        }
    }
}
