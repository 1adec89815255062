using Harborbite.Engine.Tweens;

namespace Harborbite.Level.Customers;

/// <summary>Arranges the one to three dishes of an order, and slides them together when one has gone.</summary>
public sealed class CustomerLayoutGroup : Component
{
    public const float SlideSeconds = 0.2f;

    public Vector2[] SinglePos { get; set; } = [];

    public Vector2[] DoublePos { get; set; } = [];

    public Vector2[] TreblePos { get; set; } = [];

    /// <summary>What the towers among the entries add to their rows, as of the last layout.</summary>
    public float ExtraHeight { get; private set; }

    /// <summary>Lays out the entries that are still shown, and returns their number.</summary>
    /// <param name="init">Places them at once.</param>
    public int CheckChildCount(bool init)
    {
        List<Node> entries = [.. Node.Children.Where(child => child.Active && child.Name.Contains("IngredientGroup"))];
        var places = entries.Count switch
        {
            1 => SinglePos,
            2 => DoublePos,
            3 => TreblePos,
            _ => [],
        };
        if (places.Length == 0)
            Log.Info("Custom Complete");
        ChangeIngredPos(entries, places, init);
        return entries.Count;
    }

    /// <summary>From the bottom up, so that each tower lifts the rows above it.</summary>
    private void ChangeIngredPos(List<Node> entries, Vector2[] places, bool isInit)
    {
        ExtraHeight = 0;
        foreach (var (entry, row) in entries.Zip(places).Reverse())
        {
            float extra = entry.Get<TallEntry>()?.ExtraHeight ?? 0;
            Vector2 place = row + new Vector2(0, ExtraHeight + extra / 2);
            ExtraHeight += extra;
            if (isInit)
                entry.LocalPosition = place;
            else
                entry.MoveLocalTo(place, SlideSeconds);
        }
    }
}
