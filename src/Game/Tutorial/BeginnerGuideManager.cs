using Harborbite.ConfigureTable;
using Harborbite.Kitchen.TmTouch;

namespace Harborbite.Tutorial;

/// <summary>The tutorial engine, to which every subsystem reports what happens.</summary>
[NotYet]
public static partial class BeginnerGuideManager
{
    private static readonly PerStart<bool> isClickTrue = new();
    private static readonly PerStart<TmTouchData?> touchData = new();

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

    /// <summary>A forced step keeps taps from the kitchen.</summary>
    public static bool IsForceLock => false;

    public static int CurrentID => 0;

    /// <summary>The object at which the open step points.</summary>
    public static Node? CurHighLightGo => null;

    /// <summary>The tap that ended a step is to reach its target too.</summary>
    public static ref bool IsClickTrue => ref isClickTrue.Value;

    /// <summary>That tap.</summary>
    public static ref TmTouchData? TouchData => ref touchData.Value;

    public static bool IsOptTutorialOpen(TriggerType trigger) => false;

    /// <summary>Prepares the pending forced step.</summary>
    public static void CheckForceBind()
    {
    }

    public static void CheckBeginYachtTutorial()
    {
    }

    /// <summary>The pending step of the first voyage, or -1.</summary>
    public static int GetBeginYachtTutorial() => -1;

    public static void GetDDNAYachtTutorialInfo(int triggerParameter)
    {
    }
}
