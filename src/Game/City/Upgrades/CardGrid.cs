/*
 * Settles the number of rows, the scale and the card size once, in the constructor, from the count
 * and the room; Place then applies them to each card by its index. The count must be at least 1,
 * since MaxBy throws on an empty range of numbers.
 */
namespace Harborbite.City.Upgrades;

/// <summary>Arranges cards in centred rows, as large as the room allows: many are narrow, and a few have room for more.</summary>
internal sealed class CardGrid
{
    private const float Gap = 14;
    private const float MaxScale = 1.6f;
    private const float MinWideWidth = 300;
    private const float PreferredWidth = 280;

    private static readonly Vector2 smallest = new(200, 336);
    private static readonly Vector2 largest = new(480, 384);

    private readonly int count;
    private readonly int rows;
    private readonly float scale;

    public CardGrid(int count, Vector2 room)
    {
        this.count = count;
        Vector2 preferred = smallest with { X = PreferredWidth };
        rows = Enumerable.Range(1, count).MaxBy(rowCount => ScaleToFit(preferred, CellSize(rowCount)));
        // Two cards in a room of 1000 by 800 get one row with cells of 486 by 786. The scale stops
        // at 1.6, and the size becomes 303.75 by 384, which counts as wide.
        scale = Math.Min(MaxScale, ScaleToFit(smallest, CellSize(rows)));
        CardSize = Vector2.Min(CellSize(rows) / scale, largest);

        Vector2 CellSize(int rowCount) => room / new Vector2(ColumnCount(rowCount), rowCount) - new Vector2(Gap);
    }

    public Vector2 CardSize { get; }

    public bool HasWideCards => CardSize.X >= MinWideWidth;

    public void Place(Node card, int index)
    {
        int columns = ColumnCount(rows);
        (int row, int column) = Math.DivRem(index, columns);
        // The last row may be short and is centred by its own count: of 7 cards in 2 rows, index 5
        // is the middle one of 3.
        int cardsInRow = Math.Min(columns, count - row * columns);
        var stepsFromCentre = new Vector2(column - (cardsInRow - 1) / 2f, (rows - 1) / 2f - row);
        card.Size = CardSize;
        card.Scale = new Vector2(scale);
        card.AnchoredPosition = stepsFromCentre * (CardSize * scale + new Vector2(Gap));
    }

    private static float ScaleToFit(Vector2 card, Vector2 cell) => Math.Min(cell.X / card.X, cell.Y / card.Y);

    private int ColumnCount(int rowCount) => (count + rowCount - 1) / rowCount;
}
