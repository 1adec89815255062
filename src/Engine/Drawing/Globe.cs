using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>
/// Wraps a map around a ball that fills its object. The map is a Mercator chart, so what is drawn on it keeps its shape: its width goes
/// once around, and the equator runs through its middle. Places are in the map's pixels, y down.
/// </summary>
public sealed class Globe : Graphic
{
    /// <summary>What every graphics card takes.</summary>
    private const float WidestTexture = 4096;

    private const string Program = """
        uniform shader map;
        uniform float radius;
        uniform float pixelsPerRadian;
        uniform float2 middle;
        uniform float tilt;

        half4 main(float2 point) {
            float2 disc = point / radius;
            float depth = sqrt(max(0, 1 - dot(disc, disc)));
            float south = clamp(disc.y * cos(tilt) + depth * sin(tilt), -0.9999, 0.9999);
            float east = atan(disc.x, depth * cos(tilt) - disc.y * sin(tilt));
            return map.eval(middle + pixelsPerRadian * float2(east, 0.5 * log((1 + south) / (1 - south))));
        }
        """;

    private SKRuntimeEffect? effect;
    private SKShader? texture;
    private SKShader? ball;
    private float textureScale;
    private Vector2 ballFacing;

    public Sprite Map { get; set; } = null!;

    /// <summary>The place that is turned towards the viewer.</summary>
    public Vector2 Facing { get; set; }

    public float Radius => Node.Size.X / 2;

    /// <summary>The map's pixels in one radian of the equator.</summary>
    public float PixelsPerRadian => Map.Size.X / MathF.Tau;

    /// <summary>Where a place is seen from the ball's middle; z is 1 there, 0 on the rim and below 0 on the far side.</summary>
    public Vector3 Project(Vector2 place)
    {
        (float sinEast, float cosEast) = MathF.SinCos((place.X - Facing.X) / PixelsPerRadian);
        (float sinSouth, float cosSouth) = MathF.SinCos(SouthOf(place));
        (float sinTilt, float cosTilt) = MathF.SinCos(SouthOf(Facing));
        float ahead = cosSouth * cosEast;
        return new Vector3(
            Radius * cosSouth * sinEast, Radius * (ahead * sinTilt - sinSouth * cosTilt), ahead * cosTilt + sinSouth * sinTilt);
    }

    public override bool Contains(Vector2 point) => point.Length() <= Radius;

    protected internal override void Draw(in DrawContext context)
    {
        if (ball is null || ballFacing != Facing)
            UpdateBall(context.PixelsPerUnit);
        context.Tint(Color, Grey, Highlight);
        context.Paint.IsAntialias = true;
        context.Paint.Shader = ball;
        context.Canvas.DrawCircle(0, 0, Radius, context.Paint);
        context.Paint.Shader = null;
    }

    protected override void Destroyed()
    {
        ball?.Dispose();
        texture?.Dispose();
        effect?.Dispose();
    }

    protected internal override bool IsLively => ballFacing != Facing;

    private float SouthOf(Vector2 place) => MathF.Atan(MathF.Sinh((place.Y - Map.Size.Y / 2) / PixelsPerRadian));

    private void UpdateBall(float pixelsPerUnit)
    {
        effect ??= SKRuntimeEffect.CreateShader(Program, out string faults) ?? throw new InvalidOperationException(faults);
        texture ??= PaintTexture(pixelsPerUnit);
        using var uniforms = new SKRuntimeEffectUniforms(effect)
        {
            ["radius"] = Radius,
            ["pixelsPerRadian"] = PixelsPerRadian * textureScale,
            ["middle"] = new SKPoint(Facing.X * textureScale, Map.Size.Y / 2 * textureScale),
            ["tilt"] = SouthOf(Facing),
        };
        using var children = new SKRuntimeEffectChildren(effect) { ["map"] = texture };
        ball?.Dispose();
        ball = effect.ToShader(uniforms, children);
        ballFacing = Facing;
    }

    private SKShader PaintTexture(float pixelsPerUnit)
    {
        int width = (int)Math.Min(WidestTexture, Radius * MathF.Tau * pixelsPerUnit);
        textureScale = width / Map.Size.X;
        using var surface = SKSurface.Create(new SKImageInfo(width, (int)(Map.Size.Y * textureScale)));
        surface.Canvas.Scale(textureScale);
        surface.Canvas.DrawPicture(Map.Picture);
        using SKImage image = surface.Snapshot();
        return image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }
}
