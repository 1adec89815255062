using Harborbite.ConfigureTable;

namespace Harborbite.Events.Festival;

/// <summary>The festival's tasks and their progress.</summary>
[NotYet]
public sealed class ActivityTaskManager : Feature<ActivityTaskManager>
{
    public override void MapEntered(int city)
    {
        Load();
        Setup();
    }

    public override void Deed(Enum task, int amount)
    {
        if (task is EActivityTaskType festive)
            CheckActivityTask(festive, amount);
    }

    public bool CheckActivityTask(EActivityTaskType type, int addNum) => false;

    public bool Load() => true;

    public void Setup()
    {
    }
}
