namespace Harborbite.Core;

/// <summary>The manager that outlives every scene: start-up, scene changes, the clock, and what subsystems leave for each other.</summary>
public sealed partial class Global : Component
{
    private static readonly PerStart<bool> gameInitialized = new();
    private static readonly PerStart<bool> isReplaceDialogOpen = new();

    /// <summary>Start-up has made tables, texts and the save ready. It stays so for the rest of the run.</summary>
    public static ref bool GameInitialized => ref gameInitialized.Value;

    /// <summary>The dialog that compares two saves is open.</summary>
    public static ref bool IsReplaceDialogOpne => ref isReplaceDialogOpen.Value;
}
