namespace Harborbite.Engine.Drawing;

/// <summary>Cuts off all that is drawn on and below its object, and the taps on it, at the object's rectangle.</summary>
public sealed class Clipping : Component
{
    public float CornerRadius { get; set; }

    /// <summary>The next clipping above this one, as of the latest <see cref="DrawList.Collect"/>.</summary>
    internal Clipping? Outer { get; set; }

    /// <summary>Whether a point of the world is let through by this clipping and all above it.</summary>
    public bool Shows(Vector2 world) => Node.Rect.Contains(Node.WorldToLocal(world)) && Outer?.Shows(world) != false;
}
