namespace Harborbite.Engine.Drawing;

/// <summary>A graphic with all that the objects above hand down to it.</summary>
public readonly record struct DrawItem(Graphic Graphic, ViewKind View, float Opacity, Clipping? Clipping, bool TakesInput)
{
    /// <summary>Whether the graphic lies under a point of the screen.</summary>
    public bool Covers(Vector2 screen)
    {
        Vector2 world = Drawing.View.Of(View).FromScreen(screen);
        return Graphic.Contains(Graphic.Node.WorldToLocal(world)) && Clipping?.Shows(world) != false;
    }
}

/// <summary>
/// All running graphics from back to front: by view, sorting layer, order and place in the tree. Drawing and hit tests share it.
/// </summary>
public sealed class DrawList
{
    private const int IndexBits = 24;

    private readonly List<DrawItem> items = [];
    private readonly List<ulong> keys = [];
    private bool hasWorldCamera;

    public DrawList() => Scenes.Unloaded += _ => Clear();

    public int Count => items.Count;

    public DrawItem this[int index] => items[(int)(keys[index] & ((1 << IndexBits) - 1))];

    /// <summary>Fills the list anew from the loaded scenes.</summary>
    public void Collect()
    {
        Clear();
        hasWorldCamera = Camera.Main is not null;
        IReadOnlyList<Scene> scenes = Scenes.All;
        for (int i = 0; i < scenes.Count; i++)
            Collect(scenes[i].Top, new DrawItem(null!, ViewKind.World, 1, null, TakesInput: true), layer: 0, order: 0);
        keys.Sort();
    }

    private void Clear()
    {
        items.Clear();
        keys.Clear();
    }

    private void Collect(Node node, in DrawItem above, int layer, int order)
    {
        Clipping? clipping = above.Clipping;
        if (node.Order is not null && clipping is { SparesRaised: true })
            clipping = clipping.Outer;
        foreach (Component component in node.ComponentSpan)
        {
            if (component is Clipping { IsRunning: true } ownClipping)
            {
                ownClipping.Outer = clipping;
                clipping = ownClipping;
            }
        }
        var item =
            new DrawItem(null!, node.SeenIn ?? above.View, above.Opacity * node.Opacity, clipping, node.TakesInput ?? above.TakesInput);
        layer = node.LayerIndex ?? layer;
        order = node.Order ?? order;

        foreach (Component component in node.ComponentSpan)
        {
            if (component is Graphic { IsRunning: true } graphic)
                Add(item with { Graphic = graphic }, layer, order);
        }
        foreach (Node child in node.ChildSpan)
        {
            if (child.Active)
                Collect(child, item, layer, order);
        }
    }

    private void Add(DrawItem item, int layer, int order)
    {
        ulong view = hasWorldCamera ? (ulong)item.View : 0;
        ulong rank = view << 39 | (ulong)layer << 32 | unchecked((uint)(order - int.MinValue));
        keys.Add(rank << IndexBits | (uint)items.Count);
        items.Add(item);
    }
}
