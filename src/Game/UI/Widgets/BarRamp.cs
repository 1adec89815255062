namespace Harborbite.UI.Widgets;

/// <summary>The last stretch of a loading bar, after the work is done.</summary>
internal static class BarRamp
{
    /// <summary>A twentieth of the bar in each sixtieth of a second, on any display.</summary>
    private const float SharePerSecond = 3;

    public static IEnumerator<Wait> FillUp(float share, Action<float> show)
    {
        while (share < 1)
        {
            share += SharePerSecond * Time.UnscaledDelta;
            show(share);
            yield return Wait.Frame;
        }
    }
}
