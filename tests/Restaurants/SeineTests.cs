using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class SeineTests : KitchenPlay
{
    private const string Soup = "Peas 1.8 Cream 2 SoupPots1";

    public SeineTests() => Visit(21);

    [Theory]
    [InlineData($"Pigeons PotatoOven {Soup} Ovens1 PotatoOven Carrots Carrots 2 PotatoOven", "Plates", "1 2 3 4 5||")]
    [InlineData("Carrots Pigeons 4.2 Ovens1", "Plates", "||")]
    [InlineData("Soles Soles 3.2 Pans1 Pans2 Almonds Lemons Almonds", "SolePlates", "6 7 8|6 8|")]
    [InlineData("Burner1 2.2 Burner1 Blueberries Burner1 Strawberries 2.2 Burner1", "DessertPlates", "9 10 11|9|")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Cream_goes_into_one_waiting_pot_at_a_time_and_a_tap_on_the_pot_does_not_replace_it()
    {
        Play("Peas Peas 2 SoupPots1 SoupPots2 Cream");
        Assert.Equal("2 3|2|", Contents("SoupPots"));
    }

    [Fact]
    public void Potatoes_are_turned_together_handed_out_one_by_one_and_loaded_again_when_the_last_has_gone()
    {
        var potatoes = Shop.Row("Potatoes").Slots;
        Play("2.2 PotatoOven");
        Assert.All(potatoes, potato => Assert.True(potato.Working));

        Play("Peas Peas Peas 1.2 Cream Cream Cream 1.6 SoupPots1 SoupPots2 SoupPots3 PotatoOven PotatoOven");
        Assert.Equal(("2 3 4|2 3 4|2 3", "||4"), (Contents("Plates"), Contents("Potatoes")));
        Assert.True(Game.IsShown("PotatoOven/CountDown"));

        Play("PotatoOven 0.1");
        Assert.Equal(("2 3 4|2 3 4|2 3 4", "4|4|4"), (Contents("Plates"), Contents("Potatoes")));
    }

    [Fact]
    public void Burnt_potatoes_are_thrown_away_by_a_double_tap_and_new_ones_are_loaded()
    {
        Play("2.2 PotatoOven 15");
        var potatoes = Shop.Row("Potatoes").Slots;
        Assert.All(potatoes, potato => Assert.True(potato.ProductIsBurned()));

        DoubleTap("PotatoOven");
        Play("0.1");
        Assert.Equal(3, PlayerLevelData.CurAbandonCount);
        Assert.All(potatoes, potato => Assert.True(potato.Working));
    }

    [Fact]
    public void A_glass_that_was_thrown_away_is_poured_again()
    {
        Play("wait");
        DoubleTap("Glasses1");
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
        Play("wait");
        Assert.All(Shop.Row("Glasses").Slots, glass => Assert.True(glass.IsReady));
    }
}
