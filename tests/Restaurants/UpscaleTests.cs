using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class UpscaleTests : KitchenPlay
{
    public UpscaleTests() => Visit(20);

    [Theory]
    [InlineData("4 SaladMaker1 3 Walnuts Oranges Radishes Oranges", "SaladPlates", "1 2 3 4|1 2|1")]
    [InlineData("Steaks 4 Pans1 Brioches Pans1 Asparagus Truffles Apples 3 ApplePot ApplePot", "SteakPlates", "5 6 7 8 9||")]
    [InlineData("3 CheeseBowl1 3 SouffleOven1 Chives Raspberries Chives", "SoufflePlates", "10 11 12 13|10 11 13|10 13")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_duck_loads_an_empty_bowl_by_itself_but_wants_a_tap_if_the_bowl_was_full_when_it_was_done()
    {
        Play("3.5");
        Assert.Equal(("1", "1"), (Contents("SaladMaker"), Contents("DuckPot")));

        Play("4 SaladMaker1 5");
        Assert.Equal(("", "1", true), (Contents("SaladMaker"), Contents("DuckPot"), Shop.Row("DuckPot").Slots[0].IsReady));

        Play("DuckPot1");
        Assert.Equal(("1", true), (Contents("SaladMaker"), Shop.Row("DuckPot").Slots[0].Working));
    }

    [Fact]
    public void A_salad_for_which_there_is_no_plate_is_lost_but_not_thrown_away()
    {
        Play("4 SaladMaker1 3 DuckPot1 SaladMaker1 2.2");
        Assert.Equal(("1|1|1", "", 0), (Contents("SaladPlates"), Contents("SaladMaker"), PlayerLevelData.CurAbandonCount));
    }

    [Fact]
    public void The_oven_bakes_again_after_a_souffle_was_thrown_out_of_it_half_baked()
    {
        Play("3 CheeseBowl1 0.5");
        DoubleTap("SouffleOven1");
        Assert.Equal(("", 1), (Contents("SouffleOven"), PlayerLevelData.CurAbandonCount));

        Play("3 CheeseBowl1 3 SouffleOven1");
        Assert.Equal("10 13|10 13|10 13", Contents("SoufflePlates"));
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
