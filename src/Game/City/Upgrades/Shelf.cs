/*
 * Works out once, in the constructor, the rows, scale and card size for a number of cards in a
 * given room; Place then applies them to each card by its index.
 */
namespace Harborbite.City.Upgrades;

/// <summary>Sets out cards in centred rows, as large as the room allows: many are narrow, and a few have room for more.</summary>
internal sealed class Shelf
{
    private const float Gap = 14;
    private const float MaxScale = 1.6f;
    private const float WideFrom = 300;
    private const float Preferred = 280;

    private static readonly Vector2 smallest = new(200, 336);
    private static readonly Vector2 largest = new(480, 384);

    private readonly int count;
    private readonly int rows;
    private readonly float scale;

    public Shelf(int count, Vector2 room)
    {
        this.count = count;
        // The count must be at least 1, as MaxBy throws on an empty range. Five cards in 1500 by
        // 800 scale to about 1.02 in one row, 1.15 in two and 0.75 in three, so two rows win.
        rows = Enumerable.Range(1, count).MaxBy(number => ScaleOf(number, smallest with { X = Preferred }));
        scale = Math.Min(MaxScale, ScaleOf(rows, smallest));
        CardSize = Vector2.Min(CellWith(rows) / scale, largest);

        Vector2 CellWith(int number) => room / new Vector2(ColumnsWith(number), number) - new Vector2(Gap);

        float ScaleOf(int number, Vector2 size) => Math.Min(CellWith(number).X / size.X, CellWith(number).Y / size.Y);
    }

    public Vector2 CardSize { get; }

    public bool HasWideCards => CardSize.X >= WideFrom;

    public void Place(Node card, int index)
    {
        (int row, int column) = Math.DivRem(index, ColumnsWith(rows));
        int inRow = Math.Min(ColumnsWith(rows), count - row * ColumnsWith(rows));
        card.Size = CardSize;
        card.Scale = new Vector2(scale);
        // Offsets run from the centre: a last row of two cards gets columns -0.5 and 0.5.
        card.AnchoredPosition = new Vector2(column - (inRow - 1) / 2f, (rows - 1) / 2f - row) * (CardSize * scale + new Vector2(Gap));
    }

    private int ColumnsWith(int number) => (count + number - 1) / number;
}
