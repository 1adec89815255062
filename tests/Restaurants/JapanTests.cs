/*
 * Taps through four kitchens, chosen by number through `Visit`, and compares rows as text. The
 * longer tests check what happens between stages: a full row holds back what is behind it, drinks
 * refill when a cup is free, and clocks stand still during a pause. They empty slots through
 * `DestroyCurrentProduct` to make room without a customer. After `GameLogicPauseClick` they call
 * `PausedContinueClick` before they play on.
 */
using Harborbite.Restaurants.Japan;

namespace Harborbite.Tests.Restaurants;

public sealed class JapanTests : KitchenPlay
{
    private const int Sushi = 14, Ramen = 15, Izakaya = 16, HotSpring = 17;

    /// <summary>
    /// The egg case shows how time picks the result: after about 1 second the tap takes nothing,
    /// some 1.5 seconds later it gives 7, an egg left for 4.3 seconds gives 8 and one left for 9
    /// seconds gives 9.
    /// </summary>
    [Theory]
    [InlineData(Sushi, "RicePot1 3 RicePot1 Seaweed RicePot1 Mat1 1.2 Mat1 Ginger Roe Roe Ginger", "SushiPlates", "1 2 5 16|1 2 16|1 16")]
    [InlineData(Sushi, "CitrusSoy SalmonBoard TunaBoard 3 SalmonTray SalmonTray TunaTray CitrusSoy", "Boat", "8 9 11")]
    [InlineData(Ramen, "Noodles 4 Pots1 2.2 Pots1 Seaweed FishCakes Pork", "Bowls", "1 2 4||")]
    [InlineData(Ramen, "Rice Prawns 3 TempuraPot1 LotusRoots LotusRoots", "TempuraBowls", "9 10 11|10 11|10")]
    [InlineData(Ramen, "Rice 0.1 LotusRoots Prawns 3 TempuraPot1", "TempuraBowls", "9 10 11|10|10")]
    [InlineData(Ramen, "Cups Teapot Cups 3 Teapot 3", "Coasters", "12 13|12 13|")]
    [InlineData(Izakaya, "Chicken Leeks Mushrooms Leeks Boards2 3 Grill 3 Grill", "Platters", "1 2 3 12|1 2 12|1 12")]
    [InlineData(Izakaya, "RiceBalls Gyozas 4 Pans1 Pans2 Pickles Pickles", "Plates", "6 8|6 7|")]
    [InlineData(HotSpring, "Beef 3 HotPots1 3 HotPots1 Enoki Tofu Mushrooms", "Bowls", "1 3 4||")]
    [InlineData(HotSpring, "Eggs 1 EggBaskets1 1.5 EggBaskets1 Eggs 4.3 EggBaskets1 Eggs 9 EggBaskets1", "EggBowls", "7|8|9")]
    public void Taps_build_the_dishes(int restaurant, string taps, string row, string slots)
    {
        Visit(restaurant);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Skewers_wait_on_their_boards_while_the_grill_is_busy_and_only_surplus_ones_are_lost()
    {
        Visit(Izakaya);
        Play("Chicken Boards1 Chicken Boards1 3");
        Assert.Equal(("1|1|1", "1|1|1"), (Contents("Boards"), Contents("Grate")));
        Assert.True(Game.IsShown("Grill/Sign"));

        // Each batch needs two taps on Grill, 3 seconds apart. The first batch goes to the
        // platters; the second is done but stays on the grate, as no platter is free.
        Play("Grill 3 Grill Boards1 3 Grill 3 Grill Boards1");
        Assert.Equal(("1 12|1 12|1 12", "1 12|1 12|1 12"), (Contents("Platters"), Contents("Grate")));

        // With one platter free the whole grate is cleared: one skewer is served and the other two
        // are lost.
        Shop.Row("Platters").Slots[1].DestroyCurrentProduct(IsDouble: false);
        Play("Grill");
        Assert.Equal(("1 12|1 12|1 12", "||"), (Contents("Platters"), Contents("Grate")));
    }

    [Theory]
    [InlineData(Izakaya, "Mugs")]
    [InlineData(Sushi, "SoupBowls")]
    public void A_drink_that_leaves_in_whatever_way_is_poured_again_but_not_while_the_level_is_paused(int restaurant, string cups)
    {
        Visit(restaurant);
        Play("wait");
        var slots = Shop.Row(cups).Slots;
        slots[0].DestroyCurrentProduct(IsDouble: true);
        slots[1].DestroyCurrentProduct(IsDouble: false);
        Play("0.5");
        Assert.All(slots.Take(2), cup => Assert.True(cup.Working));

        Shop.GameLogicPauseClick(true);
        // Longer than the 7.5 seconds of a "wait", so a pour that went on during the pause would
        // be finished.
        Game.Seconds(30);
        Assert.All(slots.Take(2), cup => Assert.True(cup.Working));
        Shop.PausedContinueClick();
        Play("wait");
        Assert.All(slots, cup => Assert.True(cup.IsReady));
    }

    [Fact]
    public void A_crab_is_only_cracked_while_a_bowl_waits_for_it()
    {
        Visit(HotSpring);
        // One crab fills all three bowls, so the second stays whole on the table until a bowl is
        // emptied.
        Play("Crabs 3 CrabPot1 CrabTable1 3 Crabs 3 CrabPot1 CrabTable1 3");
        Assert.Equal(("5|5|5", "5"), (Contents("CrabBowls"), Contents("CrabTable")));

        Shop.Row("CrabBowls").Slots[1].DestroyCurrentProduct(IsDouble: false);
        Play("CrabTable1 3");
        Assert.Equal(("5|5|5", ""), (Contents("CrabBowls"), Contents("CrabTable")));
    }

    [Fact]
    public void The_bubble_shows_the_egg_that_a_tap_would_take_and_holds_still_through_a_pause()
    {
        Visit(HotSpring);
        var bubble = Game.Find<SpringEggPotPopCtrl>("EggBaskets1");
        Play("Eggs 1");
        Assert.EndsWith("raw", bubble.Bubble.Sprite!.Name);

        Play("1.5");
        float closed = bubble.BaseGreenImg.Fill;
        Assert.EndsWith("soft", bubble.Bubble.Sprite!.Name);
        Shop.GameLogicPauseClick(true);
        Game.Seconds(30);
        Assert.Equal(closed, bubble.BaseGreenImg.Fill);
        Shop.PausedContinueClick();

        DoubleTap("EggBaskets1");
        Play("0.1");
        Assert.False(Game.IsShown("EggBaskets1/Bubble"));
    }

    [Fact]
    public void The_ladle_goes_from_bowl_to_bowl_and_home()
    {
        Visit(Sushi);
        var ladle = Game.Find("SoupPot/Ladle");
        Vector2 overPot = ladle.LocalPosition;
        HashSet<Vector2> stops = [];
        // The condition also does the sampling: each check notes where the ladle is, until it
        // disappears.
        Game.WaitUntil(() =>
        {
            stops.Add(ladle.LocalPosition);
            return !ladle.Active;
        });
        Vector2 pot = Game.Find("SoupPot").LocalPosition;
        // The ladle's position counts from the pot, so the pot's own position is taken off each
        // bowl's before the offset is added.
        Assert.All(Shop.Row("SoupBowls").Slots, bowl => Assert.Contains(bowl.Node.LocalPosition - pot + new Vector2(22, 50), stops));
        Assert.Contains(overPot, stops);
    }
}
