namespace Harborbite.Kitchen;

/// <summary>All that food and devices ask of the running level, and report to it.</summary>
[NotYet]
public static class KitchenState
{
    /// <summary>The level is paused, waits for the player to continue, or is over: no time passes in the kitchen.</summary>
    public static bool IsHeld => false;

    public static bool CooksAtOnce => false;
    public static bool NothingBurns => false;
    public static bool ForbidsBurning => false;

    public static bool TakeTutorialHaste() => false;
    public static void AfterTutorial(Action show) => show();
    public static void ReportTurnDue() { }
    public static void ReportCooked(TmProduct item) { }
    public static void ReportBurnt(Node dish) { }
    public static void ReportThrown(Vector2 from) { }
    public static void ReportHandedTo(Node entry) { }
    public static void ShowArrival(Vector2 at) { }
}
