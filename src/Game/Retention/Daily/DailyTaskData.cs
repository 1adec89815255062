using Harborbite.ConfigureTable;
using Harborbite.Items;

namespace Harborbite.Retention.Daily;

/// <summary>How far a task or gift of the day has come. The order is that of the panel.</summary>
public enum EDailyTaskStatus { EDTS_WaitReward, EDTS_Running, EDTS_Completed }

/// <summary>One task of the day, or one of its gifts, which count the tasks.</summary>
public sealed class DailyTaskData(int id, int progress = 0)
{
    private const int Claimed = -1;

    public int Id => id;

    /// <summary>Below 0 once its reward is collected.</summary>
    public int Progress { get; private set; } = progress;

    public int Target { get; } = Table.GetCompleteParam(id);

    public EDailyTaskType Type { get; } = (EDailyTaskType)Table.GetCompleteType(id);

    public IReadOnlyList<Reward> Rewards => Reward.Package(Table.GetRewardID(id));

    public EDailyTaskStatus Status => Progress < 0 ? EDailyTaskStatus.EDTS_Completed
        : Progress < Target ? EDailyTaskStatus.EDTS_Running
        : EDailyTaskStatus.EDTS_WaitReward;

    private static DailyTaskInfoTable Table => CDManager.Table<DailyTaskInfoTable>();

    /// <summary>Answers whether that changes anything. A reached target stays reached.</summary>
    public bool Set(int value)
    {
        if (Status != EDailyTaskStatus.EDTS_Running || value == Progress)
            return false;
        Progress = value;
        return true;
    }

    /// <summary>Answers whether its reward may be paid, which it may once.</summary>
    public bool Claim()
    {
        if (Status != EDailyTaskStatus.EDTS_WaitReward)
            return false;
        Progress = Claimed;
        return true;
    }
}
