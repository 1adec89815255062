using Harborbite.ConfigureTable;
using Harborbite.Events;
using Harborbite.Retention;

namespace Harborbite.Level;

/// <summary>The one way by which a level tells the daily and the festival tasks what the player has done.</summary>
public static class Deeds
{
    /// <summary>Lets anybody else listen in, with the type of task and the amount.</summary>
    public static Signal<(Enum Task, int Amount)> Reported => Session.Get<Listeners>().Reported;

    /// <summary>An amount of 0 sets the task's progress back.</summary>
    public static void Report(EDailyTaskType task, int amount = 1)
    {
        DailyTaskManager.Instance.CheckDailyTask(task, amount);
        Reported.Raise((task, amount));
    }

    public static void Report(EActivityTaskType task, int amount = 1)
    {
        ActivityTaskManager.Instance.CheckActivityTask(task, amount);
        Reported.Raise((task, amount));
    }

    private sealed class Listeners
    {
        public readonly Signal<(Enum, int)> Reported = new();
    }
}
