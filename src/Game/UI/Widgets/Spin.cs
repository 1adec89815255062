namespace Harborbite.UI.Widgets;

/// <summary>Turns its object for as long as it is shown.</summary>
public sealed class Spin : Component
{
    /// <summary>Positive is counter-clockwise.</summary>
    public float DegreesPerSecond { get; set; } = -30;

    protected override void Update(float seconds) => Node.Rotation = (Node.Rotation + DegreesPerSecond * seconds) % 360;
}
