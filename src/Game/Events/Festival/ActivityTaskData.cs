using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Retention.Daily;

namespace Harborbite.Events.Festival;

/// <summary>One of the festival's tasks. The one that asks for coming back can be done so many times a day, and goes on the next.</summary>
public sealed class ActivityTaskData(int id, int progress = 0, int doneToday = 0)
    : TaskProgress(id, Table.GetCompleteParam(id), progress)
{
    public EActivityTaskType Type { get; } = (EActivityTaskType)Table.GetCompleteType(id);

    public int DailyCompleteCount { get; private set; } = doneToday;

    public override IReadOnlyList<Reward> Rewards => Reward.Package(Table.GetRewardID(Id));

    public override EDailyTaskStatus Status =>
        base.Status == EDailyTaskStatus.EDTS_Running && Type == EActivityTaskType.SignIn && DailyCompleteCount >= Table.GetUpperLimit(Id)
            ? EDailyTaskStatus.EDTS_Completed
            : base.Status;

    /// <summary>It asks for coming back, and has not been told of today.</summary>
    public bool CanSignIn => Type == EActivityTaskType.SignIn && Status == EDailyTaskStatus.EDTS_Running;

    /// <summary>Whether so many days are enough to sign in as often as it still takes.</summary>
    public bool CanBeDoneIn(int days) => Progress + days * Table.GetUpperLimit(Id) >= Target;

    private static ActivityTaskInfoTable Table => CDManager.Table<ActivityTaskInfoTable>();

    /// <summary>Answers whether the player could still sign in today.</summary>
    public bool SignIn()
    {
        if (!CanSignIn)
            return false;
        Add(1);
        DailyCompleteCount++;
        return true;
    }
}
