/*
 * Follows a player who is short of hearts, boosters or diamonds into the shop and back, from the
 * city's level panel and from a level. The tests set up a purse, tap nodes by their path and
 * compare shown texts with saved counts. A pack or bundle is bought with its own button and then
 * GameDriver.PayButton; whether BuyResultDialog must be confirmed afterwards depends on where the
 * player came from. Amounts carry over from step to step, so each tap relies on the ones before
 * it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tests.City.Panels;
using Harborbite.Tests.LevelUI;

namespace Harborbite.Tests.Shop;

public class ShopFromTheCityTests : CityPanelTest
{
    [Fact]
    public void Without_hearts_or_diamonds_the_way_leads_through_the_shop_and_back_to_the_level_panel()
    {
        OpenLevel(22);
        Purse = (0, 0);
        // The argument is a change, so this takes five hearts away; without one the method reads
        // the count. Five missing hearts cost 15, which is 3 each.
        PlayerRuntimeData.PlayerEnergy(-5);
        Game.TapAndSettle("Btns/Normal/PlayBtn");
        Assert.Equal("15", Game.Text("EnergyBuyPanel/BG/Buttons/BuyBtn/Price"));
        Game.TapAndSettle("EnergyBuyPanel/BG/Buttons/BuyBtn");
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
        Game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        // The first tap found no diamonds and led to the shop instead. The pack brings 30, and
        // this second tap spends 15 of them on hearts, which leaves 15.
        Game.TapAndSettle("EnergyBuyPanel/BG/Buttons/BuyBtn");
        Game.Seconds(2);
        Assert.Equal(5, PlayerRuntimeData.PlayerEnergy());
        Assert.Equal(15, Purse.Diamonds);
        Assert.Equal("5", Game.Text("PowerCountTxt"));
        Assert.True(Game.CanTap("Btns/Normal/PlayBtn"));
    }

    [Fact]
    public void Diamonds_from_a_second_visit_are_told_of_and_counted_and_pay_for_the_offer_that_has_waited()
    {
        OpenLevel(22);
        Purse = (0, 0);
        Game.TapAndSettle("booster100202");
        Game.TapAndSettle("PurchaseItemDialog/BG/EnterBtn");
        Game.TapAndSettle("ShopPanel/BG/CloseBtn");

        // The offer stays open beneath the closed shop. This visit starts from the status bar, so
        // confirming the result leaves the shop open, and it has to be closed by hand below.
        Game.TapAndSettle("AddDiamonsBtn");
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
        Game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        Game.Seconds(2);
        Assert.Equal("30", Game.Text("DiamonsTxt"));

        Game.TapAndSettle("ShopPanel/BG/CloseBtn");
        Game.TapAndSettle("PurchaseItemDialog/BG/EnterBtn");
        // 30 diamonds less 27 for three boosters leave 3.
        Assert.Equal((3, 3), (Purse.Diamonds, PropManager.GetPropCount((int)EProp.EP_PropSpeed)));
    }

    [Fact]
    public void Boosters_that_come_with_the_diamonds_for_them_are_not_bought_once_more()
    {
        Game.EnterBareCity(new LevelStart(22));
        Purse = (0, 0);
        Open("ShopPanel");
        Game.TapAndSettle("BoostersToggle");
        Game.TapAndSettle("booster103/BuyBtn");
        // The purse is empty, so this purchase is left undone. The bundle bought next brings 50
        // diamonds and three snacks; were the first purchase made up for afterwards, fewer than 50
        // would be left.
        Game.TapAndSettle("PromptPanel/BG/EnterBtn");
        Game.TapAndSettle("BundlesToggle");
        Game.TapAndSettle("bundle1/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
        Assert.Equal((50, 3), (Purse.Diamonds, PropManager.GetPropCount((int)EProp.EP_PropSnack)));
    }

    [Fact]
    public void A_double_click_on_boosters_buys_one_pack_and_a_later_click_another()
    {
        Game.EnterBareCity(new LevelStart(22));
        Purse = (0, 100);
        StoreInfo pack = CDManager.Table<StoreInfoTable>().StoreInfo.Find(row => row.itemId == (int)EProp.EP_PropSpeed)!;
        string buyButton = $"booster{pack.id}/BuyBtn";
        Open("ShopPanel");
        Game.TapAndSettle("BoostersToggle");
        DoubleClick(buyButton);
        Assert.Equal(100 - pack.price, Purse.Diamonds);
        // Half a second on, a click counts as a new purchase and no longer as part of the double
        // click.
        Game.Seconds(0.5);
        Game.TapAndSettle(buyButton);
        Assert.Equal(100 - 2 * pack.price, Purse.Diamonds);
    }

    [Fact]
    public void A_discount_of_the_store_table_is_shown_and_charged_by_the_quick_buy()
    {
        const int Speed = (int)EProp.EP_PropSpeed;
        StoreInfoTable store = CDManager.Table<StoreInfoTable>();
        int place = store.StoreInfo.FindIndex(row => row.itemId == Speed);
        int flag = (int)StoreInfoTable.StoreItemFlag.Discount80;
        // The row keeps its id and place but gets a known price: 30 at Discount80 comes to 24,
        // exactly what is in the purse, so the full price could not be paid.
        store.StoreInfo[place] = new StoreInfo { id = store.StoreInfo[place].id, itemId = Speed, itemCount = 3, price = 30, flag = flag };
        store.MakeDirectory();
        OpenLevel(22);
        Purse = (0, 24);
        Game.TapAndSettle("booster100202");
        Assert.Equal(("x3", "24"), (Game.Text("PropPart/CountTxt"), Game.Text("BuyPropBtn/Price")));
        Game.TapAndSettle("PurchaseItemDialog/BG/EnterBtn");
        Assert.Equal((0, 3), (Purse.Diamonds, PropManager.GetPropCount(Speed)));
    }

    [Fact]
    public void The_price_of_hearts_follows_the_refill_and_the_panel_goes_when_they_are_full()
    {
        Game.EnterBareCity(new LevelStart(22));
        PlayerRuntimeData.PlayerEnergy(-2);
        Open("EnergyBuyPanel");
        // Two hearts were missing when the panel opened. One comes back, so the price must fall to
        // that of a single heart, 3, while the panel is on screen.
        PlayerRuntimeData.PlayerEnergy(1);
        Game.Frames();
        Assert.Equal("3", Game.Text("EnergyBuyPanel/BG/Buttons/BuyBtn/Price"));
        PlayerRuntimeData.PlayerEnergy(1);
        Game.WaitUntilGone("EnergyBuyPanel", 1);
    }
}

public class ShopFromALevelTests : LevelScreensTest
{
    private const string QuickBuyButton = "PurchaseItemDialog/BG/EnterBtn";

    [Fact]
    public void A_discounted_quick_buy_gets_the_shown_count_at_the_shown_price_by_way_of_the_shop()
    {
        Play(level: 22);
        Game.Seconds(10);
        Offer(EProp.EP_PropCandy, cost: 17);
        Assert.Equal(("x3", "17"), (Game.Text("PropPart/CountTxt"), Game.Text("BuyPropBtn/Price")));
        Game.TapAndSettle(QuickBuyButton);
        // The offer is not tapped again: once the pack is paid for, its 30 diamonds pay the 17 and
        // 13 remain.
        BuySmallestPack();
        Assert.Equal((30 - 17, 3), (PlayerRuntimeData.PlayerDiamons(), Owned(EProp.EP_PropCandy)));
        Assert.False(Game.IsShown("ShopPanel"));
        Assert.False(Game.IsShown("BuyResultDialog"));
        Assert.True(Game.IsShown("BuyResultPart"));
        Game.TapAndSettle("AddDiamonsBtn");
        Assert.False(Game.IsShown("ShopPanel"));
    }

    [Fact]
    public void A_cancelled_pack_returns_to_the_offer_and_a_bundle_in_its_place_keeps_the_level_waiting()
    {
        Play();
        Game.Seconds(10);
        Game.TapAndSettle("PropSockBtn");
        Game.TapAndSettle(QuickBuyButton);
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.TapAndSettle("StoreDialog/BG/CancelBtn");
        Game.TapAndSettle("BuyResultDialog/BG/EnterBtn");

        Game.TapAndSettle(QuickBuyButton);
        Game.TapAndSettle("BundlesToggle");
        Game.TapAndSettle("bundle1/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
        Game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        // A bundle does not complete the offer: its 50 diamonds stay whole, and the level stays
        // paused until the shop is closed.
        Assert.Equal(EGameStatus.EGSPaused, Status);
        Assert.Equal(50, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(3, Owned(EProp.EP_PropSnack));
        Game.TapAndSettle("ShopPanel/BG/CloseBtn");
        Assert.Equal(EGameStatus.EGSRunning, Status);
    }

    [Fact]
    public void The_shop_recommends_the_smallest_pack_that_pays_for_the_quick_buy()
    {
        Play(level: 22);
        // Without this, pack 1 brings 30 diamonds, as in the tests above, and would pay for 24.
        // With it set, pack 2 is the smallest that does, and no other of the six may glow.
        PlayerRuntimeData.SetShopFirstBuy(1, true);
        Game.Seconds(10);
        Offer(EProp.EP_PropCandy, cost: 24);
        Game.TapAndSettle(QuickBuyButton);
        Assert.Equal([2], Enumerable.Range(1, 6).Where(pack => Game.IsShown($"diamond_pack{pack}/Glow")));
    }

    [Fact]
    public void The_pause_screen_knows_what_was_bought_in_the_shop_meanwhile()
    {
        Play(level: 22, diamonds: 54);
        Game.Seconds(10);
        Game.TapAndSettle("PauseBtn");
        Game.TapAndSettle("booster100202");
        Game.TapAndSettle("AddDiamonsBtn");
        Game.TapAndSettle("BoostersToggle");
        Game.TapAndSettle("booster109/BuyBtn");
        Game.TapAndSettle("ShopPanel/BG/CloseBtn");
        Game.TapAndSettle("PurchaseItemDialog/BG/CloseBtn");
        // The pause screen was up before the purchase, so its count has to be brought up to date.
        // With three in stock, a tap on the booster no longer offers to buy it.
        Assert.Equal("3", Game.Text("booster100202/ItemCountImg"));

        Game.TapAndSettle("booster100202");
        Assert.False(Game.IsShown("PurchaseItemDialog"));
    }

    [Fact]
    public void How_a_purchase_has_ended_is_read_before_the_status_bar_leads_anywhere_else()
    {
        const string Hearts = "BGImg/PowerBGImg";
        Play();
        Game.Seconds(10);
        Game.TapAndSettle("PropSockBtn");
        Game.TapAndSettle(QuickBuyButton);
        Assert.True(Game.CanTap(Hearts));
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.TapAndSettle("StoreDialog/BG/CancelBtn");
        Assert.True(Game.IsShown("BuyResultDialog"));
        Assert.False(Game.CanTap(Hearts));
    }

    [Fact]
    public void A_lost_level_goes_on_with_diamonds_from_the_shop_once_the_result_is_read()
    {
        Play(limits: new Limits { timer = 10 });
        Game.TapAndSettle("RescuedBtns/BuyItemBtn");
        BuySmallestPack();
        Game.Seconds(3);
        Assert.Equal(EGameStatus.EGSWaitFinish, Status);
        Game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        Assert.Equal(EGameStatus.EGSRunning, Status);
        // The time booster costs 9 and is used up at once, so none is left in stock.
        Assert.Equal(30 - 9, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(0, Owned(EProp.EP_PropAddTime));
    }

    /// <summary>
    /// Opens the dialog directly with a price of the caller's choosing, so the expected amounts are
    /// known, and gives it a second to appear before the next tap.
    /// </summary>
    private void Offer(EProp booster, int cost)
    {
        PurchaseItemDialog.Offer((int)booster, cost, QuickBuyType.FromPauseGame);
        Game.Seconds(1);
    }

    /// <summary>
    /// Stops at the payment and leaves the result unconfirmed, because the callers check what
    /// happens from there.
    /// </summary>
    private void BuySmallestPack()
    {
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.TapAndSettle(GameDriver.PayButton);
    }
}
