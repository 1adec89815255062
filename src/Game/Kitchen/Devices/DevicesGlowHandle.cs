using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Devices;

/// <summary>Tints the glow around a device, and lets it breathe.</summary>
public sealed class DevicesGlowHandle : Component
{
    private const float Depth = 0.15f;

    public Color glowColer { get; set; } = Color.White;

    protected override void Created() => Node.Get<Graphic>()?.Color = glowColer;

    protected override void Update(float seconds) => Node.Opacity = 1 - Depth + Depth * (float)double.SinPi(Time.Now);
}
