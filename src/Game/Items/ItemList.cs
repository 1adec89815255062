using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Items;

/// <summary>Fills a layout with items and their amounts.</summary>
internal static class ItemList
{
    /// <summary>The amount stands below the picture.</summary>
    public const string Tile = Template.Folder + "Shop/Item";

    /// <summary>The amount stands beside a small picture.</summary>
    public const string Line = Template.Folder + "Shop/ItemLine";

    /// <param name="city">The one whose gold it is: that on screen, unless given.</param>
    public static void Show(Node layout, IEnumerable<Reward> items, string template = Tile, int city = -1)
    {
        layout.DestroyChildren();
        foreach (Reward item in items)
            Add(layout, item.Item, AmountOf(item), template, city);
    }

    public static void Add(Node layout, int itemID, string caption, string template, int city = -1)
    {
        Node? entry = Assets.Load<Template>(template)?.Instantiate(layout);
        entry?.GetBelow<Image>()?.Sprite = ItemIcons.Of(itemID, city);
        entry?.GetBelow<Label>()?.Text = caption;
    }

    private static string AmountOf(Reward item) => Booster.Amount(item, sign: Booster.IsCurrency(item.Item) ? "" : "x");
}
