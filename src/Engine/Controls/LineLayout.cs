namespace Harborbite.Engine.Controls;

/// <summary>Places the children one after another, each at its own size.</summary>
public abstract class LineLayout(int axis) : Layout
{
    public float Spacing { get; set; }

    protected override Vector2 Measure(List<Node> children)
    {
        float length = Spacing * Math.Max(0, children.Count - 1);
        float breadth = 0;
        foreach (Node child in children)
        {
            length += child.Size[axis];
            breadth = Math.Max(breadth, child.Size[1 - axis]);
        }
        return new Vector2(breadth).WithElement(axis, length);
    }

    protected override void Arrange(List<Node> children, Rect block)
    {
        float used = 0;
        foreach (Node child in children)
        {
            float length = child.Size[axis];
            float start = axis == 0 ? block.Min.X + used : block.Max.Y - used - length;
            Place(child, new Rect(block.Min.WithElement(axis, start), block.Max.WithElement(axis, start + length)));
            used += length + Spacing;
        }
    }
}

/// <summary>Places the children from left to right.</summary>
public sealed class RowLayout() : LineLayout(axis: 0);

/// <summary>Places the children from top to bottom.</summary>
public sealed class ColumnLayout() : LineLayout(axis: 1);
