namespace Harborbite.Engine.Drawing.Effects;

/// <summary>Reads between values that are spaced evenly over a life, from 0 to 1. Without any, nothing changes.</summary>
internal static class Ramp
{
    public static float At(float[] values, float share) => At(values, share, 1, float.Lerp);

    public static Color At(Color[] values, float share) => At(values, share, Color.White, Color.Lerp);

    private static T At<T>(T[] values, float share, T neutral, Func<T, T, float, T> blend)
    {
        if (values.Length == 0)
            return neutral;
        float position = Math.Clamp(share, 0, 1) * (values.Length - 1);
        int index = (int)position;
        return blend(values[index], values[Math.Min(index + 1, values.Length - 1)], position - index);
    }
}
