namespace Harborbite.Engine.Objects;

// Where an object is. World and interface share one tree: y points up, angles are degrees counter-clockwise, and every
// object has a rectangle (of no size unless given one) that hangs on anchors within its parent's.
public sealed partial class Node
{
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2 pivot = new(0.5f);
    private Vector2 anchoredPosition;
    private Vector2 extraSize;
    private Vector2 scale = Vector2.One;
    private float rotation;
    private Matrix3x2 toWorld;
    private bool hasMoved = true;

    /// <summary>The lower left anchor, as shares of the parent's rectangle. Anchors that lie apart stretch the object.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    /// <summary>The point of the rectangle, as shares of it, that is the object's position and about which it turns.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value);
    }

    /// <summary>The pivot's distance from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Change(ref anchoredPosition, value);
    }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 ExtraSize
    {
        get => extraSize;
        set => Change(ref extraSize, value);
    }

    public Vector2 Size
    {
        get => AnchorSpan + extraSize;
        set => ExtraSize = value - AnchorSpan;
    }

    /// <summary>The rectangle in the object's own coordinates, around its pivot.</summary>
    public Rect Rect
    {
        get
        {
            Vector2 size = Size;
            return new Rect(-pivot * size, (Vector2.One - pivot) * size);
        }
    }

    /// <summary>The pivot's place in the parent's coordinates.</summary>
    public Vector2 LocalPosition
    {
        get => AnchorPoint + anchoredPosition;
        set => AnchoredPosition = value - AnchorPoint;
    }

    /// <summary>A negative x mirrors the object.</summary>
    public Vector2 Scale
    {
        get => scale;
        set => Change(ref scale, value);
    }

    public float Rotation
    {
        get => rotation;
        set => Change(ref rotation, value);
    }

    /// <summary>The pivot's place in the world. It cannot be set while an object above has shrunk to nothing.</summary>
    public Vector2 Position
    {
        get => ToWorld.Translation;
        set
        {
            if (Matrix3x2.Invert(parent!.ToWorld, out Matrix3x2 fromWorld))
                LocalPosition = Vector2.Transform(value, fromWorld);
        }
    }

    public Vector2 WorldScale => parent is null ? scale : parent.WorldScale * scale;

    public float WorldRotation => parent is null ? rotation : parent.WorldRotation + rotation;

    /// <summary>The upright rectangle of the world that holds this object's.</summary>
    public Rect WorldRect => Rect.Transform(ToWorld);

    public Matrix3x2 ToWorld
    {
        get
        {
            if (hasMoved)
            {
                toWorld = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(float.DegreesToRadians(rotation));
                toWorld.Translation = LocalPosition;
                toWorld *= parent?.ToWorld ?? Matrix3x2.Identity;
                hasMoved = false;
            }
            return toWorld;
        }
    }

    private Vector2 AnchorSpan => anchorMin == anchorMax || parent is null ? Vector2.Zero : parent.Size * (anchorMax - anchorMin);

    private Vector2 AnchorPoint => parent?.Rect.At(anchorMin + (anchorMax - anchorMin) * pivot) ?? Vector2.Zero;

    public Vector2 LocalToWorld(Vector2 point) => Vector2.Transform(point, ToWorld);

    /// <summary>A point of the world in the object's own coordinates; not a number while the object has shrunk to nothing.</summary>
    public Vector2 WorldToLocal(Vector2 point)
    {
        Matrix3x2.Invert(ToWorld, out Matrix3x2 fromWorld);
        return Vector2.Transform(point, fromWorld);
    }

    /// <summary>Makes the object fill its parent, less the insets.</summary>
    public void Stretch(Insets insets = default)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        ExtraSize = -insets.Total;
        AnchoredPosition = new Vector2(insets.Left, insets.Bottom) - insets.Total * pivot;
    }

    private void PlaceInWorld(Vector2 position, float worldRotation, Vector2 worldScale, Vector2 size)
    {
        Vector2 above = parent!.WorldScale;
        Size = size;
        Position = position;
        Rotation = worldRotation - parent.WorldRotation;
        if (above.X != 0 && above.Y != 0)
            Scale = worldScale / above;
    }

    private void Change<T>(ref T value, T newValue) where T : IEquatable<T>
    {
        if (value.Equals(newValue))
            return;
        value = newValue;
        MarkMoved();
    }

    private void MarkMoved()
    {
        if (hasMoved)
            return;
        hasMoved = true;
        foreach (Node child in children)
            child.MarkMoved();
    }
}
