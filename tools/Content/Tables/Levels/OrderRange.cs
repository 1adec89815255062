using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>The values, in hundredths, between which the dynamic difficulty moves one setting of a row's orders.</summary>
internal readonly record struct OrderRange(double Min, double Max)
{
    public static OrderRange Within(OrderBounds bounds, double min, double max) =>
        new(bounds.Clamp(Math.Round(min, 2)), bounds.Clamp(Math.Round(max, 2)));

    /// <param name="leeway">How far the ends lie from the value, as a share of it.</param>
    public static OrderRange Around(double value, OrderBounds bounds, float leeway) =>
        Within(bounds, value * (1 - leeway), value * (1 + leeway));

    /// <summary>
    /// Ends at the most, and has a value at this share of its way. It may begin below what the level engine gives, which then stays at its
    /// least for a while.
    /// </summary>
    public static OrderRange Through(double value, double share, double most) =>
        new(Math.Round(Math.Max(0, (value - most * share) / (1 - share)), 2), Math.Round(most, 2));

    public double At(double share) => double.Lerp(Min, Max, share);

    /// <summary>Brings the ends nearer to the place where the row was tuned.</summary>
    /// <param name="tunedAt">That place, as a share of the way from the least value to the most.</param>
    /// <param name="reach">What is left of the way from there to each end.</param>
    public OrderRange Near(double tunedAt, double reach)
    {
        double tuned = At(tunedAt);
        return new(Math.Round(double.Lerp(tuned, Min, reach), 2), Math.Round(double.Lerp(tuned, Max, reach), 2));
    }
}
