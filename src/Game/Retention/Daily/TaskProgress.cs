using Harborbite.Items;

namespace Harborbite.Retention.Daily;

/// <summary>How far a task or gift of the day has come. The order is that of the panel.</summary>
public enum EDailyTaskStatus { EDTS_WaitReward, EDTS_Running, EDTS_Completed }

/// <summary>A task that counts what the player does, and pays once it has counted enough.</summary>
public abstract class TaskProgress(int id, int target, int progress)
{
    private const int Claimed = -1;

    public int Id => id;

    public int Target => target;

    /// <summary>Below 0 once its reward is collected.</summary>
    public int Progress { get; private set; } = progress;

    public abstract IReadOnlyList<Reward> Rewards { get; }

    public virtual EDailyTaskStatus Status
    {
        get
        {
            if (Progress < 0)
                return EDailyTaskStatus.EDTS_Completed;
            return Progress < Target ? EDailyTaskStatus.EDTS_Running : EDailyTaskStatus.EDTS_WaitReward;
        }
    }

    /// <summary>Answers whether that changes anything. A reached target stays reached.</summary>
    public bool Set(int value)
    {
        if (Status != EDailyTaskStatus.EDTS_Running || value == Progress)
            return false;
        Progress = value;
        return true;
    }

    /// <summary>Counts a deed, and answers whether that changes anything. An amount of 0 starts the task again.</summary>
    public bool Add(int amount) => Set(amount == 0 ? 0 : Math.Max(0, Progress + amount));

    /// <summary>Answers whether its reward may be paid, which it may once.</summary>
    public bool Claim()
    {
        if (Status != EDailyTaskStatus.EDTS_WaitReward)
            return false;
        Progress = Claimed;
        return true;
    }
}
