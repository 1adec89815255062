namespace Harborbite.UI.Figures;

/// <summary>The timed callbacks of the armature players.</summary>
internal static class FigureCalls
{
    /// <summary>Calls after a wait, in the next frame at the earliest, unless the player's object is hidden before.</summary>
    public static void CallWhileShown(this Component player, float seconds, Action call)
    {
        if (player.Node.IsActiveInTree)
            player.Run(Steps(seconds, call));
    }

    private static IEnumerator<Wait> Steps(float seconds, Action call)
    {
        yield return Wait.Seconds(seconds);
        call();
    }
}
