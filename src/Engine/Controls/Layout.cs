namespace Harborbite.Engine.Controls;

/// <summary>
/// Places the active children of its object, anew in every frame. Their scale is left out, so they can pop in without pushing.
/// </summary>
public abstract class Layout : Component
{
    private readonly List<Node> items = [];

    public Insets Padding { get; set; }

    /// <summary>Where the children lie if there is room left, as shares of it: "0 1" is the upper left, "0.5" the middle.</summary>
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>Makes the object as wide as its children need.</summary>
    public bool FitWidth { get; set; }

    /// <summary>Makes the object as high as its children need.</summary>
    public bool FitHeight { get; set; }

    /// <summary>The room that the children took at the latest rebuild, with the padding.</summary>
    public Vector2 PreferredSize { get; private set; }

    /// <summary>Places the children now, for code that needs their places before the frame ends.</summary>
    public void Rebuild()
    {
        items.Clear();
        for (int i = 0; i < Node.Children.Count; i++)
        {
            Node child = Node.Children[i];
            if (!child.Active || child.Get<OutsideLayout>() is not null)
                continue;
            child.Get<ContentFit>()?.Fit();
            if (child.Get<Layout>() is { Enabled: true } inner)
                inner.Rebuild();
            items.Add(child);
        }

        Vector2 needed = Measure(items);
        PreferredSize = needed + Padding.Total;
        if (FitWidth || FitHeight)
            Node.Size = new Vector2(FitWidth ? PreferredSize.X : Node.Size.X, FitHeight ? PreferredSize.Y : Node.Size.Y);
        Arrange(items, Aligned(needed, Node.Rect.Inset(Padding)));
    }

    /// <summary>Puts a child into a cell, by <see cref="Align"/> where it is smaller.</summary>
    protected void Place(Node child, Rect cell) => child.LocalPosition = Aligned(child.Size, cell).At(child.Pivot);

    protected override void AfterUpdate() => Rebuild();

    protected abstract Vector2 Measure(List<Node> children);

    protected abstract void Arrange(List<Node> children, Rect block);

    private Rect Aligned(Vector2 size, Rect room)
    {
        Vector2 corner = room.Min + (room.Size - size) * Align;
        return new Rect(corner, corner + size);
    }
}

/// <summary>Keeps its object out of the parent's <see cref="Layout"/>.</summary>
public sealed class OutsideLayout : Component;
