/*
 * Plays the fried fish kitchen by named taps and reads back what its rows, doors and counters
 * show. The base class gets the city `London`, supplies the taps and waits, and disposes the game.
 * Each test enters its own level, the first through `AssertFillsAndEmpties` and the others by
 * setting `Game`, which must come before `Play` or `Shop` is used.
 */
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Restaurants;

public sealed class FriedFishTests() : KitchenPlay(London)
{
    private const int London = 2, LastLevel = 30;
    private const int Cider = 6020501, Pudding = 6020510;

    [Theory]
    [InlineData("Chips Fish wait FishFryingPans1 Sauce Peas", "FishPans", "1 3")]
    [InlineData("Chicken wait ChickenFryingPans1 Sauce Sauce Chips Cabbage", "ChickenPans", "4 5 6")]
    [InlineData("Fish wait FishFryingPans1 Fish wait FishFryingPans1", "FishFryingPans", "1")]
    public void Taps_fill_a_slot_that_can_be_emptied(string taps, string row, string ingredients) =>
        AssertFillsAndEmpties(LastLevel, taps, row, ingredients);

    [Fact]
    public void Any_cup_serves_the_first_full_one_and_the_steamer_refills_behind_its_door()
    {
        Game = GameDriver.InLevel(new LevelStart(LastLevel - 1, City: London)
        {
            Upgrades = Upgrades.Full,
            Change = level =>
            {
                level.orders.minWait = 60;
                level.orders.maxWait = 60;
                // One order of three items matches the three serving taps below, so the product
                // count must end at 3.
                level.orders.fixedOrders = [[Pudding, Cider, Cider]];
            },
        });
        Play("PuddingMachine");
        Assert.True(Game.IsShown("PuddingMachine/Door"));
        Assert.Equal(0, Filled("PuddingSlots"));

        // The tap names PuddingSlots3, but it is the first slot that empties; two cider taps leave
        // only the third cup ready.
        Play("wait PuddingSlots3 CiderMachine CiderMachine");
        Assert.Equal([true, false, false], Shop.Row("PuddingSlots").Slots.Select(cup => cup.IsEmpty()));
        Assert.Equal([false, false, true], Shop.Row("CiderSlots").Slots.Select(cup => cup.IsReady));

        // Only the first slot is empty by now, so this batch brings the row from 2 back to 3.
        Play("PuddingMachine wait");
        Assert.False(Game.IsShown("PuddingMachine/Door"));
        Assert.Equal(3, Filled("PuddingSlots"));
        Assert.Equal(3, PlayerLevelData.CurProductCount);
    }

    [Fact]
    public void Every_plate_is_on_the_menu_and_the_cook_wins_by_taps()
    {
        Game = GameDriver.InLevel(new LevelStart(LastLevel - 1, City: London) { Upgrades = Upgrades.Recommended });

        Assert.DoesNotContain(ServedPlates(), plate => !Shop.Kitchen.Dishes.Any(plate.Is));
        Assert.True(new Cook(Game, CookSkill.Good).Play().Won);
    }
}
