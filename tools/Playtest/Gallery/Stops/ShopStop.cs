/*
 * Goes through the shop on a bare city map, with a purse set up beforehand, and ends with a gift.
 * The taps form one chain: each path must exist on the screen that the tap before has left. One
 * purchase is cancelled, one succeeds and one fails.
 */
using Harborbite.Gifts;
using Harborbite.Online.Gifts;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The shop's pages, a purchase with each of its ends, the hearts and a gift.</summary>
public sealed class ShopStop : IGalleryStop
{
    public string Name => "shop";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        // Set before the city opens. Fourteen diamonds are too few for the booster, so its prompt
        // leads on to the diamonds.
        PlayerRuntimeData.PlayerDiamons(14, IsInc: false);
        PlayerRuntimeData.PlayerEnergy(-3);
        game.EnterBareCity(new LevelStart(22));

        Click("AddTimeBtn", "hearts");
        game.TapAndSettle("EnergyBuyPanel/BG/CloseBtn");
        Click("AddDiamonsBtn", "diamonds");
        Click("BoostersToggle", "boosters");
        Click("booster105/BuyBtn", "prompt");
        Click("PromptPanel/BG/EnterBtn", "diamonds-wanted");
        Click("diamond_pack3/BuyBtn", "store");
        Click("StoreDialog/BG/CancelBtn", "cancelled");
        game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        Click("BundlesToggle", "bundles");
        Buy("bundle3", "bought");
        // Switched only after the purchase that should succeed; it stays so for the rest of the
        // visit.
        ServiceSwitches.Set(OutsideService.Store, ServiceCondition.Failing);
        Buy("bundle1", "failed");
        game.TapAndSettle("ShopPanel/BG/CloseBtn");

        PushGiftManager.Instance.AddGiftInfo(
            new(RewardGiftType.RGT_PushNotificationGift, "", new() { ["100401"] = "10", ["100103"] = "2" }));
        // The gift has to be added before this call, which opens the next one waiting.
        CompensationGiftPanel.OpenNext(null);
        album.TakeAfter(1.5, "gift");

        void Click(string path, string picture)
        {
            game.TapAndSettle(path);
            album.Take(picture);
        }

        void Buy(string product, string picture)
        {
            game.TapAndSettle($"{product}/BuyBtn");
            // The picture shows the result dialog, which is then closed to uncover the shop for
            // the next tap.
            Click(GameDriver.PayButton, picture);
            game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        }
    }
}
