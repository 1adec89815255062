namespace Harborbite.Engine.Tweens;

// Making tweens of any value, and reaching running ones by their target or id.
public abstract partial class Tween
{
    /// <summary>Hands the eased share of the way, from 0 to 1, to <paramref name="apply"/> in every frame.</summary>
    public static Tween Over(object? target, float seconds, Action<float> apply) => new Change(target, seconds, null, apply);

    public static Tween Number(object? target, float from, float to, float seconds, Action<float> set) =>
        Over(target, seconds, share => set(float.Lerp(from, to, share)));

    public static Tween To(object? target, Func<float> get, Action<float> set, float to, float seconds) =>
        To(target, get, set, to, seconds, float.Lerp);

    public static Tween To(object? target, Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds) =>
        To(target, get, set, to, seconds, Vector2.Lerp);

    public static Tween To<T>(object? target, Func<T> get, Action<T> set, T to, float seconds, Func<T, T, float, T> mix) =>
        From(target, get, seconds, (from, share) => set(mix(from, to, share)));

    /// <summary>As <see cref="Over"/>, also handing on a value that is read once, when the tween begins.</summary>
    public static Tween From<T>(object? target, Func<T> get, float seconds, Action<T, float> apply)
    {
        T from = default!;
        return new Change(target, seconds, () => from = get(), share => apply(from, share));
    }

    /// <summary>A delayed call that can be stopped like a tween. With a target it is dropped when that is destroyed.</summary>
    public static Tween After(float seconds, Action call, object? target = null) =>
        new Change(target, seconds, null, null).OnComplete(call);

    public static bool IsRunning(object targetOrId) => Session.Get<TweenRunner>().Any(Subject(targetOrId)!);

    /// <inheritdoc cref="Stop(bool)"/>
    public static void StopAll(object targetOrId, bool complete = false) => Matching(targetOrId).ForEach(tween => tween.Stop(complete));

    /// <summary>Stops, without completing, every tween that matches.</summary>
    public static void StopWhere(Func<Tween, bool> matches) => Session.Get<TweenRunner>().Where(matches).ForEach(tween => tween.Stop());

    public static void PauseWhere(Func<Tween, bool> matches) =>
        Session.Get<TweenRunner>().Where(matches).ForEach(tween => tween.IsPaused = true);

    internal bool Matches(object key) => key.Equals(Target) || key.Equals(Id);

    private static List<Tween> Matching(object targetOrId) =>
        Session.Get<TweenRunner>().Where(tween => tween.Matches(Subject(targetOrId)!));

    private sealed class Change(object? target, float seconds, Action? begin, Action<float>? apply) : Tween(target)
    {
        private protected override double Duration => Math.Max(0, seconds);

        private protected override void Begin() => begin?.Invoke();

        private protected override void Apply(double position) => apply?.Invoke(Curve.At(seconds > 0 ? (float)(position / seconds) : 1));
    }
}
