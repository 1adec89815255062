/*
 * Holds new tweens, which add themselves when built, and moves them on by Time.Delta in the order
 * added. A tween that is done or has been taken over by a chain is passed over and then dropped at
 * the end of Step.
 */
namespace Harborbite.Engine.Tweens;

/// <summary>Steps the tweens that belong to no chain.</summary>
internal sealed class TweenRunner
{
    private readonly List<Tween> tweens = [];

    public void Add(Tween tween) => tweens.Add(tween);

    public List<Tween> Where(Func<Tween, bool> matches) => tweens.FindAll(tween => IsOwn(tween) && matches(tween));

    public bool Any(object targetOrId)
    {
        foreach (Tween tween in tweens)
        {
            if (IsOwn(tween) && tween.Matches(targetOrId))
                return true;
        }
        return false;
    }

    public void Step()
    {
        float seconds = Time.Delta;
        // Tweens added by callbacks during the loop wait for the next step.
        int count = tweens.Count;
        for (int i = 0; i < count; i++)
        {
            Tween tween = tweens[i];
            if (IsOwn(tween) && !tween.IsPaused)
                Advance(tween, seconds);
        }
        tweens.RemoveAll(static tween => !IsOwn(tween));
    }

    private static bool IsOwn(Tween tween) => tween.Owner is null && !tween.IsDone;

    private static void Advance(Tween tween, float seconds)
    {
        try
        {
            tween.Advance(seconds);
        }
        catch (Exception exception)
        {
            // A tween that throws is stopped, so it does not fail again in the next step, and the
            // others go on.
            tween.Stop();
            Log.Error(exception, tween.Target);
        }
    }
}
