using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Items;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Events.Festival;

/// <summary>The festival's tasks: a new list each day, points for all that is done, and a chest for enough of them.</summary>
public sealed class ActivityTaskManager : Feature<ActivityTaskManager>
{
    public const int ActivityTaskCount = 3;

    private const int Points = (int)EProp.EP_PropFestivalTaskScore;
    private const string Festival = FestivalActivityData.ActivityName;

    private readonly TaskDay taskDay = new(
        PlayerRuntimeData.PlayerLastActivityTaskTime, PlayerRuntimeData.PlayerLastActivityTaskTime,
        PlayerRuntimeData.AreActivityTasksAside);

    /// <summary>The day's list.</summary>
    public List<ActivityTaskData> ActivityTaskDatas { get; } = [];

    public int Score => PropManager.GetPropCount(Points);

    /// <summary>The points that open the chest.</summary>
    public int MaxScore => Table.GetFinalRewardNeedScore(FestivalIndex);

    public IReadOnlyList<Reward> FinalReward => Reward.Package(Table.GetFinalRewardsID(FestivalIndex));

    public bool IsFinalRewardReceived => Saved?.finalRewardReceived == true;

    public bool IsFinalRewardDue => Saved is { finalRewardReceived: false } && MaxScore > 0 && Score >= MaxScore;

    /// <summary>Something is earned, and not collected.</summary>
    public bool IsAnyWaiting => IsFinalRewardDue || ActivityTaskDatas.Exists(task => task.Status == EDailyTaskStatus.EDTS_WaitReward);

    /// <summary>Something waits to be collected; the point for coming today counts as well.</summary>
    public bool HasPrize =>
        IsAnyWaiting || (FestivalActivityData.Instance.AreTasksOpen && ActivityTaskDatas.Exists(task => task.CanSignIn));

    private static ActivityTaskInfoTable Table => CDManager.Table<ActivityTaskInfoTable>();

    private static int FestivalIndex => FestivalActivityData.Instance.GetFestivalTaskID() + 1;

    private static TmSaveData.ActivityTaskInfo? Saved => PlayerRuntimeData.GetActivityTaskInfo();

    public override void SaveLoaded() => Load();

    /// <summary>After the festival's end no new day begins, also if a level was left over it.</summary>
    public override void Tick()
    {
        bool isFestivalOn = Saved is not null && FestivalActivityData.Instance.AreTasksOpenAt(Global.GetServerTimeUtc());
        if (!isFestivalOn || UIManager.CheckPanelOpeningByName(Common.ChristmasTaskPanel) || !taskDay.IsOver())
            return;
        if (PlayerRuntimeData.ChangeActivityTaskDay(from: taskDay.Date, to: PlayerDay.Today))
            ResumeDay();
        else
            RefreshActivityTasks();
    }

    public override void TaskProgressed(Enum task, int amount)
    {
        if (task is EActivityTaskType festive)
            CheckActivityTask(festive, amount);
    }

    private void ResumeDay()
    {
        taskDay.BeginToday();
        Load();
        PlayerRuntimeData.Save();
    }

    /// <summary>Takes the list from the save.</summary>
    public void Load()
    {
        ActivityTaskDatas.Clear();
        taskDay.Load();
        if (Saved is not { } saved)
            return;
        foreach ((int index, int id) in saved.ids.Index())
        {
            if (Table.GetCompleteParam(id) > 0)
                ActivityTaskDatas.Add(new(id, saved.prog.ElementAtOrDefault(index), saved.completeCount.ElementAtOrDefault(index)));
        }
    }

    /// <summary>
    /// Counts a deed for the tasks that ask for it, and answers whether there is one. Only a winning streak begins again with a 0: a
    /// level in which a dish was not served takes nothing away.
    /// </summary>
    public bool CheckActivityTask(EActivityTaskType type, int addNum)
    {
        if (!FestivalActivityData.Instance.AreTasksOpen || (addNum <= 0 && type != EActivityTaskType.WinningStreak))
            return false;
        List<ActivityTaskData> asking =
            ActivityTaskDatas.FindAll(task => task.Type == type && task.Status == EDailyTaskStatus.EDTS_Running);
        bool hasChanged = false;
        foreach (ActivityTaskData task in asking)
            hasChanged |= type == EActivityTaskType.WinningStreak ? task.Set(addNum) : task.Add(addNum);
        if (hasChanged)
            Save();
        return asking.Count > 0;
    }

    /// <summary>Notes that the player has come today, which pays a point; null if that is done.</summary>
    public Payment? SignIn(ActivityTaskData task, IRewardShow show)
    {
        if (!task.SignIn())
            return null;
        Save();
        return Wallet.Pay([new Reward(Points, 1)], show);
    }

    /// <summary>Pays a finished task, once; null if there is nothing to pay.</summary>
    public Payment? Claim(ActivityTaskData task, IRewardShow show)
    {
        if (!task.Claim())
            return null;
        Save();
        DataAnalysis.RecordActivityTaskCompleted(Festival, task.Id);
        return Wallet.Pay(task.Rewards, show);
    }

    /// <inheritdoc cref="Claim"/>
    public Payment? ClaimFinalReward(IRewardShow show)
    {
        if (!IsFinalRewardDue)
            return null;
        Saved!.finalRewardReceived = true;
        return Wallet.Pay(FinalReward, show);
    }

    /// <summary>Takes what was earned and not collected when the festival ended. The points only count towards the chest.</summary>
    public List<Reward> TakeAll()
    {
        List<Reward> earned = [];
        foreach (ActivityTaskData task in ActivityTaskDatas)
        {
            if (task.Claim())
                earned.AddRange(task.Rewards);
        }
        PropManager.AddProp(Points, earned.Where(reward => reward.Item == Points).Sum(reward => reward.Count));
        List<Reward> left = earned.FindAll(reward => reward.Item != Points);
        if (IsFinalRewardDue)
        {
            left.AddRange(FinalReward);
            Saved!.finalRewardReceived = true;
        }
        if (earned.Count + left.Count > 0)
            Save();
        return left;
    }

    /// <summary>Begins a new day of the festival. What was not collected is gone.</summary>
    public void RefreshActivityTasks()
    {
        if (SaveDates.Parse(PlayerRuntimeData.PlayerActivityTaskOpenTime()) is not { } opened)
        {
            opened = PlayerDay.Today;
            PlayerRuntimeData.PlayerActivityTaskOpenTime(opened);
        }

        // Where the festival begins and ends within a day, it has one more than the table. That repeats the last.
        int day = Math.Max(1, (PlayerDay.Today - opened.Date).Days + 1);
        int tableDay = Math.Min(day, Table.GetMaxDayByActIdx(FestivalIndex));
        if (tableDay > 0)
        {
            List<ActivityTaskData> drawn = GetNewTasksByDays(tableDay);
            ActivityTaskDatas.Clear();
            ActivityTaskDatas.AddRange(drawn.OrderBy(task => task.Id));
            ActivityTaskDatas.ForEach(task => DataAnalysis.RecordActivityTaskImpression(Festival, task.Id));
        }

        PlayerRuntimeData.SetDailyWinningStreaking(0);
        taskDay.BeginToday();
        Save();
    }

    private List<ActivityTaskData> GetNewTasksByDays(int number)
    {
        List<ActivityTaskData> tasks = [];
        if (FindSignInToContinue() is { } signIn)
            tasks.Add(new ActivityTaskData(signIn.Id, signIn.Progress));

        List<ActivityTaskInfo> rows = Table.GetActvityTasksByDays(number) ?? [];
        List<ActivityTaskInfo> possible =
            rows.FindAll(row => FestivalTaskWays.CanStillBeDone((EActivityTaskType)row.completeType, row.completeParam));
        int count = Math.Min(ActivityTaskCount - tasks.Count, possible.Count);
        foreach (ActivityTaskInfo row in GameUtility.RandomList(count, possible))
            tasks.Add(new ActivityTaskData(row.id));
        return tasks;
    }

    /// <summary>The task of coming back; null if its reward is collected, or if too few days are left for it.</summary>
    private ActivityTaskData? FindSignInToContinue()
    {
        ActivityTaskData? signIn = ActivityTaskDatas.Count == 0
            ? new ActivityTaskData(Table.GetSignInID())
            : ActivityTaskDatas.Find(task => task is { Type: EActivityTaskType.SignIn, Progress: >= 0 });
        return signIn?.CanBeDoneIn(FestivalActivityData.Instance.TaskDaysLeft) == true ? signIn : null;
    }

    private void Save()
    {
        if (Saved is not { } saved)
            return;
        saved.ids = ActivityTaskDatas.ConvertAll(task => task.Id);
        saved.prog = ActivityTaskDatas.ConvertAll(task => task.Progress);
        saved.completeCount = ActivityTaskDatas.ConvertAll(task => task.DailyCompleteCount);
        saved.festivalID = Math.Max(0, FestivalActivityData.Instance.GetFestivalTaskID());
        PlayerRuntimeData.Save();
    }
}
