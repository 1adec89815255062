namespace Harborbite.Engine.Drawing;

/// <summary>Fills its object's rectangle with a sprite, or without one with its plain colour.</summary>
public class Image : Graphic
{
    /// <summary>An object that has no size yet takes the sprite's.</summary>
    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            if (Node.AnchorMin == Node.AnchorMax && Node.Size == Vector2.Zero)
                SetNativeSize();
        }
    }

    /// <summary>The share of a filled image that is shown.</summary>
    public float Fill { get; set; } = 1;

    public void SetNativeSize() => Node.Size = Sprite?.Size ?? Node.Size;

    protected internal override void Draw(in DrawContext context)
    {
        context.Paint.Color = Color.ToSkia(context.Opacity);
        if (Sprite is null)
            context.Canvas.DrawRect(Node.Rect.ToSkia(), context.Paint);
        else
            Sprite.Draw(context, Node.Rect.ToSkia());
    }
}
