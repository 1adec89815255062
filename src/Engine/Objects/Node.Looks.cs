using Harborbite.Engine.Drawing;

namespace Harborbite.Engine.Objects;

// What an object hands down to all that is drawn below it. Null means "as the parent".
public sealed partial class Node
{
    /// <summary>Multiplies the opacity of everything on and below the object.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>The sorting layer, one of <see cref="AppOptions.SortingLayers"/>.</summary>
    public string? Layer
    {
        get => LayerIndex is { } index ? App.Current.Options.SortingLayers[index] : null;
        set => LayerIndex = value is null ? null : IndexOfLayer(value);
    }

    /// <summary>The order within the layer: higher is in front; equal orders are drawn as they stand in the tree.</summary>
    public int? Order { get; set; }

    /// <summary>Which camera draws the object. Roots are drawn by the world's.</summary>
    public ViewKind? SeenIn { get; set; }

    /// <summary>False lets taps pass through the branch; true keeps it answering although an object above says false.</summary>
    public bool? TakesInput { get; set; }

    /// <summary>The order that holds for this object: its own or the nearest above.</summary>
    public int EffectiveOrder => Order ?? parent?.EffectiveOrder ?? 0;

    /// <summary>Whether the object belongs to the interface, not to the world.</summary>
    public bool IsInInterface => SeenIn is { } kind ? kind == ViewKind.Interface : Parent is { IsInInterface: true };

    /// <summary>The view through which this object is seen.</summary>
    public View View => SeenIn is { } kind ? View.Of(kind) : parent?.View ?? View.World;

    /// <summary>Where the pivot is on the screen: 1920 x 1080 from the lower left, whatever the window's size.</summary>
    public Vector2 ScreenPosition
    {
        get => View.ToScreen(Position);
        set => Position = View.FromScreen(value);
    }

    internal int? LayerIndex { get; private set; }

    private static int IndexOfLayer(string name)
    {
        IReadOnlyList<string> layers = App.Current.Options.SortingLayers;
        for (int i = 0; i < layers.Count; i++)
        {
            if (layers[i] == name)
                return i;
        }
        throw new ArgumentException($"There is no sorting layer \"{name}\"; there are {string.Join(", ", layers)}.", nameof(name));
    }
}
