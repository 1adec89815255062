namespace Harborbite.Engine.Controls;

/// <summary>Places the children in cells of one size, row by row from the top. A last row that is not full is aligned by itself.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>Without one, the size of the largest child.</summary>
    public Vector2? CellSize { get; set; }

    public Vector2 Spacing { get; set; }

    /// <summary>0 takes as many as the width holds.</summary>
    public int Columns { get; set; }

    /// <summary>Rows share the children evenly: four where three fit stand two and two.</summary>
    public bool EvenRows { get; set; }

    protected override Vector2 Measure(List<Node> children)
    {
        if (children.Count == 0)
            return Vector2.Zero;
        (Vector2 cell, int columns) = Cells(children);
        return new Vector2(columns, DivideRoundingUp(children.Count, columns)) * (cell + Spacing) - Spacing;
    }

    protected override void Arrange(List<Node> children, Rect block)
    {
        (Vector2 cell, int columns) = Cells(children);
        for (int i = 0; i < children.Count; i++)
        {
            (int row, int column) = Math.DivRem(i, columns);
            int emptyCells = Math.Max(0, (row + 1) * columns - children.Count);
            Vector2 offset = new Vector2(column + emptyCells * Align.X, -row) * (cell + Spacing);
            Vector2 corner = new Vector2(block.Min.X, block.Max.Y - cell.Y) + offset;
            Place(children[i], new Rect(corner, corner + cell));
        }
    }

    private (Vector2 Cell, int Columns) Cells(List<Node> children)
    {
        Vector2 largest = Vector2.Zero;
        foreach (Node child in children)
            largest = Vector2.Max(largest, child.Size);
        Vector2 cell = CellSize ?? largest;
        int columns = Columns > 0 ? Columns : (int)((Node.Size.X - Padding.Total.X + Spacing.X) / (cell.X + Spacing.X));
        int count = Math.Max(1, children.Count);
        columns = Math.Clamp(columns, 1, count);
        if (EvenRows)
        {
            int rows = DivideRoundingUp(count, columns);
            columns = DivideRoundingUp(count, rows);
        }
        return (cell, columns);
    }

    private static int DivideRoundingUp(int count, int divisor) => (count + divisor - 1) / divisor;
}
