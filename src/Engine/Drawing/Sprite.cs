using Harborbite.Engine.Loading;
using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>A drawing that can be shown at any size.</summary>
public sealed class Sprite(string name, SKPicture picture) : IAsset<Sprite>
{
    public static string Kind => "sprite";

    /// <summary>The last part of the path.</summary>
    public string Name { get; } = name;

    /// <summary>The size at which it was drawn, in canvas units.</summary>
    public Vector2 Size { get; } = new(picture.CullRect.Width, picture.CullRect.Height);

    public static Sprite Decode(string path, byte[] data) => new(Path.GetFileNameWithoutExtension(path), SKPicture.Deserialize(data));

    /// <summary>Draws the whole sprite into a rectangle of the context's canvas.</summary>
    public void Draw(in DrawContext context, SKRect into)
    {
        var matrix = SKMatrix.CreateScaleTranslation(into.Width / Size.X, into.Height / Size.Y, into.Left, into.Top);
        context.Canvas.DrawPicture(picture, in matrix, context.Paint);
    }
}
