namespace Harborbite.Shop;

/// <summary>A short while after a purchase, in which the second half of a double click must not make another.</summary>
public struct PurchasePause
{
    private const float Seconds = 0.5f;

    private double end;

    public readonly bool IsOver => Time.Unscaled >= end;

    public void Begin() => end = Time.Unscaled + Seconds;
}
