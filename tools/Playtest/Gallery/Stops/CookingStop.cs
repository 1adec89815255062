using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The signs that all kitchens share: something new, clocks, smoke, and the flash of the instant-cook booster.</summary>
public sealed class CookingStop : IGalleryStop
{
    private const double DoubleClickGap = 0.1;

    public string Name => "cooking";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        ShowOven(game, album);
        ShowFryers(game, album);
    }

    /// <summary>A station that is new, then a cake in each state from raw to burnt.</summary>
    private static void ShowOven(GameDriver game, Album album)
    {
        game.EnterLevel(new LevelStart(7) { Upgrades = Upgrades.Full });
        album.TakeAfter(1.1, "new-station");
        for (int tray = 0; tray < 6; tray++)
        {
            game.Tap("Batter");
            game.Seconds(2.7);
        }
        album.Take("oven");
    }

    /// <summary>Fish that burn, then chicken that the instant-cook booster fries in a flash.</summary>
    private static void ShowFryers(GameDriver game, Album album)
    {
        game.EnterLevel(
            new LevelStart(29, City: 2) { Upgrades = Upgrades.Full, Change = level => level.limits = new Limits { visitors = 20 } });
        for (int fryer = 0; fryer < 3; fryer++)
        {
            game.Tap("Kitchen/Fish");
            game.Seconds(4.8);
        }
        PropManager.IsUseCutDownCookTime = true;
        game.Tap("Kitchen/Chicken");
        album.TakeAfter(0.25, "flash");
        PropManager.Init();
        album.TakeAfter(12, "burnt");
        game.PlayKitchen("FishFryingPans1 FishFryingPans1", DoubleClickGap);
        album.TakeAfter(1.5, "emptied");
    }
}
