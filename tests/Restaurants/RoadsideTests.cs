using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class RoadsideTests : KitchenPlay
{
    public RoadsideTests() => Visit(26);

    [Theory]
    [InlineData("Sauerkraut Knuckles Knuckles 3.2 Spits1 Sauerkraut Spits2 Dumplings Dumplings", "Boards", "1 2 3|1 3|")]
    [InlineData("Cheese Pretzels Pretzels Radishes Cheese Radishes", "PretzelPlates", "6 7 8|6|")]
    [InlineData("Eggs 3.2 OmeletPans1 1.5 Mushrooms Stand Stand Mushrooms Tomatoes Tomatoes", "OmeletPlates", "9 10 11|9|")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Knuckles_roast_at_half_speed_over_a_low_fire_and_not_at_all_once_it_is_out()
    {
        var spit = Shop.Row("Spits").Slots[0];
        Play("26 Knuckles 4");
        Assert.True(spit.Working);
        Play("2.5 Spits1");
        Assert.Equal(("1||", "||"), (Contents("Boards"), Contents("Spits")));

        Play("16 Knuckles 10");
        Assert.True(spit.Working);
        Assert.True(Game.IsShown("Spits1/Cold"));
        Assert.False(spit.Clock!.IsShown);
        Play("Firewood 3.2");
        Assert.True(spit.IsReady);
        Assert.False(Game.IsShown("Spits1/Cold"));
    }

    [Fact]
    public void A_burnt_knuckle_counts_as_burnt_and_its_spit_roasts_again_after_a_double_tap()
    {
        Play("Knuckles 16");
        DoubleTap("Spits1");
        Play("Knuckles 3.2");
        Assert.Equal((1, 1), (PlayerLevelData.CurBurnedCount, PlayerLevelData.CurAbandonCount));
        Assert.True(Shop.Row("Spits").Slots[0].IsReady);
    }

    [Fact]
    public void A_barrel_fills_one_mug_at_a_time_and_a_double_tap_throws_away_its_own_first_full_one()
    {
        Play("GingerBarrel GingerBarrel GrapeBarrel 2.2");
        Assert.Equal(("12||", "13||"), (Contents("GingerMugs"), Contents("GrapeMugs")));

        Play("GrapeBarrel 2.2");
        DoubleTap("GrapeTable");
        Assert.Equal("12||", Contents("GingerMugs"));
        Assert.Equal("|13|", Contents("GrapeMugs"));
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);

        Play("GingerBarrel GrapeBarrel 2.2");
        Assert.Equal(("12|12|", "13|13|"), (Contents("GingerMugs"), Contents("GrapeMugs")));
    }

    [Fact]
    public void The_cutter_makes_portions_of_an_omelet_and_while_it_is_busy_the_next_one_goes_to_a_plate()
    {
        Play("Eggs Eggs 3.2 OmeletPans1 OmeletPans2 1.5");
        Assert.Equal(("9|9|9", "9||"), (Contents("Slices"), Contents("OmeletPlates")));

        Play("Stand Stand Eggs 3.2 OmeletPans1 1.5");
        Assert.Equal(("9|9|9", "9|9|9"), (Contents("Slices"), Contents("OmeletPlates")));
    }
}
