/*
 * Holds no state: CheckActivityTask answers false whatever it is given, Load answers true, and
 * Setup changes nothing.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Events;

/// <summary>The festival's tasks and their progress.</summary>
[NotYet]
public sealed class ActivityTaskManager : Singleton<ActivityTaskManager>
{
    public bool CheckActivityTask(EActivityTaskType type, int addNum) => false;

    public bool Load() => true;

    public void Setup()
    {
    }
}
