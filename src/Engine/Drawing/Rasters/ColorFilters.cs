using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>
/// The filters that tint, grey and light pictures. They are kept and come in steps, so that a pulsing colour leaves no garbage.
/// </summary>
internal sealed class ColorFilters : IDisposable
{
    private const int Steps = 63;
    private const int BitsPerValue = 6;
    private const int MaxEntries = 4096;

    /// <summary>How far a full highlight takes every colour towards white.</summary>
    private const float Whitening = 0.6f;

    private static readonly Vector3 luminance = new(0.299f, 0.587f, 0.114f);

    private readonly Dictionary<int, SKColorFilter> filters = [];

    /// <summary>Null for a picture that is shown as it was drawn.</summary>
    public SKColorFilter? For(Color tint, float grey, float highlight)
    {
        if (tint is { R: >= 1, G: >= 1, B: >= 1 } && grey <= 0 && highlight <= 0)
            return null;
        Span<float> values = [tint.R, tint.G, tint.B, grey, highlight];
        int key = 0;
        foreach (ref float value in values)
        {
            int step = (int)(Math.Clamp(value, 0, 1) * Steps + 0.5f);
            key = key << BitsPerValue | step;
            value = (float)step / Steps;
        }

        if (filters.TryGetValue(key, out SKColorFilter? known))
            return known;
        if (filters.Count >= MaxEntries)
            Dispose();
        SKColorFilter made = Make(new Vector3(values), values[3], values[4]);
        filters[key] = made;
        return made;
    }

    public void Dispose()
    {
        foreach (SKColorFilter filter in filters.Values)
            filter.Dispose();
        filters.Clear();
    }

    private static SKColorFilter Make(Vector3 tint, float grey, float highlight)
    {
        float white = highlight * Whitening;
        Vector3 Row(Vector3 channel) => Vector3.Lerp(channel, luminance, grey) * tint * (1 - white);
        Vector3 r = Row(Vector3.UnitX);
        Vector3 g = Row(Vector3.UnitY);
        Vector3 b = Row(Vector3.UnitZ);
        return SKColorFilter.CreateColorMatrix(
        [
            r.X, r.Y, r.Z, 0, white,
            g.X, g.Y, g.Z, 0, white,
            b.X, b.Y, b.Z, 0, white,
            0, 0, 0, 1, 0,
        ]);
    }
}
