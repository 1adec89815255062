namespace Harborbite.ConfigureTable;

/// <summary>The home tasks of the yacht. Steps are numbered from 1.</summary>
public sealed class TaskInfoTable : ConfigTable<TaskInfo>
{
    public const int TaskMainTypeMask = 1000;

    public OrderedDictionary<int, TaskInfo> TaskInfos { get; } = [];

    public static int GetRoomId(int taskId) => taskId / TaskMainTypeMask % 100;

    public override void MakeDirectory() => IndexRows(TaskInfos, row => row.id);

    public int GetAllTaskNumber() => Rows.Count;
    public int GetTaskNameID(int id) => Find(id)?.textId ?? 0;
    public int GetTaskType(int id) => Find(id)?.taskQueue ?? 0;
    public List<int>? GetPreTaskIDs(int id) => Find(id)?.preTaskIds;
    public List<int>? GetNextTaskIDs(int id) => Find(id)?.nextTaskIds;
    public List<int>? GetTalkList(int id) => Find(id)?.conversationContent;
    public List<Target>? GetTaskAllTarget(int id) => Find(id)?.targets;
    public int GetTaskTargetCount(int id) => GetTaskAllTarget(id)?.Count ?? -1;
    public int GetTaskAllTargetUsableStar(int id) => GetTaskAllTarget(id)?.Sum(step => step.stars) ?? -1;
    public int GetTaskTargetUsableStar(int id, int step) => Step(id, step)?.stars ?? -1;
    public int GetTaskRewardDiamons(int id, int step) => Step(id, step)?.rewards ?? -1;
    public int GetTaskActionType(int id, int step) => Step(id, step)?.type ?? -1;
    public int GetTaskParam(int id, int step) => Step(id, step)?.param ?? -1;

    /// <summary>What a task does, and the number of the room or piece to which it does it. Tasks have one step.</summary>
    public (ETaskActionType Action, int Subject) WorkOf(int id) => ((ETaskActionType)GetTaskActionType(id, 1), GetTaskParam(id, 1));

    /// <summary>The mask of a finished task: one bit for each step.</summary>
    public int GetTaskFinishCode(int id) => (1 << (GetTaskAllTarget(id)?.Count ?? 0)) - 1;

    /// <summary>The tasks that wait for no other.</summary>
    public List<TaskInfo> GetFirstTaskInfos() => Rows.FindAll(row => row.preTaskIds is null or []);

    public TaskInfo? GetFirstTaskInfoFaster() => RowAt(1);

    private TaskInfo? Find(int id) => TaskInfos.GetValueOrDefault(id);

    private Target? Step(int id, int step) => GetTaskAllTarget(id)?.ElementAtOrDefault(step - 1);
}
