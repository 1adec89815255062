/*
 * Taps through a sausage kitchen and compares rows written as text, with bars between slots and
 * spaces between ingredients. The constructor enters the level and plays one early tap before each
 * test, so the tests start 0.4 seconds in. That early tap must leave the grate empty, or the slot
 * numbers used later would shift.
 */
using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class GrilledSausageTests : KitchenPlay
{
    private const string Bake = "Rolls 3.2 Ovens1";

    public GrilledSausageTests()
    {
        Visit(29);
        Play("Brats 0.4");
    }

    [Fact]
    public void A_tap_in_the_first_moment_does_nothing() => Assert.Equal("|||", Contents("Grate"));

    /// <summary>
    /// Mustard adds 7 to the boat with Snails but nothing to the one with Brats, which ends at 1 2
    /// 6.
    /// </summary>
    [Theory]
    [InlineData($"Snails {Bake} Mustard Grate1 Mustard SnailTray Pickles Mustard", "Boats", "1 3 6 7||")]
    [InlineData($"Brats {Bake} Grate1 BratTray Pickles Mustard", "Boats", "1 2 6||")]
    [InlineData($"Brats Brats {Bake} Grate1 Grate2 BratTray", "BratPortions", "2||")]
    [InlineData("Dough 2.2 Fryer1 Cherries 1.2 Basket1 Cherries", "Cones", "8 9||")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Each_sausage_goes_to_its_own_tray_and_stays_on_the_grill_while_that_is_full()
    {
        // Three brats fill their tray, so the fourth stays on the grate while the second ring
        // still finds room.
        Play("Brats Brats Brats Rings 3.2 Grate1 Grate2 Grate3 Grate4 Brats Rings 3.2 Grate1 Grate2");
        Assert.Equal(("2|||", "2|2|2", "5|5|"), (Contents("Grate"), Contents("BratPortions"), Contents("RingPortions")));

        Play($"{Bake} BratTray Grate1");
        Assert.Equal(("|||", "2|2|2", "1 2||"), (Contents("Grate"), Contents("BratPortions"), Contents("Boats")));
    }

    [Fact]
    public void A_double_tap_on_an_oven_throws_no_roll_away()
    {
        // Three rolls fill the boats first, so the double tap hits a baked roll that has nowhere
        // to go.
        Play($"{Bake} Rolls Rolls Rolls 3.2 Ovens1 Ovens2 Rolls Rolls 3.2");
        DoubleTap("Ovens1");
        Assert.Equal(0, PlayerLevelData.CurAbandonCount);
        Assert.Equal("1|1|1", Contents("Boats"));
    }
}
