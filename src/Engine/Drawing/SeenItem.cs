namespace Harborbite.Engine.Drawing;

/// <summary>An item at its place in a picture.</summary>
/// <param name="ToPixels">From the object's own coordinates.</param>
/// <param name="Bounds">Those of the graphic, which takes time to measure a text or a puppet.</param>
internal readonly record struct SeenItem(DrawItem Item, Matrix3x2 ToPixels, Rect Bounds)
{
    /// <summary>The pixels outside which nothing of it is drawn.</summary>
    public Rect Covered => Bounds.Transform(ToPixels);
}
