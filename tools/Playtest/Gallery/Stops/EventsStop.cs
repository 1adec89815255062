/*
 * Holds two stops that picture the map under load. EventsStop fills the edges of an early map and
 * then follows the piggy bank from empty to full and through a win. EventsAtOnceStop enters the
 * newest city with many keys and begins the events together. Both wait for a quiet map before they
 * add to it, so that the pictures don't catch it half built.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.PiggyBank;
using Harborbite.Online.Gifts;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A map with everything at its edges.</summary>
public sealed class EventsStop : IGalleryStop
{
    public string Name => "events";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        // Added before the wait for a quiet map, so that the wait covers what the gift brings.
        PushGiftManager.Instance.AddGiftInfo(new PushGiftInfo(RewardGiftType.RGT_DDNAGift, "Ahoy", new() { ["100401"] = "5" }));
        game.WaitForQuietMap();
        album.TakeAfter(1.5, "map");
        EventEdges.Fill();
        album.TakeAfter(0.5, "full-map");
        TakePiggyBank(game, album);
    }

    private static void TakePiggyBank(GameDriver game, Album album)
    {
        Announcing.Begin("piggybank");
        // The panel is opened afresh for each amount, since it is to be seen as it appears with
        // that amount. The second after closing keeps it out of the next picture and out of the
        // map's.
        foreach ((int diamonds, string name) in new[] { (20, "empty"), (110, "filling"), (200, "full") })
        {
            ActivityForPiggyBankManager.Instance.CreatPiggyBankAddition(diamonds);
            UIManager.OpenPanel(Common.ActivityForPiggyBankPanel);
            album.TakeAfter(1.5, $"piggy-bank-{name}");
            UIManager.ClosePanel(Common.ActivityForPiggyBankPanel);
            game.Seconds(1);
        }
        album.Take("piggy-bank-map");

        // The last few diamonds that it holds come from this win.
        PlayerRuntimeData.SetPiggyBankStock(0);
        // With the stock back at 0, the amounts from the loop no longer count, and 194 leaves just
        // a little room for the win to fill.
        ActivityForPiggyBankManager.Instance.CreatPiggyBankAddition(194);
        new EventLevel(LevelType.LT_Tournament).Win(game);
        album.TakeAfter(3, "piggy-bank-win");
        album.TakeAfter(2.5, "piggy-bank-counted");
    }
}

/// <summary>The map of an experienced player, with all events and offers running at once.</summary>
public sealed class EventsAtOnceStop : IGalleryStop
{
    private const int Keys = 120;

    public string Name => "events-at-once";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterNewestCity(Keys);
        game.WaitForQuietMap();
        Announcing.BeginAll();
        // Dismissed after the events have begun, so that offers which come with them don't cover
        // the map.
        game.DismissOffers();
        album.TakeAfter(2, "map");
    }
}
