using SkiaSharp;

namespace Harborbite.Engine.Drawing.Effects;

/// <summary>A soft ribbon along the way that its object has lately taken.</summary>
public sealed class Trail : Graphic
{
    private const int MaxPoints = 48;

    /// <summary>Each point of the way has a vertex on the middle line and one on each edge, where the ribbon fades out.</summary>
    private const int Across = 3;

    private readonly List<(Vector2 World, double Time)> points = [];
    private readonly SKPoint[] vertices = new SKPoint[MaxPoints * Across];
    private readonly SKColor[] colors = new SKColor[MaxPoints * Across];
    private readonly ushort[] triangles = Triangles();
    private Vector2? lastPosition;

    /// <summary>How long a point of the way stays.</summary>
    public float Seconds { get; set; } = 0.3f;

    /// <summary>In the object's own units.</summary>
    public float Width { get; set; } = 40;

    /// <summary>Multiplies the width; spaced evenly from head to tail.</summary>
    public float[] WidthOverLife { get; set; } = [1, 0];

    /// <summary>Multiplies the colour; spaced evenly from head to tail.</summary>
    public Color[] ColorOverLife { get; set; } = [];

    /// <summary>Adds its light to what lies behind, in place of covering it.</summary>
    public bool Glows { get; set; }

    public override Rect Bounds
    {
        get
        {
            Vector2 min = Vector2.Zero;
            Vector2 max = Vector2.Zero;
            foreach ((Vector2 world, _) in points)
            {
                Vector2 local = Node.WorldToLocal(world);
                min = Vector2.Min(min, local);
                max = Vector2.Max(max, local);
            }
            return new Rect(min, max).Inset(new Insets(-Width));
        }
    }

    public override bool Contains(Vector2 point) => false;

    /// <summary>Forgets the way so far, for an object that jumps to another place.</summary>
    public void Clear()
    {
        points.Clear();
        lastPosition = null;
    }

    protected override void Deactivated() => Clear();

    protected override void AfterUpdate()
    {
        Vector2 position = Node.Position;
        if (lastPosition is { } last && last != position)
        {
            if (points.Count == 0)
                points.Add((last, Time.Now - Time.Delta));

            // Until it is old enough to stay, the head moves along: the points must last for the whole trail.
            bool isHeadNew = points.Count > 1 && points[^1].Time - points[^2].Time < Seconds / (MaxPoints - Across);
            if (isHeadNew)
                points.RemoveAt(points.Count - 1);
            points.Add((position, Time.Now));
        }
        lastPosition = position;
        while (points.Count > MaxPoints || (points.Count > 0 && Time.Now - points[0].Time > Seconds))
            points.RemoveAt(0);
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (points.Count < 2)
            return;
        for (int i = 0; i < points.Count; i++)
            LayOut(i, context.Opacity);

        // The mesh has a fixed size; what is not needed collapses into the head.
        vertices.AsSpan(points.Count * Across).Fill(vertices[points.Count * Across - 2]);
        colors.AsSpan(points.Count * Across).Clear();
        context.Paint.Color = SKColors.White;
        context.Paint.BlendMode = Glows ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        context.Canvas.DrawVertices(SKVertexMode.Triangles, vertices, null, colors, triangles, context.Paint);
    }

    /// <summary>The vertices of the triangles: two between each point and the next, on both sides of the middle line.</summary>
    private static ushort[] Triangles()
    {
        List<ushort> triangles = [];
        for (int point = 0; point < MaxPoints - 1; point++)
        {
            for (int side = 0; side < Across - 1; side++)
            {
                int corner = point * Across + side;
                foreach (int offset in (ReadOnlySpan<int>)[0, 1, Across, 1, Across, Across + 1])
                    triangles.Add((ushort)(corner + offset));
            }
        }
        return [.. triangles];
    }

    private void LayOut(int index, float opacity)
    {
        Vector2 Local(int i) => Node.WorldToLocal(points[Math.Clamp(i, 0, points.Count - 1)].World);
        float age = (float)(Time.Now - points[index].Time) / Seconds;
        Vector2 along = Local(index + 1) - Local(index - 1);
        Vector2 toEdge = Vector2.Zero;
        if (along != Vector2.Zero)
            toEdge = Vector2.Normalize(new Vector2(-along.Y, along.X)) * Width * Ramp.At(WidthOverLife, age) / 2;
        SKColor color = (Color * Ramp.At(ColorOverLife, age)).ToSkia(opacity);
        for (int side = 0; side < Across; side++)
        {
            Vector2 vertex = Local(index) + toEdge * (side - 1);
            vertices[index * Across + side] = new SKPoint(vertex.X, -vertex.Y);
            colors[index * Across + side] = side == 1 ? color : color.WithAlpha(0);
        }
    }
}
