using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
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

    private const int MinutesTextID = 538006;

    public static void Show(Node layout, IEnumerable<BonusItem> items, string template = Tile)
    {
        layout.DestroyChildren();
        foreach (BonusItem item in items)
            Add(layout, item.itemId, AmountOf(item), template);
    }

    public static void Add(Node layout, int itemID, string caption, string template)
    {
        Node? entry = Assets.Load<Template>(template)?.Instantiate(layout);
        entry?.GetBelow<Image>()?.Sprite = itemID == (int)EProp.EP_PropGolds ? ItemIcons.Gold() : ItemIcons.Prop(itemID);
        entry?.GetBelow<Label>()?.Text = caption;
    }

    private static string AmountOf(BonusItem item)
    {
        BoosterInfoTable table = CDManager.Table<BoosterInfoTable>();
        return (EItemType)table.GetPropEffectType(item.itemId) switch
        {
            EItemType.IT_SuperHeart =>
                LanguageManager.Instance.GetText(MinutesTextID, item.param * table.GetImmortality(item.itemId) / TimeSpan.SecondsPerMinute),
            EItemType.IT_Resource => $"{item.param}",
            _ => $"×{item.param}",
        };
    }
}
