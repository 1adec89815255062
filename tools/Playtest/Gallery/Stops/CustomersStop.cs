using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A full counter: orders of every size, every mood, a combo with its tips, and the closed sign.</summary>
public sealed class CustomersStop : IGalleryStop
{
    private const int Juice = 6010101, Cream = 6010103, Sprinkled = 6010104, Chocolate = 6010105, Cherry = 6010106;

    public string Name => "customers";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.EnterLevel(new LevelStart(9) { Upgrades = Upgrades.Recommended, Change = Invite });
        var guests = game.Level.CusManager.CurOnSeatCustomer;
        game.WaitUntil(() => guests.Count == game.Level.Seats.Length);
        foreach (var (guest, share) in guests.OrderBy(guest => guest.ID).Zip([1, 0.68f, 0.52f, 0.25f]))
            guest.ChangeSatisfaction(share * guest.MaxSatisfaction);
        game.Seconds(1.5);
        album.Take("waiting");

        foreach (var dish in (int[])[Cherry, Juice, Sprinkled])
        {
            Serve(game, dish);
            game.Seconds(0.2);
        }
        game.Seconds(0.4);
        album.Take("served");
        game.Seconds(2.2);
        album.Take("leaving");
    }

    private static void Invite(LevelInfo level)
    {
        (level.limits, level.giveTips) = (new Limits { visitors = 4 }, true);
        level.orders.fixedOrders = [[Cherry], [Sprinkled, Chocolate], [Chocolate, Juice, Cream], [Cream, Cream]];
    }

    private static void Serve(GameDriver game, int dish)
    {
        var plate = Scenes.FindAll<TmProductContainer>().First(slot => slot is { IsProduct: true, AutoProduct: 0 });
        game.Level.ProductManager.CreateProduct(dish, plate);
        game.Tap(plate.Node);
    }
}
