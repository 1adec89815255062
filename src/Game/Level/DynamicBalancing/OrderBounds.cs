namespace Harborbite.Level.DynamicBalancing;

/// <summary>The range within which the level engine holds a setting; a row that asks for more does not get it.</summary>
public readonly record struct OrderBounds(double Min, double Max)
{
    public static OrderBounds Patience => new(8, 30);

    /// <summary>
    /// Where a row's range of patience may end, so that it goes through the engine's range faster. An early row is never played near its
    /// hardest end, which may therefore lie below 0.
    /// </summary>
    public static OrderBounds PatienceEnds => new(-120, 120);

    public static OrderBounds Spawn => new(1.5, 6);
    public static OrderBounds Density => new(1, 3);
    public static OrderBounds Complexity => new(0, 20);
    public static OrderBounds Tips => new(0, 0.3);
    public static OrderBounds ComboPerDish => new(2.5, 20);

    public double Clamp(double value) => Math.Clamp(value, Min, Max);

    /// <summary>Unlike <see cref="Math.Clamp(float, float, float)"/>, it bears ends that have crossed.</summary>
    public float Hold(float value) => value < (float)Min ? (float)Min : Math.Min(value, (float)Max);
}
