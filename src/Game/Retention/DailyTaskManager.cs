using Harborbite.ConfigureTable;

namespace Harborbite.Retention;

/// <summary>Today's tasks and their progress.</summary>
[NotYet]
public sealed class DailyTaskManager : Singleton<DailyTaskManager>
{
    public bool Load() => true;

    /// <summary>Joins the once-per-second queue.</summary>
    public void Setup()
    {
    }

    public bool CheckDailyTask(EDailyTaskType type, int amount) => false;

    /// <summary>Completes a task's shortcut that has led to this city.</summary>
    public void CheckDailyTaskGoToInCity()
    {
    }

    public bool IsDailyTaskWaitReward() => false;
}
