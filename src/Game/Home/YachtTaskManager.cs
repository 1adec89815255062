namespace Harborbite.Home;

/// <summary>The chain of home tasks that unlocks the yacht's rooms.</summary>
[NotYet]
public sealed class YachtTaskManager : Singleton<YachtTaskManager>
{
    public bool Load() => false;

    /// <summary>Runs in every save, to put the running tasks into the record.</summary>
    public bool Save() => false;

    /// <summary>Whether the task is paid for and only waits to be finished.</summary>
    public bool IsWaitingForFinish(int taskId) => false;
}
