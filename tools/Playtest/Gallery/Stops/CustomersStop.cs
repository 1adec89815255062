/*
 * Stages four scenes at a full counter, each in a fresh start of the same level. Invite fixes the
 * guests and their orders, WaitForFullCounter holds the scene until the seats are taken, and Serve
 * puts a finished dish on a plate and taps it. Moods are set by hand instead of waited for, so the
 * pictures do not depend on how fast patience runs out.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A full counter: orders of every size, every mood, a combo with its tips, the closed sign, and what boosters do there.</summary>
public sealed class CustomersStop : IGalleryStop
{
    private const int Juice = 6010101, Cream = 6010103, Sprinkled = 6010104, Chocolate = 6010105, Cherry = 6010106;

    public string Name => "customers";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.EnterLevel(new LevelStart(9) { Upgrades = Upgrades.Recommended, Change = Invite });
        // Guests and shares are paired in order of ID. With a maximum of 100, the second guest
        // would be set to 68.
        foreach (var (guest, share) in WaitForFullCounter(game).Zip([1, 0.68f, 0.52f, 0.25f]))
            guest.ChangeSatisfaction(share * guest.MaxSatisfaction);
        album.TakeAfter(1.5, "waiting");

        // Cherry fills the order of one dish completely. Juice and Sprinkled each belong to a
        // longer order, which stays open, so the picture shows both kinds.
        foreach (var dish in (int[])[Cherry, Juice, Sprinkled])
        {
            Serve(game, dish);
            game.Seconds(0.2);
        }
        album.TakeAfter(0.4, "served");
        album.TakeAfter(2.2, "leaving");

        ShowBoosters(game, album);
        ShowFullCombo(game, album);
        ShowMirrored(game, album);
    }

    /// <summary>Likes, music and a candy.</summary>
    private static void ShowBoosters(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(9)
        {
            Boosters = [EProp.EP_PropMusicPlayer],
            Change = level =>
            {
                Invite(level);
                level.goals = new Goals { likes = 4 };
            },
        });
        var guests = WaitForFullCounter(game);
        foreach (var (guest, share) in guests.Zip([0.9f, 0.6f, 0.35f, 0.2f]))
            guest.ChangeSatisfaction(share * guest.MaxSatisfaction);
        album.TakeAfter(0.5, "likes-and-music");

        PropManager.AddProp(EProp.EP_PropCandy, 1);
        game.Level.Boosters.UsePropInRestaurant((int)EProp.EP_PropCandy);
        // The last guest was set to 0.2 of the maximum, so rising above half shows that the candy
        // has worked.
        game.WaitUntil(() => guests[^1].Satisfaction > guests[^1].MaxSatisfaction / 2);
        album.TakeAfter(0.2, "candy");
    }

    private static void ShowFullCombo(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(9)
        {
            Upgrades = Upgrades.Recommended,
            Boosters = [EProp.EP_PropFreezeCombo, EProp.EP_PropGreenFood],
            Change = level =>
            {
                Invite(level);
                level.goals = new Goals { combo = 200 };
            },
        });
        // The four orders hold 1, 2, 3 and 2 dishes, so eight are served in a row, 0.4 seconds
        // apart, to build the combo.
        foreach (var demand in WaitForFullCounter(game).SelectMany(guest => guest.DemandList))
        {
            game.Seconds(0.4);
            Serve(game, demand.DemandProductID);
        }
        album.TakeAfter(0.6, "frozen-combo");
    }

    /// <summary>A restaurant may have the orders on the customers' left.</summary>
    private static void ShowMirrored(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(9) { Change = Invite });
        game.Level.CusManager.CustomUIChangeSide = true;
        // Negating X alone would turn the order of the seats round, so the list is reversed as
        // well: -3, -1, 2 becomes -2, 1, 3. This has to happen before the guests are waited for.
        game.Level.Seats = [.. game.Level.Seats.Reverse().Select(seat => seat with { X = -seat.X })];
        WaitForFullCounter(game);
        Serve(game, Cherry);
        album.TakeAfter(0.6, "mirrored");
    }

    private static Customer[] WaitForFullCounter(GameDriver game)
    {
        // This is the manager's own list, which fills while the game runs. The result is a sorted
        // copy, so the caller's order holds when guests leave.
        var guests = game.Level.CusManager.CurOnSeatCustomer;
        game.WaitUntil(() => guests.Count == game.Level.Seats.Length);
        return [.. guests.OrderBy(guest => guest.ID)];
    }

    private static void Invite(LevelInfo level)
    {
        // The number of visitors must match the number of fixed orders and be enough for the
        // seats, or the wait for a full counter would not end.
        level.limits = new Limits { visitors = 4 };
        level.giveTips = true;
        level.orders.fixedOrders = [[Cherry], [Sprinkled, Chocolate], [Chocolate, Juice, Cream], [Cream, Cream]];
    }

    private static void Serve(GameDriver game, int dish)
    {
        // The dish is made on the first product slot that does not cook, which skips its
        // preparation. The tap then serves it as a player would.
        var plate = Scenes.FindAll<TmProductContainer>().First(slot => slot is { IsProduct: true, Cooks: false });
        game.Level.ProductManager.CreateProduct(dish, plate);
        game.Tap(plate.Node);
    }
}
