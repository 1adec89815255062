namespace Harborbite.Home;

/// <summary>The chain of home tasks that unlocks the yacht's rooms.</summary>
[NotYet]
public sealed class YachtTaskManager : Singleton<YachtTaskManager>
{
    public bool Load() => false;

    /// <summary>Runs in every save, to put the running tasks into the record.</summary>
    public bool Save() => false;

    public bool IsHadCompletedTheTask(int taskId) => false;

    public ETaskStatus GetTaskStatus(int taskId) => ETaskStatus.ETS_None;
}

/// <summary>Where a home task stands.</summary>
public enum ETaskStatus
{
    /// <summary>It is not running.</summary>
    ETS_None = 0,

    /// <summary>It is paid for and only waits to be finished.</summary>
    ETS_WaitFinish = 5,
}
