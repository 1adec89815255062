/*
 * Builds tweens that change a property of a node, graphic or image, on top of Tween.To and
 * Tween.From. Building one is enough to start it, as a tween adds itself to the runner. The start
 * value is read once, when the delay is over; after that, values are worked out from it and the
 * eased share. The curve is OutQuad unless Eased changes it; Hop and the shakes set Linear,
 * because they shape their own movement.
 */
using Harborbite.Engine.Drawing;

namespace Harborbite.Engine.Tweens;

/// <summary>The tweens of objects and their pictures.</summary>
public static class NodeTweens
{
    /// <summary>To a place in the world.</summary>
    public static Tween MoveTo(this Node node, Vector2 to, float seconds) =>
        Tween.To(node, () => node.Position, v => node.Position = v, to, seconds);

    public static Tween MoveLocalTo(this Node node, Vector2 to, float seconds) =>
        Tween.To(node, () => node.LocalPosition, v => node.LocalPosition = v, to, seconds);

    public static Tween MoveAnchoredTo(this Node node, Vector2 to, float seconds) =>
        Tween.To(node, () => node.AnchoredPosition, v => node.AnchoredPosition = v, to, seconds);

    /// <summary>
    /// The start is read once for all loops, so a looped tween repeats the same stretch instead of
    /// travelling further. With OutQuad, a move by 100 has done 75 after half the time.
    /// </summary>
    public static Tween MoveBy(this Node node, Vector2 by, float seconds) =>
        Tween.From(node, () => node.LocalPosition, seconds, (from, share) => node.LocalPosition = from + by * share);

    /// <summary>
    /// Reads the current position at each change and replaces only X, so it can run beside a tween
    /// of Y.
    /// </summary>
    public static Tween MoveLocalXTo(this Node node, float to, float seconds) =>
        Tween.To(node, () => node.LocalPosition.X, x => node.LocalPosition = node.LocalPosition with { X = x }, to, seconds);

    public static Tween MoveLocalYTo(this Node node, float to, float seconds) =>
        Tween.To(node, () => node.LocalPosition.Y, y => node.LocalPosition = node.LocalPosition with { Y = y }, to, seconds);

    /// <summary>From where the object is, on a curve through places in the world.</summary>
    public static Tween MoveAlong(this Node node, IReadOnlyList<Vector2> through, float seconds) =>
        Tween.From(node, () => PathFrom(node.Position, through), seconds, (path, share) => node.Position = path.At(share));

    /// <summary>
    /// The path is built when the tween begins, so it sets out from where the node is then. Shares
    /// above 1, as OutBack gives, are held at the end of the path.
    /// </summary>
    public static Tween MoveLocalAlong(this Node node, IReadOnlyList<Vector2> through, float seconds) =>
        Tween.From(node, () => PathFrom(node.LocalPosition, through), seconds, (path, share) => node.LocalPosition = path.At(share));

    /// <summary>Up by <paramref name="height"/> and down again.</summary>
    public static Tween Hop(this Node node, float height, float seconds) =>
        Tween.From(
            node, () => node.LocalPosition, seconds, (from, t) => node.LocalPosition = from + Vector2.UnitY * height * 4 * t * (1 - t))
            .Eased(Ease.Linear);

    public static Tween ScaleTo(this Node node, Vector2 to, float seconds) =>
        Tween.To(node, () => node.Scale, v => node.Scale = v, to, seconds);

    public static Tween ScaleTo(this Node node, float to, float seconds) => node.ScaleTo(new Vector2(to), seconds);

    /// <summary>To one scale after another, as in a bounce.</summary>
    public static Tween ScaleThrough(this Node node, ReadOnlySpan<(float Scale, float Seconds)> steps, Ease ease = Ease.OutQuad)
    {
        // The chain owns the steps, so stopping by node finds the chain and ends them with it.
        // Each step reads its start when its turn comes, which is the scale the step before left.
        var chain = new Chain(node);
        foreach ((float scale, float seconds) in steps)
            chain.Then(node.ScaleTo(scale, seconds).Eased(ease));
        return chain;
    }

    public static Tween SizeTo(this Node node, Vector2 to, float seconds) =>
        Tween.To(node, () => node.Size, v => node.Size = v, to, seconds);

    /// <summary>To an angle as it is given, so 720 is two whole turns.</summary>
    public static Tween TurnTo(this Node node, float degrees, float seconds) =>
        Tween.To(node, () => node.Rotation, v => node.Rotation = v, degrees, seconds);

    /// <summary>Fades the object with all below it.</summary>
    public static Tween FadeTo(this Node node, float opacity, float seconds) =>
        Tween.To(node, () => node.Opacity, v => node.Opacity = v, opacity, seconds);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.To(graphic, () => graphic.Alpha, v => graphic.Alpha = v, alpha, seconds);

    /// <summary>
    /// The ready overloads of To mix only numbers and vectors, so the mixing function is passed in
    /// here.
    /// </summary>
    public static Tween ColorTo(this Graphic graphic, Color to, float seconds) =>
        Tween.To(graphic, () => graphic.Color, v => graphic.Color = v, to, seconds, Color.Lerp);

    public static Tween FillTo(this Image image, float fill, float seconds) =>
        Tween.To(image, () => image.Fill, v => image.Fill = v, fill, seconds);

    /// <param name="rate">Swings from one side to the other in a second.</param>
    /// <param name="fadeOut">Whether the swings grow smaller.</param>
    public static Tween ShakeTurn(this Node node, float degrees, float seconds, float rate = 10, bool fadeOut = true) =>
        Shake(node, () => node.Rotation, seconds, rate, fadeOut, (from, swing) => node.Rotation = from + degrees * swing);

    /// <inheritdoc cref="ShakeTurn"/>
    public static Tween ShakeScale(this Node node, Vector2 strength, float seconds, float rate = 10, bool fadeOut = true) =>
        Shake(node, () => node.Scale, seconds, rate, fadeOut, (from, swing) => node.Scale = from + strength * swing);

    private static Tween Shake<T>(Node node, Func<T> get, float seconds, float rate, bool fadeOut, Action<T, float> apply)
    {
        // A whole number of half waves brings the sine back to 0 at the end, so the value returns
        // to its start even without fading. At rate 10, 0.5 seconds give 5 swings; 0.1 seconds
        // would give 1, which is raised to 2.
        float swings = MathF.Max(2, MathF.Round(rate * seconds));
        return Tween.From(node, get, seconds, (from, t) => apply(from, float.SinPi(t * swings) * (fadeOut ? 1 - t : 1))).Eased(Ease.Linear);
    }

    /// <summary>
    /// Needs at least one place. A start equal to the first place is not added again, as that would
    /// make a leg of no length.
    /// </summary>
    private static Spline PathFrom(Vector2 start, IReadOnlyList<Vector2> through) =>
        new(through[0] == start ? through : through.Prepend(start));
}
