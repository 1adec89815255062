using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Animation;

/// <summary>What a track changes. The channels from <see cref="Mirror"/> on jump from key to key.</summary>
public enum Channel
{
    X,
    Y,
    Turn,
    Angle,
    ScaleX,
    ScaleY,
    Alpha,
    Red,
    Green,
    Blue,
    Mirror,
    Shown,
    Picture,
}

/// <summary>A value at a time. It is reached with its ease, or else on a smooth curve that passes it with its slope.</summary>
public readonly record struct Keyframe(float Time, float Value, Ease? Ease = null, float Slope = 0);

/// <summary>The keys of one channel of one target. They repeat every <paramref name="Period"/> seconds unless that is 0.</summary>
public sealed record Track(int Target, Channel Channel, Keyframe[] Keys, float Period = 0, float Lag = 0)
{
    public float ValueAt(float time)
    {
        time -= Lag;
        if (Period > 0 && (time < 0 || time > Period))
            time -= MathF.Floor(time / Period) * Period;

        int next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
            next++;

        if (next == 0 || next == Keys.Length || Channel >= Channel.Mirror)
            return Keys[Math.Max(0, next - 1)].Value;

        return Between(Keys[next - 1], Keys[next], time);
    }

    private static float Between(Keyframe from, Keyframe to, float time)
    {
        float span = to.Time - from.Time;
        float t = (time - from.Time) / span;
        if (to.Ease is { } ease)
            return float.Lerp(from.Value, to.Value, ease.At(t));

        // A cubic Hermite curve.
        float slopes = span * t * (1 - t) * (from.Slope * (1 - t) - to.Slope * t);
        return float.Lerp(from.Value, to.Value, t * t * (3 - 2 * t)) + slopes;
    }
}
