namespace Harborbite.Level.DynamicBalancing;

/// <summary>
/// How one setting of a level changes for a player who keeps losing: first as the difficulty falls, then in a much easier try.
/// </summary>
/// <param name="Times">The setting at the lowest difficulty, as a multiple of its usual value.</param>
/// <param name="Change">What a much easier try adds to that, or to the last lost try.</param>
/// <param name="Min">A much easier try brings it no lower.</param>
/// <param name="Max">A much easier try brings it no higher.</param>
public sealed record Adjustment(double Times = 1, float Change = 0, float Min = float.MinValue, float Max = float.MaxValue)
{
    public static Adjustment None { get; } = new();

    /// <summary>What a much easier try makes of a value. It only ever moves on, whatever the limits say.</summary>
    public float Apply(float value, float? lastTry)
    {
        var start = lastTry ?? value;
        if (Change > 0)
            return Math.Max(value, Math.Clamp(Math.Max(value, start) + Change, Min, Max));
        if (Change < 0)
            return Math.Min(value, Math.Clamp(Math.Min(value, start) + Change, Min, Max));
        return value;
    }
}
