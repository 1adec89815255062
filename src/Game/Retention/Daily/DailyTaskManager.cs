/*
 * Holds the day's tasks and gifts in two lists and mirrors them in the save. SaveLoaded fills the
 * lists, Tick moves on to another day, TaskProgressed counts deeds, and Claim pays and updates the
 * gifts. A gift's progress is the number of collected tasks, so the task list has to be right
 * before the gifts are set.
 */
using Harborbite.City.Menu;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Retention.Daily;

/// <summary>Today's tasks and the gifts for finishing them.</summary>
public sealed class DailyTaskManager : Feature<DailyTaskManager>, IMenuNews
{
    private readonly TaskDay day = new(
        PlayerRuntimeData.PlayerLastDailyTaskTime, PlayerRuntimeData.PlayerLastDailyTaskTime, PlayerRuntimeData.AreDailyTasksAside);

    /// <summary>The day's gifts, which count the tasks whose reward is collected.</summary>
    public List<DailyTaskData> TargetDatas { get; } = [];

    public List<DailyTaskData> DailyTaskDatas { get; } = [];

    public int CompletedNum => DailyTaskDatas.Count(task => task.Status == EDailyTaskStatus.EDTS_Completed);

    public DailyTaskShortcut Shortcut { get; } = new();

    public TimeSpan LeftTime => PlayerDay.TimeLeft;

    private static TmSaveData.DailyTaskInfo? Saved => PlayerRuntimeData.GetDailyTasks();

    public override void SaveLoaded()
    {
        day.Load();
        LoadFromSave();
        // A save without tasks gets a fresh draw at once instead of waiting for the day to end.
        if (Saved is not null && DailyTaskDatas.Count == 0)
            RefreshDailyTasks();
    }

    public override void Tick()
    {
        if (Saved is null || !day.IsOver())
            return;
        // If the save can change the tasks from the old date to today, they are loaded from there;
        // otherwise new ones are drawn.
        if (PlayerRuntimeData.ChangeDailyTasks(from: day.Date, to: PlayerDay.Today))
            ResumeDay();
        else
            RefreshDailyTasks();
    }

    public override void TaskProgressed(Enum task, int amount)
    {
        if (task is EDailyTaskType daily)
            CheckDailyTask(daily, amount);
    }

    public bool HasNewsIn(string panel) => panel == Common.DailyTaskDialog && IsDailyTaskWaitReward();

    public bool IsDailyTaskWaitReward() => TargetDatas.Concat(DailyTaskDatas).Any(task => task.Status == EDailyTaskStatus.EDTS_WaitReward);

    /// <summary>Counts a deed for the tasks that ask for it, and answers whether there is one. An amount of 0 starts them again.</summary>
    public bool CheckDailyTask(EDailyTaskType type, int amount)
    {
        // Tasks that wait for their reward or are collected no longer count.
        List<DailyTaskData> asking =
            DailyTaskDatas.FindAll(task => task.Type == type && task.Status == EDailyTaskStatus.EDTS_Running);
        bool hasChanged = false;
        // The |= calls Add on each task, even after one has changed; a short-circuiting || would
        // skip the rest.
        foreach (DailyTaskData task in asking)
            hasChanged |= task.Add(amount);
        if (hasChanged)
            Save();
        return asking.Count > 0;
    }

    /// <summary>Pays a finished task or a reached gift, once; null if there is nothing to pay.</summary>
    public Payment? Claim(DailyTaskData claimed, IRewardShow show)
    {
        // The task itself refuses a second claim, which is what keeps a reward from being paid
        // twice.
        if (!claimed.Claim())
            return null;
        if (DailyTaskDatas.Contains(claimed))
            TaskEvents.Report(EActivityTaskType.DailyTaskCompleteNum);
        // Comes after the claim, which raises CompletedNum: collecting the third task sets the
        // gifts to 3. All this is saved before the payment.
        TargetDatas.ForEach(gift => gift.Set(CompletedNum));
        Save();
        return Wallet.Pay(claimed.Rewards, show);
    }

    private void ResumeDay()
    {
        // Comes before loading, since LoadFromSave picks the gifts by day.Date.
        day.BeginToday();
        LoadFromSave();
        PlayerRuntimeData.Save();
    }

    private void LoadFromSave()
    {
        DailyTaskDatas.Clear();
        TargetDatas.Clear();
        if (Saved is not { } saved)
            return;
        // Progress is paired by position before repeated ids are dropped: ids 4, 4, 7 with
        // progress 1, 2, 5 give task 4 with 1 and task 7 with 5. A missing progress counts as 0.
        DailyTaskDatas.AddRange(
            saved.Ids.Select((id, index) => new DailyTaskData(id, saved.Prog.ElementAtOrDefault(index))).DistinctBy(task => task.Id));
        SetGifts(day.Date, saved.targetProg);
    }

    /// <summary>Begins a new day. What was not collected is gone.</summary>
    public void RefreshDailyTasks()
    {
        // Emptied before the gifts are set, so that CompletedNum is 0 and they start from nothing.
        DailyTaskDatas.Clear();
        SetGifts(PlayerDay.Today, saved: []);
        // The target of the last gift decides how many tasks to draw; a day without gifts has no
        // tasks.
        if (TargetDatas is [.., var last])
            DailyTaskDatas.AddRange(DailyTaskDraw.Draw(last.Target).Select(id => new DailyTaskData(id)));
        // Takes away all the task points left from the day before.
        PropManager.AddProp(EProp.EP_PropDailyTask, -PropManager.GetPropCount((int)EProp.EP_PropDailyTask));
        day.BeginToday();
        Save();
        UIManager.UpdateOpendWindowInfo<DailyTaskDialog>(Common.DailyTaskDialog, dialog => dialog.RefreshPanle());
        UIManager.UpdateOpendWindowInfo<WinBase>(Common.MenuPanel, menu => menu.CatchUp());
    }

    private void SetGifts(DateTime date, List<int> saved)
    {
        List<int> gifts = CDManager.Table<DailyTaskInfoTable>().GetGiftRewardIDByDay(date.Day);
        TargetDatas.Clear();
        foreach ((int index, int id) in gifts.Index())
        {
            // A negative number marks a collected gift and is kept; other gifts take the current
            // count. With -1 and 2 saved and four tasks collected, the first stays at -1 and the
            // second gets 4.
            int savedProgress = saved.ElementAtOrDefault(index);
            bool isCollected = savedProgress < 0;
            TargetDatas.Add(new DailyTaskData(id, isCollected ? savedProgress : CompletedNum));
        }
    }

    private void Save()
    {
        if (Saved is not { } saved)
            return;
        // Ids and Prog must keep the same order, as LoadFromSave matches them by position.
        saved.Ids = DailyTaskDatas.ConvertAll(task => task.Id);
        saved.Prog = DailyTaskDatas.ConvertAll(task => task.Progress);
        saved.targetProg = TargetDatas.ConvertAll(gift => gift.Progress);
        PlayerRuntimeData.Save();
    }
}
