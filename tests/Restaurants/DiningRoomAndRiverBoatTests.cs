/*
 * Checks two kitchens in which some devices run by themselves: ducks and potatoes, for instance,
 * are loaded without a tap. Tests alternate pauses and taps, so the pauses decide whether food is
 * raw, ready or burnt at the next tap. The counters keep three fates apart: burnt food, food
 * thrown away by a double tap, and food lost for want of a plate.
 */
using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class DiningRoomAndRiverBoatTests : KitchenPlay
{
    private const int DiningRoom = 20, RiverBoat = 21;

    /// <summary>
    /// A topping goes to the first plate that lacks it, so the second Oranges lands on plate 2. The
    /// row that begins with Carrots has no soup on a plate, and the pigeon does not get there
    /// either.
    /// </summary>
    [Theory]
    [InlineData(DiningRoom, "4 SaladMaker1 3 Walnuts Oranges Radishes Oranges", "SaladPlates", "1 2 3 4|1 2|1")]
    [InlineData(DiningRoom, "Steaks 4 Pans1 Brioches Pans1 Asparagus Truffles Apples 3 ApplePot ApplePot", "SteakPlates", "5 6 7 8 9||")]
    [InlineData(DiningRoom, "Steaks Apples 4 Brioches Pans1 ApplePot", "AppleSlices", "8|8|")]
    [InlineData(DiningRoom, "3 CheeseBowl1 3 SouffleOven1 Chives Raspberries Chives", "SoufflePlates", "10 11 12 13|10 11 13|10 13")]
    [InlineData(RiverBoat, "Pigeons PotatoOven Peas 1.8 Cream 2 SoupPots1 Ovens1 PotatoOven Carrots 2 PotatoOven", "Plates", "1 2 3 4 5||")]
    [InlineData(RiverBoat, "Carrots Pigeons 4.2 Ovens1", "Plates", "||")]
    [InlineData(RiverBoat, "Soles Soles 3.2 Pans1 Pans2 Almonds Lemons Almonds", "SolePlates", "6 7 8|6 8|")]
    [InlineData(RiverBoat, "Burner1 2.2 Burner1 Blueberries Burner1 Strawberries 2.2 Burner1", "DessertPlates", "9 10 11|9|")]
    public void Taps_build_the_dishes(int restaurant, string taps, string row, string slots)
    {
        Visit(restaurant);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_duck_loads_an_empty_bowl_by_itself_but_wants_a_tap_if_the_bowl_was_full_when_it_was_done()
    {
        Visit(DiningRoom);
        Play("3.5");
        Assert.Equal(("1", "1"), (Contents("SaladMaker"), Contents("DuckPot")));

        // The second duck gets done while the bowl is full. Emptying the bowl afterwards does not
        // bring it in, even after 5 seconds.
        Play("4 SaladMaker1 5");
        Assert.Equal("", Contents("SaladMaker"));
        Assert.Equal("1", Contents("DuckPot"));
        Assert.True(Shop.Row("DuckPot").Slots[0].IsReady);

        Play("DuckPot1");
        Assert.Equal("1", Contents("SaladMaker"));
        Assert.True(Shop.Row("DuckPot").Slots[0].Working);
    }

    [Fact]
    public void All_that_is_in_a_burnt_souffle_counts()
    {
        Visit(DiningRoom);
        Play("3 CheeseBowl1 30");
        // The souffle holds ingredients 10 and 13, and both count as burnt.
        Assert.Equal(2, PlayerLevelData.CurBurnedCount);
    }

    [Fact]
    public void A_salad_for_which_there_is_no_plate_is_lost_but_not_thrown_away()
    {
        Visit(DiningRoom);
        // The first salad fills the three plates, so the second leaves its bowl with nowhere to
        // go.
        Play("4 SaladMaker1 3 DuckPot1 SaladMaker1 1.2");
        Assert.Equal("1|1|1", Contents("SaladPlates"));
        Assert.Equal("", Contents("SaladMaker"));
        Assert.Equal(0, PlayerLevelData.CurAbandonCount);
    }

    [Fact]
    public void The_oven_bakes_again_after_a_souffle_was_thrown_out_of_it_half_baked()
    {
        Visit(DiningRoom);
        // Half a second is too short for the souffle to bake, so the double tap throws it out,
        // which counts once.
        Play("3 CheeseBowl1 0.5");
        DoubleTap("SouffleOven1");
        Assert.Equal("", Contents("SouffleOven"));
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);

        Play("3 CheeseBowl1 3 SouffleOven1");
        Assert.Equal("10 13|10 13|10 13", Contents("SoufflePlates"));
    }

    [Fact]
    public void Cream_goes_into_one_waiting_pot_at_a_time_and_a_tap_on_the_pot_does_not_replace_it()
    {
        Visit(RiverBoat);
        Play("Peas Peas 2 SoupPots1 SoupPots2 Cream");
        Assert.Equal("2 3|2|", Contents("SoupPots"));
    }

    [Fact]
    public void Potatoes_are_turned_together_handed_out_one_by_one_and_loaded_again_when_the_last_has_gone()
    {
        Visit(RiverBoat);
        var potatoes = Shop.Row("Potatoes").Slots;
        Play("2.2 PotatoOven");
        Assert.All(potatoes, potato => Assert.True(potato.Working));

        // Three potatoes are turned at once but leave singly: the two taps at the end serve plates
        // 1 and 2 and leave the third slot filled.
        Play("Peas Peas Peas 1.2 Cream Cream Cream 1.6 SoupPots1 SoupPots2 SoupPots3 PotatoOven PotatoOven");
        Assert.Equal(("2 3 4|2 3 4|2 3", "||4"), (Contents("Plates"), Contents("Potatoes")));
        Assert.True(Game.IsShown("PotatoOven/CountDown"));

        // Taking the last potato reloads the three slots within a tenth of a second.
        Play("PotatoOven 0.1");
        Assert.Equal(("2 3 4|2 3 4|2 3 4", "4|4|4"), (Contents("Plates"), Contents("Potatoes")));
    }

    [Fact]
    public void Burnt_potatoes_are_thrown_away_by_a_double_tap_and_new_ones_are_loaded()
    {
        Visit(RiverBoat);
        Play("2.2 PotatoOven 15");
        var potatoes = Shop.Row("Potatoes").Slots;
        Assert.All(potatoes, potato => Assert.True(potato.ProductIsBurned()));

        DoubleTap("PotatoOven");
        Play("0.1");
        Assert.Equal(3, PlayerLevelData.CurAbandonCount);
        Assert.All(potatoes, potato => Assert.True(potato.Working));
    }
}
