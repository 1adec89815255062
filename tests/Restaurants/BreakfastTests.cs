/*
 * Checks the breakfast kitchen, restaurant 6 in city 2: which taps fill a slot, which portion is
 * served first, how far things can be upgraded, and whether a level can be won. The theory leaves
 * its work to AssertFillsAndEmpties; the other tests start a level themselves and read its slots,
 * plates or upgrade levels.
 */
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.Restaurants;

public sealed class BreakfastTests() : KitchenPlay(London)
{
    private const int London = 2, Breakfast = 6, LastLevel = 60;
    private const int Coffee = 6020603, FruitSalad = 6020616;

    /// <summary>
    /// Order matters. Beans or a sausage that come before the egg do not reach the plate, so the
    /// second row ends with 1 alone; of jam and peanut butter, the first to reach the toast keeps
    /// the other off.
    /// </summary>
    [Theory]
    [InlineData("Eggs Sausages wait EggPans1 Mushrooms SausagePans1 Beans Beans", "EggPlates", "1 2 3 4")]
    [InlineData("Beans Sausages Eggs wait SausagePans1 EggPans1", "EggPlates", "1")]
    [InlineData("Sausages wait SausagePans1", "SausagePans", "2")]
    [InlineData("Toaster Jam wait PeanutButter Jam", "ToastPlates", "6 8")]
    [InlineData("Toaster wait Jam PeanutButter", "ToastPlates", "6 7")]
    public void Taps_fill_a_slot_that_can_be_emptied(string taps, string row, string ingredients) =>
        AssertFillsAndEmpties(LastLevel, taps, row, ingredients);

    [Fact]
    public void Any_bowl_serves_the_first_full_one_and_the_machine_its_first_coffee()
    {
        Game = GameDriver.InLevel(new LevelStart(LastLevel - 1, City: London)
        {
            Upgrades = Upgrades.Full,
            Change = level =>
            {
                level.orders.minWait = 60;
                level.orders.maxWait = 60;
                level.orders.fixedOrders = [[FruitSalad, Coffee]];
            },
        });
        // Bowl 3 is tapped, but bowl 1 is the one that empties; the coffee also comes from mug 1.
        Play("FruitMachine wait Bowls3 CoffeeMachine");

        Assert.Equal([true, false, false], Shop.Row("Bowls").Slots.Select(bowl => bowl.IsEmpty()));
        Assert.Equal([false, true, true], Shop.Row("Mugs").Slots.Select(mug => mug.IsReady));
    }

    [Fact]
    public void Everything_can_be_upgraded_although_the_numbers_have_a_gap()
    {
        Open(LastLevel, Upgrades.Full);

        Assert.All(Shop.Kitchen.Devices, device => Assert.Equal(3, PlayerRuntimeData.PlayerDeviceLevel(Breakfast, device.Number)));
        Assert.All(Shop.Kitchen.Ingredients, food => Assert.Equal(3, PlayerRuntimeData.PlayerIngredientLevel(Breakfast, food.Number)));
    }

    [Fact]
    public void Every_plate_is_on_the_menu_and_the_cook_wins_by_taps()
    {
        Game = GameDriver.InLevel(new LevelStart(LastLevel - 1, City: London) { Upgrades = Upgrades.Recommended });

        // A served plate may match any of the kitchen's dishes; a plate with no match fails.
        Assert.DoesNotContain(ServedPlates(), plate => !Shop.Kitchen.Dishes.Any(plate.Is));
        Assert.True(new Cook(Game, CookSkill.Good).Play().Won);
    }
}
