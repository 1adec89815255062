/*
 * Checks buying upgrades, from the taps on the restaurant's panel down to what the save holds.
 * Most tests set the purse and the table's prices first, open the panel on a bare city, and
 * compare level and purse after the purchase; several restart the game to see what was kept. The
 * first device list entry after the plates, called Oven here, is the usual subject. A few tests
 * leave the panel out and call Upgrade or UpgradeAdvice directly, to go through whole lists of
 * purchases.
 */
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Text;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City.Panels;

public sealed class UpgradeTests : CityPanelTest
{
    private const string Panel = "DeviceUpgradePanel_1";
    private const string OvenCard = "Device_2/UpgradableObject";
    private const string BuyButton = "GoldUpgradeBtn";

    /// <summary>
    /// Looked up anew at each use, so that after a restart it reflects the loaded save and not an
    /// object from before. Entry 1 of the list belongs to the card Device_2.
    /// </summary>
    private static Upgrade Oven => Upgrade.DevicesOf(1)[1];

    [Fact]
    public void A_double_click_buys_once_and_the_next_level_has_the_better_oven()
    {
        Purse = (1000, 0);
        // Has to be read before the purchase, because afterwards the oven stands at another level
        // with a price of its own.
        int price = Oven.CostGold;
        OpenLevel(4);
        Game.TapAndSettle("Btns/Normal/UpgradeBtn");
        Game.TapAndSettle("DeviceToggle");
        Game.TapAndSettle(OvenCard);
        // The time has one value because this step leaves it as it is; the portions have two, from
        // 2 to 4.
        Assert.Equal(["Cooking time", "2s", "Portions", "2", "4"], Game.Texts("UpdateBenefitInfo"));

        DoubleClick(BuyButton);
        Game.Seconds(2);
        Assert.Equal((2, 1000 - price), (Oven.Level, Purse.Gold));
        Assert.Equal($"{1000 - price}", Game.Text("GoldsBGImg/GoldsTxt"));
        Assert.True(Game.IsShown($"{OvenCard}/ItemStars/Star2/Lit"));

        Game.TapAndSettle($"{Panel}/BG/CloseBtn");
        Game.TapWhenReady("Btns/Normal/PlayBtn");
        Game.WaitForScene(Common.GameScene1Name);
        Game.Frames(2);
        Assert.Contains(Scenes.FindAll<TmDevice>(), device => device.DeviceGameID == Oven.Number && device.GetItemLevel() == 2);
    }

    [Fact]
    public void Quitting_as_the_price_is_paid_keeps_both_the_step_and_the_payment()
    {
        Purse = (Oven.CostGold, 0);
        OpenOven();
        // No wait follows the tap: the restart comes at once, so level and payment must both have
        // been saved by then. The purse held exactly the price, which is why 0 is left.
        Game.Tap(BuyButton);
        Restart();
        Assert.Equal((2, 0), (Oven.Level, Purse.Gold));
    }

    [Fact]
    public void A_drag_that_ends_or_begins_on_the_button_buys_nothing()
    {
        Purse = (1000, 0);
        OpenOven();
        // Both directions are tried, because a press counts as a purchase only if it begins and
        // ends on the button.
        Game.Drag("BG/Icons", BuyButton);
        Game.Drag(BuyButton, "BG/Icons");
        Game.Seconds(1);
        Assert.Equal((1, 1000), (Oven.Level, Purse.Gold));
    }

    /// <summary>
    /// The step costs 60 gold and, if switched on, 3 diamonds. From 100 and 5 that leaves 40 and 2.
    /// With too few diamonds the shop opens, whether or not gold is short as well; with only gold
    /// missing the coin dialog comes. Nothing is taken in those cases.
    /// </summary>
    [Theory]
    [InlineData(false, 100, 0, "60", null, 40, 0)]
    [InlineData(true, 100, 5, "60 3", null, 40, 2)]
    [InlineData(true, 100, 2, "60 3", Common.ShopPanel, 100, 2)]
    [InlineData(true, 10, 2, "60 3", Common.ShopPanel, 10, 2)]
    [InlineData(true, 10, 5, "60 3", Common.NotEnoughCoinDialog, 10, 5)]
    public void Diamonds_are_asked_only_while_they_are_switched_on(
        bool isOn, int gold, int diamonds, string price, string? wayOut, int goldLeft, int diamondsLeft)
    {
        Global.IsNeedDiamondUpgrade = isOn;
        // Entry 0 is the price of the step from level 1 to level 2.
        Oven.Row.upgradeGold[0] = 60;
        Oven.Row.upgradeDiamond[0] = 3;
        Purse = (gold, diamonds);
        OpenOven();
        Assert.Equal(price, string.Join(' ', Game.Texts($"{OvenCard}/ItemInfoGoldImg")));
        Assert.Equal(gold < 60, Warns("GoldsTxt"));
        if (isOn)
            Assert.Equal(diamonds < 3, Warns("diamondTxt"));

        Game.TapAndSettle(BuyButton);
        Assert.Equal(wayOut is null ? 2 : 1, Oven.Level);
        Assert.Equal((goldLeft, diamondsLeft), Purse);
        // A null way out stands for a completed purchase, after which the upgrade panel itself
        // must still be there.
        Assert.True(Game.IsShown(wayOut ?? Panel));
    }

    /// <summary>
    /// 700 of the 1000 gold are missing, which at 100 gold a diamond makes 7; the step's own 3
    /// bring it to 10, so 50 falls to 40 and the gold to 0. Quitting after 0 seconds tests that
    /// this is saved at once, after 2 that the second click took nothing more.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void The_exchange_adds_the_steps_own_diamonds_and_outlasts_a_double_click_and_quitting(double secondsToQuit)
    {
        CDManager.Put(new CityInfoTable { Rows = [new() { id = 1, regions = [new() { id = 1, exchangeRate = 100 }] }] });
        Global.IsNeedDiamondUpgrade = true;
        Oven.Row.upgradeGold[0] = 1000;
        Oven.Row.upgradeDiamond[0] = 3;
        Purse = (300, 50);
        OpenOven();
        Game.TapAndSettle(BuyButton);
        DoubleClick("EnterBuyBtn");
        Game.Seconds(secondsToQuit);
        Restart();
        Assert.Equal(2, Oven.Level);
        Assert.Equal((0, 40), Purse);
    }

    [Fact]
    public void A_price_stops_warning_when_gold_arrives_from_elsewhere()
    {
        Purse = (0, 0);
        OpenOven();
        // The same label is kept over the change of purse, so its colour has to follow without the
        // dialog being opened again.
        Label price = Game.Find<Label>($"{BuyButton}/Price/GoldsTxt");
        Assert.Equal(Global.NotEnoughMoney, price.Color);

        Purse = (Oven.CostGold, 0);
        Game.Frames();
        Assert.Equal(Color.White, price.Color);
    }

    [Fact]
    public void A_plate_drops_on_its_card_and_leaving_the_page_ends_that_at_once()
    {
        const string Plates = "Device_1/UpgradableObject";
        Purse = (1000, 0);
        Game.EnterBareCity(new LevelStart(4));
        Open(Panel);
        Game.TapAndSettle(Plates);
        Game.Tap(BuyButton);
        // Looks while the plate is still falling: the new star and the next recommendation must
        // wait until it has landed.
        Game.WaitFor("UpgradeAnim/Image");
        Assert.False(Game.IsShown($"{Plates}/ItemStars/Star2/Lit") || Game.IsShown($"{Plates}/RecommendTip"));
        Assert.Equal(Upgrade.DevicesOf(1)[0].GetStoreSprite(2), Game.Find<Image>("UpgradeAnim/Image").Sprite);

        // Sets the toggles directly, without time for the fall to finish. Leaving the page must
        // end it and show the final state: the star is lit and the recommendation has moved on to
        // the oven.
        Game.Find<Toggle>("IngredientToggle").IsOn = true;
        Game.Find<Toggle>("DeviceToggle").IsOn = true;
        Assert.False(Game.IsShown("UpgradeAnim/Image"));
        Assert.True(Game.IsShown($"{Plates}/ItemStars/Star2/Lit") && Game.IsShown($"{OvenCard}/RecommendTip"));
    }

    [Fact]
    public void A_new_ingredient_loses_its_lock_once_when_its_page_is_first_seen()
    {
        const string Cream = "Ingredient_2/UpgradableObject";
        Game.EnterCity(keys: 1);
        Game.WaitForQuietMap();
        Open(Panel);
        Game.Tap("IngredientToggle");
        // Just after the page appears, the second ingredient still shows its lock, although it can
        // be bought by now; the lock goes only in the seconds that follow.
        Assert.Equal(
            [false, true, true], Enumerable.Range(1, 3).Select(number => Game.IsShown($"Ingredient_{number}/UpgradableObject/LockBtn")));
        Game.Seconds(2.5);
        Assert.Equal(Vector2.One, Game.Find($"{Cream}/UpgradeBtn").Scale);
        Assert.True(Game.IsShown($"{Cream}/ItemInfoGoldImg") && Game.IsShown("Ingredient_3/UpgradableObject/LockBtn"));

        Game.Restart();
        Game.EnterCity();
        Game.WaitForQuietMap();
        Open(Panel);
        // No waiting this time: the lock must be gone from the start, so its removal has to be
        // remembered across the restart.
        Game.Tap("IngredientToggle");
        Assert.False(Game.IsShown($"{Cream}/LockBtn"));
    }

    [Theory]
    [InlineData(1, 10)]
    [InlineData(2, 0)]
    public void A_restaurant_sells_upgrades_as_soon_as_its_first_level_is_open(int city, int keys)
    {
        Game.EnterCity(city, keys);
        // A player with this many keys has reached level keys + 1. With 10 keys that is level 11:
        // an upgrade with minLevel 11 is open, and one with 12 is locked.
        int newest = PlayerRuntimeData.GetRegionId(city, keys + 1);
        List<Upgrade> shelf = [.. Upgrade.DevicesOf(newest), .. Upgrade.IngredientsOf(newest)];
        Assert.All(shelf, upgrade => Assert.Equal(upgrade.Row.minLevel > keys + 1, upgrade.IsLocked));
        Assert.Contains(shelf, upgrade => !upgrade.IsLocked);
    }

    [Fact]
    public void A_device_with_one_level_is_not_for_sale_even_in_a_save_that_had_raised_it()
    {
        const int TeaHouse = 7;
        Game.EnterBareCity(new LevelStart(89, City: 2) { Upgrades = Upgrades.Full });
        Assert.Equal(1, Cabinet().Level);
        Assert.True(Cabinet().IsAtMax);

        // Writes a level into the save that the device does not have; after loading, it must still
        // count as 1. Worlds start at 0, so entry 1 is city 2.
        PlayerRuntimeData.SaveDataRef!.PlayerWorldInfos.Worlds[1].Shops.Single(shop => shop.ID == TeaHouse).Devices[^1].Level = 3;
        Restart();
        Assert.Equal(1, Cabinet().Level);

        static Upgrade Cabinet() => Upgrade.DevicesOf(TeaHouse)[^1];
    }

    [Theory]
    [InlineData(8, 7, 8)]
    [InlineData(17, 7, 9)]
    [InlineData(25, 12, 13)]
    public void Ingredients_that_rise_together_cost_the_same_whichever_is_bought(int restaurant, int first, int last)
    {
        Game.EnterBareCity(new LevelStart(1, City: CDManager.Table<CityInfoTable>().GetCityFromRegion(restaurant)));
        Purse = (100000, 0);
        List<Upgrade> group = Upgrade.IngredientsOf(restaurant).FindAll(upgrade => first <= upgrade.Number && upgrade.Number <= last);
        // The companions do not include the ingredient itself, so a group of two has 1 each and a
        // group of three has 2.
        Assert.All(group, upgrade => Assert.Equal(group.Count - 1, upgrade.Companions.Count));
        int[] costs = [Cost(group), Cost(Enumerable.Reverse(group))];
        Assert.Equal(costs[0], costs[1]);

        // Returns the gold spent on raising the whole group in the given order. The purse is not
        // refilled between the two runs, so the difference is taken within each.
        int Cost(IEnumerable<Upgrade> order)
        {
            PlayerRuntimeData.MakeShopInfoIfNull(restaurant);
            int before = Purse.Gold;
            foreach (Upgrade upgrade in order)
            {
                // Buy does the work in the condition, and the price is read afresh for each step;
                // false ends the loop.
                while (upgrade.Buy(upgrade.CostGold, 0))
                {
                }
            }
            Assert.All(group, upgrade => Assert.True(upgrade.IsAtMax));
            // Puts the ingredients back to level 1, so that the second order starts where the
            // first did.
            PlayerRuntimeData.Restaurant(restaurant)!.Ingredients.ForEach(ingredient => ingredient.Level = 1);
            return before - Purse.Gold;
        }
    }

    [Fact]
    public void The_cards_of_ingredients_that_rise_together_turn_together()
    {
        Game.EnterBareCity(Places.LevelOf(8));
        Purse = (100000, 0);
        Open($"{Common.DeviceUpgradePanel}8");
        Game.Find<Toggle>("IngredientToggle").IsOn = true;
        Game.TapAndSettle("Ingredient_7/UpgradableObject");
        Game.Tap(BuyButton);
        Game.Seconds(4);
        List<UpgradableObject> cards = Scenes.FindAll<UpgradableObject>();
        // Ingredients 7 and 8 of this restaurant rise together, so one purchase must bring two
        // cards to level 2. The next check holds the level each card shows against the real one.
        Assert.Equal(2, cards.Count(card => card.Upgrade.Level == 2));
        Assert.All(cards, card => Assert.Equal(card.Upgrade.Level, card.ItemLevel));
    }

    [Fact]
    public void Nothing_is_paid_for_a_step_that_is_refused()
    {
        Purse = (1000, 0);
        OpenOven();
        // Removes the saved devices behind the open dialog, so that the purchase fails after the
        // button could already be tapped.
        PlayerRuntimeData.SaveDataRef!.PlayerWorldInfos.Worlds[0].Shops[0].Devices.Clear();
        Game.TapAndSettle(BuyButton);
        Assert.Equal((1000, 0), Purse);
    }

    /// <summary>
    /// 45 of the 60 gold are missing. At 20 gold a diamond that is 2.25, rounded up to 3, so 5
    /// diamonds fall to 2 and the gold to 0. With 2 diamonds, or with a rate of 0, nothing is
    /// bought and the purse stays as it was.
    /// </summary>
    [Theory]
    [InlineData(20, 5, 2, 0, 2)]
    [InlineData(20, 2, 1, 15, 2)]
    [InlineData(0, 5, 1, 15, 5)]
    public void Missing_gold_is_paid_in_diamonds_if_there_is_a_rate_and_enough_of_them(
        int rate, int diamonds, int level, int goldLeft, int diamondsLeft)
    {
        CDManager.Put(new CityInfoTable { Rows = [new() { id = 1, regions = [new() { id = 1, exchangeRate = rate }] }] });
        Oven.Row.upgradeGold[0] = 60;
        Purse = (15, diamonds);
        OpenOven();
        Game.TapAndSettle(BuyButton);
        Assert.Equal("15/60", Game.Text("Info/Text"));

        Game.Find<NotEnoughCoinDialog>(Common.NotEnoughCoinDialog).UpGradeItem();
        Game.Seconds(2);
        Assert.Equal(level, Oven.Level);
        Assert.Equal((goldLeft, diamondsLeft), Purse);
        Assert.Equal(level == 2, Game.IsShown($"{OvenCard}/ItemStars/Star2/Lit"));
    }

    [Fact]
    public void The_advice_goes_by_level_then_by_the_tables_order_then_by_price()
    {
        Purse = (100000, 0);
        Game.EnterBareCity(new LevelStart(3));
        List<Upgrade> all = Upgrade.IngredientsOf(1)[..3];
        // The third is recommended from level 4 and so comes first. The other two share level 5,
        // where the lower price, 10 against 20, puts the second before the first.
        all[0].Row.recomLevels[0] = 5;
        all[1].Row.recomLevels[0] = 5;
        all[2].Row.recomLevels[0] = 4;
        all[0].Row.upgradeGold[0] = 20;
        all[1].Row.upgradeGold[0] = 10;

        List<int> order = [];
        List<Upgrade> page = Upgrade.IngredientsOf(1)[..5];
        // Asks for advice again after each purchase. An index outside the page gives null and ends
        // the loop, as does a refused purchase.
        while (page.ElementAtOrDefault(UpgradeAdvice.GetRecomentItemIndex(page)) is { } next && next.Buy(next.CostGold, 0))
            order.Add(next.Number);
        Assert.Equal([3, 2, 1], order[..3]);
        Assert.Equal(6, order.Count);
    }

    [Fact]
    public void The_first_page_is_one_with_something_left_and_a_full_kitchen_is_recorded()
    {
        Purse = (100000, 0);
        Game.EnterBareCity(new LevelStart(10));
        // The same kitchen opens on ingredients when advice 2 is passed and on devices without
        // arguments. The purchases below then use up one page after the other; with nothing left
        // on either, devices come first again and the restaurant is recorded as full.
        Assert.False(OpensOnDevices(new(Restaurant: 1, Advice: 2)));
        Assert.True(OpensOnDevices());

        BuyAll(Upgrade.DevicesOf(1));
        Assert.False(OpensOnDevices());

        BuyAll(Upgrade.IngredientsOf(1));
        Assert.True(OpensOnDevices());
        Assert.Equal(1, PlayerRuntimeData.SaveDataRef!.StoreDic!["1"]);
    }

    /// <summary>
    /// Devices cost 30 and ingredients 40. A goal of gold leads to ingredients and a goal of dishes
    /// to devices, if the purse allows it. With 39 only devices can be paid, so they are suggested
    /// for either goal; with 29 nothing can, and the hint stays away.
    /// </summary>
    [Theory]
    [InlineData(false, 100000, "Device")]
    [InlineData(true, 100000, "Ingredient")]
    [InlineData(true, 39, "Device")]
    [InlineData(false, 39, "Device")]
    [InlineData(true, 29, null)]
    public void A_level_speaks_of_upgrades_if_one_that_helps_there_can_be_paid_and_leads_to_it(bool isForGold, int gold, string? kind)
    {
        Purse = (gold, 0);
        Upgrade.DevicesOf(1).ForEach(upgrade => upgrade.Row.upgradeGold[0] = 30);
        Upgrade.IngredientsOf(1).ForEach(upgrade => upgrade.Row.upgradeGold[0] = 40);
        CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 10, 1)!.goals = isForGold ? new() { gold = 100 } : new() { dishes = 10 };
        OpenLevel(10);
        Assert.Equal(kind is not null, Game.IsShown("RuzAndTip/Normal"));
        if (kind is null)
            return;
        Game.TapAndSettle("Btns/Normal/UpgradeBtn");
        Assert.True(Game.IsShown($"{kind}Group"));
    }

    /// <summary>
    /// Takes two steps for each upgrade at a price of 1 gold, and fails if either is refused.
    /// </summary>
    private static void BuyAll(List<Upgrade> upgrades) => upgrades.ForEach(upgrade => Assert.True(upgrade.Buy(1, 0) && upgrade.Buy(1, 0)));

    /// <summary>
    /// Opens the panel, tells which page came up and closes it again, so that the next call sees a
    /// new choice. Exactly one of the two pages has to be showing.
    /// </summary>
    private bool OpensOnDevices(DeviceUpgradePanel.Args? args = null)
    {
        UIManager.OpenPanel(Panel, args?.ToParam());
        Game.Seconds(1.5);
        bool isDevices = Game.IsShown("DeviceGroup");
        Assert.NotEqual(isDevices, Game.IsShown("IngredientGroup"));
        Game.TapAndSettle($"{Panel}/BG/CloseBtn");
        return isDevices;
    }

    /// <summary>
    /// The parameter is the name of a price label on the button, not an amount.
    /// </summary>
    private bool Warns(string price) => Game.Find<Label>($"{BuyButton}/Price/{price}").Color == Global.NotEnoughMoney;

    private void OpenOven()
    {
        Game.EnterBareCity(new LevelStart(4));
        Open(Panel);
        Game.TapAndSettle(OvenCard);
    }
}
