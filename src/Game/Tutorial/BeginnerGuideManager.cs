using Harborbite.ConfigureTable;

namespace Harborbite.Tutorial;

/// <summary>The tutorial engine, to which every subsystem reports what happens.</summary>
[NotYet]
public static partial class BeginnerGuideManager
{
    /// <summary>A tutorial step is being shown.</summary>
    public static bool IsTutorialOpening => false;

    /// <summary>The pending steps have been read from the table and the save.</summary>
    public static bool Inited => false;

    public static void Init(bool forceInit)
    {
    }

    /// <summary>Reports something that a tutorial step may be waiting for.</summary>
    public static void CheckTutorial(
        TriggerType tType, int? param = null, Node? target = null, Action? optCompletedCb = null, Action? actCompletedCb = null)
    {
    }

    public static void FinshedOptTutorial(int id, bool saveToData = true, bool force = false)
    {
    }
}
