namespace Harborbite.Level.DynamicBalancing;

/// <summary>
/// How one setting of a level changes for a player who keeps losing: first as the difficulty falls, then in a much easier try.
/// </summary>
/// <param name="Times">The setting at the lowest difficulty, as a multiple of its usual value.</param>
/// <param name="Then">What a much easier try adds to that, or to the last lost try.</param>
/// <param name="AtLeast">A much easier try brings it no lower.</param>
/// <param name="AtMost">A much easier try brings it no higher.</param>
public sealed record Adjustment(double Times = 1, float Then = 0, float AtLeast = float.MinValue, float AtMost = float.MaxValue)
{
    public static Adjustment None { get; } = new();

    /// <summary>What a much easier try makes of a value. It only ever moves on, whatever the limits say.</summary>
    public float Further(float value, float? lastTry)
    {
        var start = lastTry ?? value;
        if (Then > 0)
            return Math.Max(value, Math.Clamp(Math.Max(value, start) + Then, AtLeast, AtMost));
        if (Then < 0)
            return Math.Min(value, Math.Clamp(Math.Min(value, start) + Then, AtLeast, AtMost));
        return value;
    }
}
