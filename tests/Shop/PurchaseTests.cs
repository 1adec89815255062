/*
 * Checks the diamond shop from the tap on a price to what is left after a restart. The constructor
 * opens the shop with an empty purse, and Buy goes through a whole purchase, from the store dialog
 * to the result. ServiceSwitches puts an outside service into trouble, and DiamondsAfterRestart
 * tells what really lasted. The rule throughout is that a completed sale is delivered exactly
 * once, at once or at a later start, and that a failed or canceled one gives nothing.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services;
using Harborbite.Shop;
using Harborbite.Tests.City.Panels;

namespace Harborbite.Tests.Shop;

public class PurchaseTests : CityPanelTest
{
    private const string ResultTitle = "BuyResultDialog/BG/TitleImg";
    private const string ResultButton = "BuyResultDialog/BG/EnterBtn";

    /// <summary>The smallest pack with its first-buy bonus.</summary>
    private const int FirstPack = 30;

    public PurchaseTests()
    {
        Game.EnterBareCity(new LevelStart(22));
        Purse = (0, 0);
        Game.TapAndSettle("AddDiamonsBtn");
    }

    [Fact]
    public void A_pack_pays_its_bonus_once_and_a_bundle_all_that_it_shows()
    {
        Buy("diamond_pack2");
        // The pack holds 110 diamonds, as the second purchase shows, so the first one carries a
        // bonus of 55.
        Assert.Equal(165, Purse.Diamonds);
        Assert.Equal("165", Game.Text("DiamonsTxt"));
        Assert.True(PropManager.HasSuperHeart && PlayerRuntimeData.GetSpecialDoneFlag(SthSpecialDoneFlag.SSDF_NoAds));
        Buy("diamond_pack2");
        Assert.Equal(165 + 110, Purse.Diamonds);

        Game.TapAndSettle("BundlesToggle");
        Assert.Equal(["50", "30 min", "x3", "x2"], Game.Texts("bundle1/Items"));
        Buy("bundle1");
        // 165 + 110 + the bundle's 50 make 325, and its "x3" are the three snacks.
        Assert.Equal((325, 3), (Purse.Diamonds, PropManager.GetPropCount((int)EProp.EP_PropSnack)));
        Assert.Equal(325, DiamondsAfterRestart());
    }

    [Fact]
    public void A_pack_promises_no_ads_only_while_there_are_ads_between_levels()
    {
        Assert.DoesNotContain("No ads", Game.Texts("diamond_pack2/Items"));

        // The shop is closed and opened again so that its packs are drawn with the new setting.
        Game.Press(Key.Back);
        Game.Seconds(1);
        Global.IsCanShowInterstitialAds = true;
        Game.TapAndSettle("AddDiamonsBtn");
        Assert.Contains("No ads", Game.Texts("diamond_pack2/Items"));

        Buy("diamond_pack2");
        // The pack itself turned advertisements off, so it has nothing left to promise.
        Assert.DoesNotContain("No ads", Game.Texts("diamond_pack2/Items"));
    }

    [Fact]
    public void The_store_says_that_nothing_is_charged_and_the_back_key_cancels()
    {
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Assert.StartsWith("Nothing is charged.", Game.Text("StoreDialog/BG/NoteTxt"));
        Game.Press(Key.Back);
        Game.Seconds(1);
        Assert.Equal("Purchase canceled", Game.Text(ResultTitle));
        Assert.Equal(0, Purse.Diamonds);
        Assert.Equal(0, DiamondsAfterRestart());
    }

    /// <summary>
    /// Trouble in the store means that nothing was sold, so nothing may arrive later either.
    /// Trouble in the app services comes after the sale, so the pack is missing at first and
    /// arrives at the next start. A slow service only delays.
    /// </summary>
    [Theory]
    [InlineData(OutsideService.Store, ServiceCondition.Offline, 0, 0)]
    [InlineData(OutsideService.Store, ServiceCondition.Failing, 0, 0)]
    [InlineData(OutsideService.Store, ServiceCondition.Nonsense, 0, 0)]
    [InlineData(OutsideService.Store, ServiceCondition.Slow, FirstPack, FirstPack)]
    [InlineData(OutsideService.AppServices, ServiceCondition.Offline, 0, FirstPack)]
    [InlineData(OutsideService.AppServices, ServiceCondition.Failing, 0, FirstPack)]
    [InlineData(OutsideService.AppServices, ServiceCondition.Nonsense, 0, FirstPack)]
    [InlineData(OutsideService.AppServices, ServiceCondition.Slow, FirstPack, FirstPack)]
    public void A_troubled_service_frees_the_player_and_what_was_sold_arrives_once(
        OutsideService service, ServiceCondition condition, int atOnce, int inTheEnd)
    {
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        // Set after the store dialog has opened, so the trouble strikes only once the player pays.
        ServiceSwitches.Set(service, condition);
        Game.Tap(GameDriver.PayButton);
        // Allows two seconds more than the longest delay of a slow service.
        Game.WaitUntil(() => Game.CanTap(ResultButton), ServiceLine.SlowSeconds + 2);
        Assert.Equal(atOnce > 0 ? "Purchase complete" : "Purchase failed", Game.Text(ResultTitle));
        Assert.Equal(atOnce, Purse.Diamonds);
        Assert.Equal(EPlayerGameStatus.EPGS_Idle, PlayerStatus.PlayerGS);
        Assert.False(Game.IsShown("BusynessDialog"));
        // The game is restarted twice, once for each item of the pair; an equal second value shows
        // that the delivery was not repeated.
        Assert.Equal((inTheEnd, inTheEnd), (DiamondsAfterRestart(), DiamondsAfterRestart()));
    }

    [Fact]
    public void A_failed_upload_does_not_end_the_wait_for_a_purchase()
    {
        // The slow app services keep the purchase waiting while the upload to the backend fails,
        // and the player must still count as busy afterwards.
        ServiceSwitches.Set(OutsideService.AppServices, ServiceCondition.Slow);
        ServiceSwitches.Set(OutsideService.Backend, ServiceCondition.Failing);
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
        Global.FBPFmanager.StartToUpLoadFile();
        Game.Seconds(1);
        Assert.Equal(EPlayerGameStatus.EPGS_Busyness, PlayerStatus.PlayerGS);
    }

    /// <summary>
    /// Quitting in the same frame sells nothing; from two frames on the sale is remembered and
    /// delivered at the next start.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, FirstPack)]
    [InlineData(3, FirstPack)]
    [InlineData(4, FirstPack)]
    public void Quitting_in_mid_purchase_grants_once_or_not_at_all(int framesAfterConfirming, int diamonds)
    {
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        // Called directly and not tapped, so that no extra frames blur the count.
        Game.Find<StoreDialog>("StoreDialog").Confirm();
        Game.Frames(framesAfterConfirming);
        Assert.Equal((diamonds, diamonds), (DiamondsAfterRestart(), DiamondsAfterRestart()));
    }

    [Fact]
    public void What_the_disk_refuses_to_remember_is_not_sold()
    {
        // Makes each write to the disk fail, so the purchase cannot be recorded and must be
        // reported as failed.
        Session.Get<Disk>().Writing = path => throw new IOException(path);
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.Tap(GameDriver.PayButton);
        Game.WaitUntil(() =>
        {
            // A driven game is ahead of a disk that refuses.
            Session.Get<DiskQueue>().Wait();
            return Game.CanTap(ResultButton);
        });
        Assert.Equal("Purchase failed", Game.Text(ResultTitle));
        Assert.Equal(0, Purse.Diamonds);
        // The disk works again before the restart, so a leftover of the failed sale would now have
        // its chance to appear.
        Session.Get<Disk>().Writing = null;
        Assert.Equal(0, DiamondsAfterRestart());
    }

    [Fact]
    public void A_purchase_that_never_reached_the_save_is_delivered_at_the_next_start()
    {
        PlayerRuntimeData.SaveNow();
        // The save keeps the empty purse from the line above, and the diamonds bought next live
        // only in memory. After the restart they can come only from the record of the purchase.
        PlayerRuntimeData.ForbidSaveData = true;
        Buy("diamond_pack1");
        Assert.Equal(FirstPack, DiamondsAfterRestart());
    }

    [Fact]
    public void A_campaign_product_that_is_owed_is_handed_over_without_a_second_sale()
    {
        List<bool> outcomes = [];
        PurchaseManager.AddProductInitializePurchase("ticket", null);
        Game.Frames(2);
        // The player pays, but the product cannot be handed over: the first outcome is false and
        // the ticket stays owed.
        ServiceSwitches.Set(OutsideService.AppServices, ServiceCondition.Failing);
        Order();
        Game.TapAndSettle(GameDriver.PayButton);

        ServiceSwitches.SetAll(ServiceCondition.Normal);
        // The same order now succeeds without a tap on the pay button, because the owed ticket is
        // used.
        Order();
        Game.Seconds(1);
        Assert.Equal([false, true], outcomes);
        Assert.False(Game.IsShown("StoreDialog") || Game.IsShown("BuyResultDialog"));

        void Order() =>
            PurchaseManager.OnPurchaseClicked("ticket", (isSuccess, _, _) => outcomes.Add(isSuccess), true, null, "Ticket", null);
    }

    [Fact]
    public void Boosters_that_cost_too_much_are_bought_as_soon_as_the_diamonds_are_there()
    {
        Game.TapAndSettle("BoostersToggle");
        Game.TapAndSettle("booster105/BuyBtn");
        Assert.Contains("24", Game.Text("PromptPanel/BG/DescriptionTxt"));
        Game.TapAndSettle("PromptPanel/BG/EnterBtn");
        Buy("diamond_pack1");
        Buy("diamond_pack1");
        // The first pack gives 30, of which the boosters take 24 as soon as it arrives; the second
        // has no bonus and adds 20. That leaves 26 diamonds and three candies.
        Assert.Equal((FirstPack - 24 + 20, 3), (Purse.Diamonds, PropManager.GetPropCount((int)EProp.EP_PropCandy)));
    }

    /// <summary>
    /// Needs the shop open on the page of the product and ends with the result dialog closed; the
    /// last two seconds let the reward reach the purse.
    /// </summary>
    private void Buy(string product)
    {
        Game.TapAndSettle($"{product}/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
        Game.TapAndSettle(ResultButton);
        Game.Seconds(2);
    }

    /// <summary>
    /// Restarts the game on each call, so the purse holds only what was stored or delivered at the
    /// start. The second after the title leaves time for an owed delivery.
    /// </summary>
    private int DiamondsAfterRestart()
    {
        Game.Restart();
        Game.WaitForTitle();
        Game.Seconds(1);
        return Purse.Diamonds;
    }
}
