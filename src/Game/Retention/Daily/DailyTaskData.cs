using Harborbite.ConfigureTable;
using Harborbite.Items;

namespace Harborbite.Retention.Daily;

/// <summary>One task of the day, or one of its gifts, which count the tasks.</summary>
public sealed class DailyTaskData(int id, int progress = 0) : TaskProgress(id, Table.GetCompleteParam(id), progress)
{
    public EDailyTaskType Type { get; } = (EDailyTaskType)Table.GetCompleteType(id);

    public override IReadOnlyList<Reward> Rewards => Reward.Package(Table.GetRewardID(Id));

    private static DailyTaskInfoTable Table => CDManager.Table<DailyTaskInfoTable>();
}
