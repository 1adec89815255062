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
}
