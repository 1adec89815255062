/*
 * Turns a share of the way into a point. The constructor samples the curve and adds up the
 * distance to each sample; At looks a distance up in that table and works back to a sample number,
 * so equal shares cover nearly equal lengths. At least one point is needed.
 */
namespace Harborbite.Engine.Tweens;

/// <summary>A Catmull-Rom curve through points, to be travelled at an even speed.</summary>
public sealed class Spline
{
    private const int SamplesPerLeg = 10;

    private readonly Vector2[] points;
    private readonly float[] distances;

    public Spline(IEnumerable<Vector2> through)
    {
        points = [.. through];
        // 3 points make 2 legs and 21 entries, the first of them 0.
        distances = new float[(points.Length - 1) * SamplesPerLeg + 1];
        for (int i = 1; i < distances.Length; i++)
            distances[i] = distances[i - 1] + Vector2.Distance(AtSample(i - 1), AtSample(i));
    }

    public float Length => distances[^1];

    /// <summary>The point at a share of the curve's length.</summary>
    public Vector2 At(float share)
    {
        float distance = Math.Clamp(share, 0, 1) * Length;
        int found = Array.BinarySearch(distances, distance);
        if (found >= 0)
            return AtSample(found);
        int next = Math.Clamp(~found, 1, distances.Length - 1);
        // With distances 10 and 14 at samples 4 and 5, a distance of 11 gives 5 - 3/4 = 4.25.
        return AtSample(next - (distances[next] - distance) / (distances[next] - distances[next - 1]));
    }

    private Vector2 AtSample(float sample)
    {
        int leg = (int)(sample / SamplesPerLeg);
        float t = sample / SamplesPerLeg - leg;
        Vector2 a = Point(leg - 1);
        Vector2 b = Point(leg);
        Vector2 c = Point(leg + 1);
        Vector2 d = Point(leg + 2);
        return b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
    }

    /// <summary>
    /// Beyond either end, the end point itself serves as the missing neighbour.
    /// </summary>
    private Vector2 Point(int index) => points[Math.Clamp(index, 0, points.Length - 1)];
}
