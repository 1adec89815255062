namespace Harborbite.Engine.Geometry;

/// <summary>Distances from the four sides of a rectangle. Written as one number, as "sides ends", or as "left top right bottom".</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all)
        : this(all, all, all, all)
    {
    }

    /// <summary>What the insets take from the width and from the height.</summary>
    public Vector2 Total => new(Left + Right, Top + Bottom);
}
