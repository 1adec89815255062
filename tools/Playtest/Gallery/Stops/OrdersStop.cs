using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Level.Customers;
using Harborbite.Level.OrderGeneration;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>
/// A restaurant's orders in their bubbles, as large as in the level: each dish alone, and in every place of an order of two and of three.
/// The upper half of the sheet is before all upgrades, the lower one after them.
/// </summary>
public sealed class OrdersStop : IGalleryStop
{
    private const string Sheet = "Sheet";
    private const string BubbleTemplate = "Customers/characterUI";
    private const int Columns = 9;
    private const float ColumnWidth = 206;
    private const float Gap = 24;
    private const double OpeningSeconds = 0.5;

    private static readonly Color paper = new(0.55f, 0.72f, 0.8f);

    private int restaurant;

    public string Name => $"orders-{restaurant}";

    public IEnumerable<IGalleryStop> Split() => Places.ReadList(Places.Restaurants).Select(each => new OrdersStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        using SKBitmap before = Photograph(game, album, Upgrades.AsSaved, "new");
        using SKBitmap after = Photograph(game, album, Upgrades.Full, "full");
        using var both = new SKBitmap(before.Width, before.Height + after.Height);
        using var canvas = new SKCanvas(both);
        canvas.DrawBitmap(before, 0, 0, SKSamplingOptions.Default);
        canvas.DrawBitmap(after, 0, before.Height, SKSamplingOptions.Default);
        album.TakeSheet(both);
    }

    /// <summary>Only the dishes alone are described: the others show the same in other places.</summary>
    private SKBitmap Photograph(GameDriver game, Album album, Upgrades upgrades, string name)
    {
        game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = upgrades });
        var sheet = new Node(Sheet) { Layer = HarborbiteGame.SortingLayers[^1] };
        sheet.Add<Canvas>();
        new Node("Paper", sheet) { Size = View.ScreenSize }.Add<Image>().Color = paper;
        var roll = new Node("Roll", sheet);

        List<int> menu = MixedMenu();
        float height = AddOrders(game, roll, menu, dishes: 1, Gap);
        game.Seconds(OpeningSeconds);
        album.Describe(name, Sheet);
        for (int dishes = 2; dishes <= OrderGeneratorUtility.MaxDishesPerOrder; dishes++)
            height = AddOrders(game, roll, menu, dishes, height);
        game.Seconds(OpeningSeconds);
        return PhotographPages(game, roll, height);
    }

    /// <summary>The menu with neighbours of different kinds, as an order mixes them. Of the towers, one of each height will do.</summary>
    private List<int> MixedMenu()
    {
        var menu = CDManager.Table<DishInfoTable>().GetDishInfosByRegion(restaurant)!.Values;
        var dishes = menu.DistinctBy(dish => dish.dishes?.Count ?? -dish.id);
        var numberedInGroup = dishes.GroupBy(dish => dish.dishGroup).SelectMany(group => group.Index());
        return [.. numberedInGroup.OrderBy(dish => dish.Index).Select(dish => dish.Item.id)];
    }

    /// <summary>Hangs up the orders in which each dish lies over the next ones of the menu, and answers where they end.</summary>
    private static float AddOrders(GameDriver game, Node roll, List<int> menu, int dishes, float top)
    {
        var orders = Enumerable.Range(0, menu.Count)
            .Select(first => Enumerable.Range(first, dishes).Select(i => menu[i % menu.Count]).ToList())
            .Where(order => ComplexDishOrderGenerator.GetOrderSize(order) <= ComplexDishOrderGenerator.MaxOrderSize);
        foreach (CustomerDisplay[] row in orders.Select(order => CreateOrder(game, roll, order)).Chunk(Columns))
        {
            float height = row.Max(order => order.Bubble.Height);
            foreach ((int column, CustomerDisplay order) in row.Index())
                order.Node.LocalPosition = new Vector2((column - (Columns - 1) / 2f) * ColumnWidth, View.ScreenSize.Y / 2 - top - height);
            top += height + Gap;
        }
        return top;
    }

    /// <summary>Opens a guest's own bubble.</summary>
    private static CustomerDisplay CreateOrder(GameDriver game, Node roll, IEnumerable<int> dishes)
    {
        CustomerDisplay order = Assets.Load<Template>(Template.FullPath(BubbleTemplate))!.Instantiate(roll).Require<CustomerDisplay>();
        order.Reset(game.Level.CusManager.CustomUIChangeSide);
        order.Node.Layer = null;
        order.Node.Scale = new Vector2(View.PixelsPerUnit);
        order.Bubble.DisplayDemandMenu([.. dishes.Select(dish => new DemandData(dish))], game.Level.ProductManager);
        order.Bubble.Open(() => { });
        return order;
    }

    /// <summary>Photographs the roll screen by screen.</summary>
    private static SKBitmap PhotographPages(GameDriver game, Node roll, float length)
    {
        var picture = new SKBitmap(Snapshot.FullWidth, (int)length);
        using var canvas = new SKCanvas(picture);
        for (float top = 0; top < length; top += View.ScreenSize.Y)
        {
            roll.LocalPosition = new Vector2(0, top);
            game.Frames();
            using SKBitmap page = Snapshot.Take();
            canvas.DrawBitmap(page, 0, top, SKSamplingOptions.Default);
        }
        return picture;
    }
}
