namespace Harborbite.City.Upgrades;

/// <summary>Sets out cards in centred rows, as large as the room allows. Many stand closer and are narrower than a few.</summary>
internal static class Shelf
{
    private const float Gap = 20;
    private const float LargestScale = 1.4f;
    private const float WidestShare = 1.4f;
    private const float NarrowestShare = 0.76f;

    public static void Arrange(IReadOnlyList<Node> cards, Vector2 room)
    {
        Vector2 cell = cards[0].Size * new Vector2(NarrowestShare, 1) + new Vector2(Gap);
        int rows = Enumerable.Range(1, cards.Count).MaxBy(ScaleWith);
        float scale = ScaleWith(rows);
        float width = Math.Min(cards[0].Size.X * WidestShare, room.X / (ColumnsWith(rows) * scale) - Gap);
        var step = new Vector2((width + Gap) * scale, Math.Min(room.Y / rows, (cell.Y + Gap) * scale));
        foreach ((int row, Node[] line) in cards.Chunk(ColumnsWith(rows)).Index())
        {
            foreach ((int column, Node card) in line.Index())
            {
                card.Size = card.Size with { X = width };
                card.Scale = new Vector2(scale);
                card.AnchoredPosition = new Vector2(column - (line.Length - 1) / 2f, (rows - 1) / 2f - row) * step;
            }
        }

        int ColumnsWith(int count) => (cards.Count + count - 1) / count;

        float ScaleWith(int count) => Math.Min(LargestScale, Math.Min(room.X / (cell.X * ColumnsWith(count)), room.Y / (cell.Y * count)));
    }
}
