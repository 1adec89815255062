using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every dish of a restaurant in its bubble, at the size at which a guest orders it, before and after all upgrades.</summary>
public sealed class OrdersStop : IGalleryStop
{
    private const string Sheet = "Sheet";
    private const int Columns = 9;
    private const int MostDishes = 63;

    private static readonly Vector2 cell = new(206, 150), bubble = new(176, 130), dishInBubble = new(9, 5);

    private int restaurant;

    public string Name => $"orders-{restaurant}";

    public IEnumerable<IGalleryStop> Split() => Places.Ask(Places.Restaurants).Select(each => new OrdersStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        foreach ((Upgrades upgrades, string name) in new[] { (Upgrades.AsSaved, "new"), (Upgrades.Full, "full") })
        {
            game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = upgrades });
            ShowMenu(game);
            game.Frames();
            album.Take(name, Sheet);
        }
    }

    /// <summary>Of the towers, one of each height will do.</summary>
    private void ShowMenu(GameDriver game)
    {
        var sheet = new Node(Sheet) { Layer = HarborbiteGame.SortingLayers[^1] };
        sheet.Add<Canvas>();
        new Node("Paper", sheet) { Size = View.ScreenSize }.Add<Image>().Color = new Color(0.55f, 0.72f, 0.8f);
        var menu = CDManager.Table<DishInfoTable>().GetDishInfosByRegion(restaurant)!.Values
            .DistinctBy(dish => dish.dishes?.Count ?? -dish.id);
        foreach ((int i, DishInfo dish) in menu.Take(MostDishes).Index())
        {
            Node entry = game.Level.ProductManager.CreateMenu(dish.id, null);
            var rise = new Vector2(0, entry.Get<TallEntry>()?.ExtraHeight ?? 0);
            Vector2 place = cell * new Vector2(i % Columns - (Columns - 1) / 2f, 3 - i / Columns) - rise / 2;
            Image paper = new Node("Bubble", sheet) { Size = bubble + rise, LocalPosition = place }.Add<Image>();
            paper.Sprite = Assets.Load<Sprite>("level/bubble-sheet");
            entry.SetParent(paper.Node);
            entry.LocalPosition = dishInBubble;
        }
    }
}
