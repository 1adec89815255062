namespace Harborbite.Engine.Drawing;

/// <summary>
/// Shows a sprite at its native size in world units, its pivot on the object's position, whatever the object's rectangle.
/// </summary>
public class WorldSprite : Graphic
{
    public Sprite? Sprite { get; set; }

    /// <summary>Mirrors the picture about its pivot, but not the object's children.</summary>
    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>The sprite's pixels in one of the object's units: 1 in a branch that is scaled to pixels.</summary>
    public float PixelsPerUnit { get; set; } = View.PixelsPerUnit;

    public override Rect Bounds => Unflipped.Transform(Matrix3x2.CreateScale(Mirror));

    private Vector2 Mirror => new(FlipX ? -1 : 1, FlipY ? -1 : 1);

    private Rect Unflipped => Sprite is { } sprite
        ? new Rect(-sprite.Pivot * sprite.Size / PixelsPerUnit, (Vector2.One - sprite.Pivot) * sprite.Size / PixelsPerUnit)
        : default;

    protected internal override void Draw(in DrawContext context)
    {
        context.Tint(Color, Grey, Highlight);
        if (FlipX || FlipY)
            context.Canvas.Scale(Mirror.X, Mirror.Y);
        Sprite?.Draw(context, Unflipped.ToSkia());
    }
}
