/*
 * Follows the festival's decorations from the shop to the deck. A purchase that the player can't
 * afford leads to the ways to more tokens, then the plain deck and its skins are shown, and after
 * a return to the yacht the full deck. Each step taps on what the step before left open.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The shop with the festival's decorations, the ways to more tokens, and the deck from its plain look to its fullest.</summary>
public sealed class FestivalDeckStop : IGalleryStop
{
    private const string Shop = Common.ActivityYachtDecoShop, Navigation = Common.ActivityCurrencyGetNavigation;

    public string Name => "festival-deck";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterFestival();
        game.Seconds(2);
        // The amount must stay below the price of the item tapped next, or the purchase would
        // succeed and the wait for the navigation panel would not be met.
        PropManager.AddProp(FestivalWays.Tokens, 90);
        game.TapAndSettle("YachtDecoShopBtn");
        album.TakeAfter(1, "shop");
        game.Tap($"{Shop}/BG/Items/DecoShopItem/BuyBtn");
        game.WaitFor(Navigation);
        album.TakeAfter(2, "more-tokens");
        game.Tap($"{Navigation}/BG/CloseBtn");
        // The panel lies over the shop, whose own button is tapped next.
        game.WaitUntilGone(Navigation);
        game.Seconds(1);
        game.TapAndSettle($"{Shop}/BG/JumpBtn");
        game.WaitFor("FestivalMenu/Buttons");
        album.TakeAfter(2, "plain");
        game.Tap("ChangeBtn");
        album.TakeAfter(1, "skins");
        game.Tap("Items/FestivalSkin");
        album.TakeAfter(1.7, "preview");

        game.ReturnToYacht();
        album.TakeAfter(2, "way-there");
        game.TapAndSettle("HomeMenuPanel/LeftPanel/FestivalBtn");
        game.ComeToFullDeck();
        album.TakeAfter(2, "full");
        game.Tap("FlexibleBtn");
        album.TakeAfter(1, "floors");
    }
}
