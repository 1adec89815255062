using Harborbite.ConfigureTable;

namespace Harborbite.Events;

/// <summary>The small activities of the activity table.</summary>
[NotYet]
public sealed class LocalActivityManager
{
    public bool Load() => false;

    /// <summary>Joins the once-per-second queue.</summary>
    public void Setup()
    {
    }

    public void InitTmpPackage()
    {
    }

    public bool IsUsableActivity(ELocalActType atype) => false;

    public int GetActivityIDFromType(ELocalActType atype) => -1;

    public bool IsFinishedActivity(int id) => false;

    public void UpdateActivityProgress(int id, int value, bool isInc)
    {
    }

    public bool IsHaveItemInLevelTmpPackage(int itemID) => false;

    public bool UseItemAtTmpPackage(int itemID) => false;

    public bool IsHaveItemInTmpPackage(int itemID) => false;
}
