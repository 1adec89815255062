namespace Harborbite.Tutorial;

// What the kitchen asks of the tutorials.
public static partial class BeginnerGuideManager
{
    private static readonly PerStart<bool> isSpecial = new();

    /// <summary>The next drink that a cup makes by itself is finished at once.</summary>
    public static ref bool IsSpecial => ref isSpecial.Value;

    /// <summary>Calls back when the step on screen has ended.</summary>
    [NotYet]
    public static void AddToTutorialEndCb(Action callback) => callback();
}
