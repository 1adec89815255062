using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>The values, in hundredths, between which the dynamic difficulty moves one setting of a row's orders.</summary>
internal readonly record struct OrderRange(double Min, double Max)
{
    public static OrderRange Within(OrderBounds bounds, double min, double max) =>
        new(bounds.Clamp(Math.Round(min, 2)), bounds.Clamp(Math.Round(max, 2)));

    /// <param name="leeway">How far the ends lie from the value, as a share of it.</param>
    /// <param name="adjustment">How much further the lowest difficulty goes.</param>
    public static OrderRange Around(double value, OrderBounds bounds, float leeway, Adjustment adjustment)
    {
        var (min, max) = Within(bounds, value * (1 - leeway), value * (1 + leeway));
        return Within(bounds, min * Math.Min(1, adjustment.Times), max * Math.Max(1, adjustment.Times));
    }
}
