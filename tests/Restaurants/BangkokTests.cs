/*
 * Cooks in restaurant 30 by taps and compares what lies in a row of slots. In the expected strings
 * a bar parts two slots and a space two ingredients, so 4|| is one filled slot before two empty
 * ones.
 */
namespace Harborbite.Tests.Restaurants;

public sealed class BangkokTests : KitchenPlay
{
    private const int Satay = 30;

    [Theory]
    [InlineData("Tofus Chickens 3.2 Grate1 Grate2 3.2 Grate1 Grate2 Cucumbers TofuPot ChickenPot Sauce Cucumbers", "Platters", "4 7 8 9||")]
    [InlineData("Chickens Chickens 3.2 Grate1 Grate2 3.2 Grate1 Grate2 ChickenPot", "ChickenPortions", "4||")]
    [InlineData("Stars Rice Stars Mangoes Stars", "RiceDishes", "1 2 3||")]
    [InlineData("Press1 3.2 Press1", "Shells", "10|10|10")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Visit(Satay);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_skewer_is_turned_before_it_leaves_the_grill_and_stays_there_while_its_pot_is_full()
    {
        Visit(Satay);
        Play("Chickens Chickens Chickens Chickens 3.2 Grate1 Grate2 Grate3 Grate4");
        Assert.Equal(("4|4|4|4", "||"), (Contents("Grate"), Contents("ChickenPortions")));

        // The second tap sends three skewers to the three portion slots; the fourth finds no room
        // and stays on the grill until ChickenPot frees a slot.
        Play("3.2 Grate1 Grate2 Grate3 Grate4");
        Assert.Equal(("|||4", "4|4|4"), (Contents("Grate"), Contents("ChickenPortions")));

        Play("ChickenPot Grate4");
        Assert.Equal(("|||", "4|4|4", "4||"), (Contents("Grate"), Contents("ChickenPortions"), Contents("Platters")));
    }
}
