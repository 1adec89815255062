using Harborbite.Engine.Tweens;

namespace Harborbite.Level.Customers;

/// <summary>Arranges the one to three dishes of an order, and slides them together when one has gone.</summary>
public sealed class CustomerLayoutGroup : Component
{
    public const float SlideSeconds = 0.2f;

    public Vector2[] SinglePos { get; set; } = [];

    public Vector2[] DoublePos { get; set; } = [];

    public Vector2[] TreblePos { get; set; } = [];

    /// <summary>Lays out the entries that are still shown, and answers their number.</summary>
    /// <param name="init">Places them at once.</param>
    public int CheckChildCount(bool init)
    {
        List<Node> entries = [.. Node.Children.Where(child => child.Active && child.Name.Contains("IngredientGroup"))];
        var places = entries.Count switch { 1 => SinglePos, 2 => DoublePos, 3 => TreblePos, _ => [] };
        if (places.Length == 0)
            Log.Info("Custom Complete");
        foreach (var (entry, place) in entries.Zip(places))
        {
            if (init)
                entry.LocalPosition = place;
            else
                entry.MoveLocalTo(place, SlideSeconds);
        }
        return entries.Count;
    }
}
