using Harborbite.City.Menu;
using Harborbite.ConfigureTable;

namespace Harborbite.Retention;

/// <summary>Today's tasks and their progress.</summary>
[NotYet]
public sealed class DailyTaskManager : Feature<DailyTaskManager>, IMenuNews
{
    public override void SaveLoaded()
    {
        Load();
        Setup();
    }

    public override void MapAtRest() => CheckDailyTaskGoToInCity();

    public override void Deed(Enum task, int amount)
    {
        if (task is EDailyTaskType daily)
            CheckDailyTask(daily, amount);
    }

    public bool HasNewsIn(string panel) => panel == Common.DailyTaskDialog && IsDailyTaskWaitReward();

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
