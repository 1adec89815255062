namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A value that moves through evenly spaced points while a layer sounds.</summary>
internal sealed class Curve(params double[] points)
{
    public bool IsSteady => Array.TrueForAll(points, point => point == points[0]);

    /// <summary>The value at a progress from 0 to 1.</summary>
    public double At(double progress)
    {
        var position = Math.Min(progress, 1) * (points.Length - 1);
        var index = (int)position;
        return index >= points.Length - 1 ? points[^1] : double.Lerp(points[index], points[index + 1], position - index);
    }
}
