using Harborbite.Engine.Inputs;

namespace Harborbite.Core;

/// <summary>A moment in which the player only watches. A click ends it.</summary>
public static class SkippableWait
{
    /// <param name="atLeast">Clicks of the first seconds were still meant for what came before.</param>
    /// <param name="isOver">Ends it as well.</param>
    public static IEnumerator<Wait> For(float seconds, float atLeast = 0, Func<bool>? isOver = null)
    {
        double start = Time.Now;
        bool isSkipped;
        do
        {
            yield return Wait.Frame;
            isSkipped = Input.WentDown && Time.Now >= start + atLeast;
        }
        while (Time.Now < start + seconds && isOver?.Invoke() != true && !isSkipped);
        if (isSkipped && Input.IsLocked)
            PointerDispatcher.DropKeptClick();
    }
}
