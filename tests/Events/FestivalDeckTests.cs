/*
 * Plays through buying, trying and keeping decorations for the festival deck, with tokens as the
 * currency. Most tests drive the real buttons by their node paths and then compare PropManager's
 * counts and ActivityYachtData's skin index with exact numbers. OpenShop brings the game to the
 * shop with a given purse. The last two tests work on the tables and data directly, the final one
 * to hold the festival's income against the prices.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Home.Festival;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using static Harborbite.Playtest.Maps.FestivalWays;

namespace Harborbite.Tests.Events;

/// <summary>The decorations of the yacht's festival deck. Spot 1 has the tree.</summary>
public sealed class FestivalDeckTests : IDisposable
{
    private const string Shop = Common.ActivityYachtDecoShop, Navigation = Common.ActivityCurrencyGetNavigation;
    private const int Tree = 102101, Price = 110;

    /// <summary>
    /// The test framework makes a new instance for each test, so each has its own game, which
    /// Dispose ends.
    /// </summary>
    private readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_decoration_that_was_bought_by_taps_stands_on_the_deck_and_stays_there()
    {
        OpenShop(tokens: Price + 5);
        game.Tap($"{Shop}/BG/Items/DecoShopItem/BuyBtn");
        Assert.Equal((5, 1), (PropManager.GetPropCount(Tokens), PropManager.GetPropCount(Tree)));

        game.TapAndSettle($"{Shop}/BG/JumpBtn");
        game.WaitFor("FestivalMenu/Chooser");
        game.Seconds(3);
        // Spot 1 uses its skin 0, the tree; -1 says that nothing has been chosen for spot 2.
        Assert.Equal([0, -1], new[] { 1, 2 }.Select(ActivityYachtData.GetItemUseSkinIndexByID));
        Assert.True(game.IsShown("Spot1/FestivalTree"));
        game.TapWhenReady("HideBtn");
        game.TapWhenReady("ExitBtn");
        game.WaitForScene(Common.GetCitySceneName(1));

        game.Restart();
        game.WaitForTitle();
        Assert.Equal((0, 1), (ActivityYachtData.GetItemUseSkinIndexByID(1), PropManager.GetPropCount(Tree)));
    }

    [Fact]
    public void Quitting_right_after_a_purchase_loses_and_doubles_nothing()
    {
        OpenShop(tokens: Price + 5);
        game.Tap($"{Shop}/BG/Items/DecoShopItem/BuyBtn");
        // The first restart shows that the purchase was saved at once, the second that loading it
        // does not apply it again.
        for (int start = 0; start < 2; start++)
        {
            game.Restart();
            game.WaitForTitle();
            Assert.Equal((5, 1), (PropManager.GetPropCount(Tokens), PropManager.GetPropCount(Tree)));
        }
    }

    [Fact]
    public void Too_few_tokens_charge_nothing_and_lead_to_more()
    {
        OpenShop(tokens: Price - 20);
        // With an argument PlayerDiamons adds, without one it reads, so the difference sets the
        // purse to exactly 25.
        PlayerRuntimeData.PlayerDiamons(25 - PlayerRuntimeData.PlayerDiamons());
        game.Tap($"{Shop}/BG/Items/DecoShopItem/BuyBtn");
        game.WaitFor(Navigation);
        Assert.Equal((Price - 20, 0), (PropManager.GetPropCount(Tokens), PropManager.GetPropCount(Tree)));
        game.TapWhenReady($"{Navigation}/BG/Pack/BuyBtn");
        // The pack fills just the gap: 90 tokens and 25 diamonds become 110 tokens and 0 diamonds.
        // The decoration itself still has to be bought.
        Assert.Equal((Price, 0), (PropManager.GetPropCount(Tokens), PlayerRuntimeData.PlayerDiamons()));
        game.WaitUntilGone(Navigation);

        game.TapWhenReady($"{Shop}/BG/Items/DecoShopItem/BuyBtn");
        Assert.Equal((0, 1), (PropManager.GetPropCount(Tokens), PropManager.GetPropCount(Tree)));
        game.Seconds(1);
        // The items share one path, so the second is reached by its index. The purse is empty by
        // now, which brings the navigation up again.
        game.Tap(Scenes.FindAll<YachtDecoShopItem>()[1].Node.Child("BuyBtn"));
        game.WaitFor(Navigation);
        game.TapWhenReady("Item_Navigation_3/GoBtn");
        game.WaitFor(Common.ChristmasTaskPanel);
    }

    [Fact]
    public void The_festivals_pack_is_a_way_to_more_tokens_until_it_is_bought()
    {
        OpenShop(tokens: 0);
        game.Tap($"{Shop}/BG/Items/DecoShopItem/BuyBtn");
        game.TapWhenReady("Item_Navigation_4/GoBtn");
        game.WaitFor(Common.GiftShopCommonPanel2);
        game.TapAndSettle("Price/BuyBtn");
        game.TapAndSettle(GameDriver.PayButton);
        // A negative key means that the pack is no longer on offer.
        game.WaitUntil(() => BeCtrlGiftShopManager.Instance.GetTitleKeyByActivityName(FestivalActivityData.ActivityName) < 0);
    }

    [Fact]
    public void The_yacht_leads_to_its_festival_deck_while_there_is_a_festival()
    {
        game.EnterYacht();
        Assert.False(game.IsShown("FestivalBtn"));
        BeginFestival();
        // The yacht is entered anew after the festival has begun, and only then is the button
        // expected.
        game.ReturnToYacht();
        game.TapWhenReady("FestivalBtn");
        game.WaitFor("FestivalMenu/Buttons");
    }

    [Fact]
    public void On_the_deck_a_skin_is_tried_first_and_a_festival_that_ends_leads_back_to_the_city()
    {
        OpenShop(tokens: Price);
        game.TapAndSettle($"{Shop}/BG/JumpBtn");
        game.TapWhenReady("ChangeBtn");
        game.TapWhenReady("Items/FestivalSkin");
        game.Seconds(2);
        // The tree already stands there though nothing is paid; cancelling has to take it away and
        // leave the tokens alone.
        Assert.True(game.IsShown("Spot1/FestivalTree"));
        game.Tap("CancelBtn");
        game.Frames();
        Assert.False(game.IsShown("Spot1/FestivalTree"));
        Assert.Equal(Price, PropManager.GetPropCount(Tokens));

        game.Tap("Items/FestivalSkin");
        game.TapWhenReady("SureBtn");
        Assert.Equal((0, 0), (PropManager.GetPropCount(Tokens), ActivityYachtData.GetItemUseSkinIndexByID(1)));
        // One day more than the festival lasts, so it is over when the game comes back.
        game.Minimise(TimeSpan.FromDays(Days + 1));
        game.TapWhenReady($"{Common.GeneralPopUpDialog}/BG/EnterBtn");
        game.WaitForScene(Common.GetCitySceneName(1));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void A_festival_without_tokens_sells_nothing(int festival)
    {
        game.EnterCity();
        PropManager.AddProp(Tokens, 1000);
        Assert.Empty(ActivityYachtData.SkinsOf(festival));
        // The skin is borrowed from festival 0, since these festivals have none of their own.
        // Despite 1000 tokens the purchase has to be refused without a charge.
        Assert.False(ActivityYachtData.TryBuy(ActivityYachtData.SkinsOf(0)[0], festival));
        Assert.Equal(1000, PropManager.GetPropCount(Tokens));
    }

    /// <summary>The season pass adds 25 tokens to those of the map and the tasks.</summary>
    [Fact]
    public void One_festival_pays_for_three_decorations()
    {
        game.WaitForTitle();
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        ActivityTaskInfoTable tasks = CDManager.Table<ActivityTaskInfoTable>();
        IEnumerable<int> map = Enumerable.Range(1, levels.GetMaxLevelInCity(Map)).SelectMany(level =>
            new[] { levels.GetCheckPointReward(Map, level), levels.GetTreasureLevelIDs(Map, level) });
        int signIn = tasks.GetSignInID();
        int days = tasks.GetMaxDayByActIdx(1);
        // Three tasks a day, less the places that signing in takes up. With 14 days and 7 sign-ins
        // that is 42 - 7 = 35 drawn tasks, each counted with the reward of task 10011.
        int drawn = 3 * days - tasks.GetCompleteParam(signIn);
        int paid = map.Sum(TokensIn) + drawn * TokensIn(tasks.GetRewardID(10011)) + TokensIn(tasks.GetRewardID(signIn))
            + TokensIn(tasks.GetFinalRewardsID(1)) + 25;

        List<int> prices = [.. ActivityYachtData.SkinsOf(0).Select(skin => skin.typeActivity.quantity).Order()];
        Assert.Equal(8, prices.Count);
        // The income must reach the three cheapest decorations but not the four cheapest. InRange
        // includes both ends, hence the - 1.
        Assert.InRange(paid, prices.Take(3).Sum(), prices.Take(4).Sum() - 1);

        static int TokensIn(int package) => Reward.Package(package).Where(reward => reward.Item == Tokens).Sum(reward => reward.Count);
    }

    /// <summary>
    /// The tokens are added to those the player has. The exact counts in the tests hold because a
    /// new game brings none.
    /// </summary>
    private void OpenShop(int tokens)
    {
        game.EnterFestival();
        game.Seconds(2);
        PropManager.AddProp(Tokens, tokens);
        game.TapAndSettle("YachtDecoShopBtn");
    }
}
