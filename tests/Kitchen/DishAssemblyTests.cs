/*
 * Tests how ingredients become dishes in the made-up kitchen of TestKitchen: raw food gathers on a
 * board, is cooked or moved on, gets toppings, burns or is thrown away. Actions come either as
 * play scripts, which go through the stations, or as direct calls on Shop and on slots, which can
 * also ask for moves that must be refused. The burnt and abandoned counts in PlayerLevelData are
 * checked along with the food, since one event has to be counted once.
 */
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Restaurants;

namespace Harborbite.Tests.Kitchen;

public sealed class DishAssemblyTests : TestKitchen
{
    private const int Pizza = 6010303;

    [Fact]
    public void Raw_food_stays_where_it_is_until_it_makes_a_dish()
    {
        Play("Dough Board1");
        // Dough alone makes no dish, so both ways into the oven return false, and the refusal must
        // leave board, oven and plates untouched.
        Assert.False(Shop.CookFreshProductToRealProduct(Slot("Board"), Slot("Oven")));
        Assert.False(Shop.PutPreFreshContainToTargetFreshContain(Slot("Board"), Slot("Oven")));
        Assert.True(Slot("Board").HaveFreshIngredient(Dough));
        Assert.Equal(0, Filled("Oven"));
        Assert.Equal(0, Filled("Plates"));

        // The second cheese is ignored: a dish takes an ingredient once. Even complete, the food
        // stays raw and not ready until the board is tapped, which moves it to a plate as a
        // finished dish.
        Play("Cheese Cheese wait");
        Assert.Equal([Dough, Cheese], Slot("Board").GetFreshProductIDList());
        Assert.False(Slot("Board").IsReady);

        Play("Board1");
        Assert.False(Slot("Board").IsFreshProduct);
        Assert.True(Slot("Plates").IsReady);
        Assert.Equal(Pizza, Slot("Plates").GetIngredientGroupID());
    }

    [Fact]
    public void An_oven_with_its_own_timer_takes_a_raw_dish_cooks_it_in_place_and_burns_it()
    {
        var oven = Slot("Oven");
        Play("Dough Cheese Dough Cheese");
        Assert.True(Shop.PutPreFreshContainToTargetFreshContain(Slot("Board"), oven));
        // The oven is taken, so the second raw dish stays on its board.
        Assert.False(Shop.PutPreFreshContainToTargetFreshContain(Slot("Board", 1), oven));
        Assert.Equal(1, Filled("Board"));
        Assert.True(oven.IsFreshProduct);
        Assert.False(oven.IsReady);

        // Source and target are the same slot, which starts the cooking in place.
        Assert.True(Shop.CookFreshProductToRealProduct(oven, oven));
        Game.Seconds(60);
        Assert.Equal(Pizza, oven.GetIngredientGroupID());
        Assert.False(oven.IsFreshProduct);
        Assert.True(oven.IsReady);

        // Burning twice must still count as one.
        oven.SetAllProductOnBurn();
        oven.SetAllProductOnBurn();
        Assert.True(oven.ProductIsBurned());
        Assert.Equal(1, PlayerLevelData.CurBurnedCount);
        Assert.Equal(0, PlayerLevelData.CurAbandonCount);
    }

    /// <summary>
    /// The grill counts each burnt item, the pan counts one for the whole dish: the same three
    /// ingredients give 2 and 1. Sauce does not burn in either, and nothing burns in the oven or on
    /// plates.
    /// </summary>
    [Theory]
    [InlineData("Grill", new[] { Pepper, Dough, Sauce }, 2, 2)]
    [InlineData("Grill", new[] { Sauce, Pepper }, 1, 1)]
    [InlineData("Pan", new[] { Pepper, Dough, Sauce }, 2, 1)]
    [InlineData("Oven", new[] { Pepper }, 0, 0)]
    [InlineData("Plates", new[] { Pepper }, 0, 0)]
    public void Only_what_burns_is_counted_as_burnt(string row, int[] ingredients, int burnt, int counted)
    {
        Put(row, ingredients);
        Game.Seconds(60);

        Assert.Equal((burnt, counted), (Slot(row).IngredientGroup!.Items.Count(item => item.IsBurn), PlayerLevelData.CurBurnedCount));
    }

    [Fact]
    public void A_held_slot_cooks_on_where_it_stopped()
    {
        var pan = Slot("Pan");
        Put("Pan", Pepper);
        Game.Seconds(1);
        pan.ChangeWorkingState(false);
        Game.Seconds(60);
        pan.ChangeWorkingState(true);
        Game.Seconds(1);

        // Of 4 s of work, one second ran before the hold and one after it, which leaves 2. The 60
        // s in between must not count.
        Assert.Equal(2, pan.GetRemainWorkTime(), 0.05);
    }

    [Fact]
    public void A_topping_goes_to_the_first_dish_that_has_its_base_and_lacks_it()
    {
        var plates = Shop.Row("Plates");
        foreach (var (plate, ingredient) in plates.Slots.Zip([Dough, Meat, Meat]))
            Shop.MakeRestaurantProduct(plate, ingredient, IsAchievement: false);

        // The first plate has no meat and is passed over. The sauce goes to the second plate, then
        // to the third; the third call finds no meat without sauce and returns false.
        Assert.True(Shop.PriorityAddSlotToContainer(plates, Meat, Sauce));
        Assert.Equal([1, 2, 1], plates.Slots.Select(plate => plate.Held.Count));
        Assert.True(Shop.PriorityAddSlotToContainer(plates, Meat, Sauce));
        Assert.False(Shop.PriorityAddSlotToContainer(plates, Meat, Sauce));
    }

    [Fact]
    public void An_ingredient_that_the_kitchen_lacks_is_reported_and_leaves_the_slot_empty()
    {
        Assert.Contains("CreateProductObj() can't find the ingredient. 3000342", Game.ExpectFaults(() => Put("Plates", 42)));
        Assert.True(Slot("Plates").IsEmpty());
    }

    /// <summary>
    /// Burning is counted in both cases; only the throw is left out when trashing is free.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_device_of_the_restaurants_own_counts_what_it_burns_and_unless_that_is_free_what_it_throws(bool isFree, int thrown)
    {
        PropManager.IsCanTrash = isFree;
        KitchenController.SpecialCookDestoryProduct(Slot("Oven").Node);
        KitchenController.SepecialCookBurnedProduct(Slot("Oven").Node);

        Assert.Equal((thrown, 1), (PlayerLevelData.CurAbandonCount, PlayerLevelData.CurBurnedCount));
    }
}
