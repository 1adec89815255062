/*
 * Starts the campaigns, photographs the panel of each offer and then the map of each city with the
 * merchant's place in view. The campaigns have to begin first, since the panels and the map's
 * buttons show what is running. The local Take opens, photographs and closes one panel at a time.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every offer, as its campaign announces it, and the map with their buttons and the merchant.</summary>
public sealed class OffersStop : IGalleryStop
{
    private const int Turns = 3;

    public string Name => "offers";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        PlayerRuntimeData.SetNoticeGiftEndTime(Common.DefNoticeGiftCdTime);
        Announcing.Begin("welcome");
        for (int turn = 0; turn < Turns; turn++)
            Announcing.Begin("offer", turn);
        FestivalWays.BeginFestival();
        Announcing.Begin("growth");
        // Clears away what the campaigns have put on the screen, so that Take starts from a free
        // map.
        game.DismissOffers();

        Take(() => UIManager.OpenPanel(Common.NoticeGiftDialog), "welcome");
        Take(() => BeCtrlGiftShopManager.OpenGiftPanel($"{TextIds.WeekendPack}"), "sale-pack");
        Take(() => BeCtrlGiftShopManager.OpenGiftPanel($"{TextIds.FestivalPack}"), "festival-pack");
        Take(BeCtrlMysteryShopManager.OpenMysteryMerchPanel, "merchant");
        Take(() => UIManager.OpenPanel(Common.LimitedTimeOfferPanel), "limited-bundles");
        Take(() => UIManager.OpenPanel(Common.GrowthPackagePanel), "growth-package");
        GrowthPackageDataMgr.Deliver();
        Take(() => UIManager.OpenPanel(Common.GrowthPackagePanel), "growth-package-collected", () =>
        {
            game.Tap("BG/ClaimBtn");
            game.Seconds(0.5);
        });
        GrowthPackageDataMgr.ChangeDayTest(2);
        Take(() => UIManager.OpenPanel(Common.GrowthPackagePanel), "growth-package-third-day");

        foreach (int city in Places.Cities().ToList())
        {
            // The first city has been open since the start of the visit, so only the others are
            // entered.
            if (city > 1)
                game.EnterCity(city, keys: 24);
            game.WaitForQuietMap();
            game.DismissOffers();
            game.LookAt("MysteryShopPos");
            album.TakeAfter(2, $"map-{city}");
        }

        // The optional action runs once the panel has been open for 1.5 seconds, just ahead of the
        // picture. Each panel passed in needs a BG/CloseBtn, or it would stay open under the next
        // one.
        void Take(Action open, string picture, Action? before = null)
        {
            open();
            game.Seconds(1.5);
            before?.Invoke();
            album.Take(picture);
            game.Tap("BG/CloseBtn");
            game.Seconds(1);
        }
    }
}
