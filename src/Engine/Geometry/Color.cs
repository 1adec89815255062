using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using SkiaSharp;

namespace Harborbite.Engine.Geometry;

/// <summary>Red, green, blue and opacity, each from 0 to 1. Written "#RRGGBB" or "#RRGGBBAA".</summary>
public readonly record struct Color(float R, float G, float B, float A = 1) : IParsable<Color>
{
    public static Color White => new(1, 1, 1);

    public static Color Black => new(0, 0, 0);

    public static Color Clear => new(0, 0, 0, 0);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>The colour of a number such as 0xFF7A59.</summary>
    public static Color Rgb(uint rgb, float alpha = 1) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    public static Color Lerp(Color a, Color b, float t) =>
        new(float.Lerp(a.R, b.R, t), float.Lerp(a.G, b.G, t), float.Lerp(a.B, b.B, t), float.Lerp(a.A, b.A, t));

    public static Color Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out Color color) ? color : throw new FormatException("expected a colour such as #FF7A59 or #FF7A5980");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Color result)
    {
        result = default;
        if (s is not ['#', ..] || s.Length is not (7 or 9))
            return false;
        if (!uint.TryParse(s.AsSpan(1), NumberStyles.AllowHexSpecifier, null, out uint value))
            return false;
        result = s.Length == 7 ? Rgb(value) : Rgb(value >> 8, (value & 255) / 255f);
        return true;
    }

    public SKColor ToSkia(float opacity = 1) => new(ToByte(R), ToByte(G), ToByte(B), ToByte(A * opacity));

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
