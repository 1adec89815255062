using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Drawing.Effects;

/// <summary>A range from which each particle draws its own value. Written "least most", or as one number.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static Spread Parse(string text, IFormatProvider? provider) => Values.Numbers(text) switch
    {
        [var only] => only,
        [var min, var max] => new Spread(min, max),
        _ => throw new FormatException("expected a number, or the least and the most"),
    };

    public float Pick(Random source) => source.Between(Min, Max);
}

/// <summary>A number of particles sent out at once. Written "count", or "count seconds" for one that comes later in the round.</summary>
public readonly record struct Burst(int Count, float At = 0)
{
    public static Burst Parse(string text, IFormatProvider? provider) => Values.Numbers(text) switch
    {
        [var count] => new Burst((int)count),
        [var count, var at] => new Burst((int)count, at),
        _ => throw new FormatException("expected a count, and perhaps the seconds after which it comes"),
    };
}
