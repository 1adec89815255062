/*
 * Checks two kitchens, chosen by number through `Visit`, in which some things take several taps to
 * get ready: a parcel is unwrapped, a used pot is scrubbed. Each test enters its kitchen first,
 * plays taps and waits, then compares the rows as text. The parcel feeds the press and the press
 * feeds the plates, so a full stage holds back the one before it.
 */
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class HawaiiTests : KitchenPlay
{
    private const int GardenHut = 22, FishingQuay = 23;
    /// <summary>
    /// These three taps only open a wrapped parcel; it takes a fourth to send a portion to the
    /// press.
    /// </summary>
    private const string Unwrap = "Parcel 0.3 Parcel 0.3 Parcel 0.3";

    [Theory]
    [InlineData(GardenHut, $"{Unwrap} Parcel 2.2 RadishPlate Press Pineapples RadishCutter 2.2 RadishPlate", "HaupiaPlates", "1 2 3||")]
    [InlineData(GardenHut, "Chicken Limes Chicken 3.2 Grills1 Grills2 Rice Limes Rice", "ChickenPlates", "4 5 9|4 5|")]
    [InlineData(GardenHut, "Nuts Pans2 3.2 Pans2 Nuts IceCream", "BananaPlates", "6 7 8||")]
    [InlineData(FishingQuay, "Mangoes Tortillas Mangoes Fish 3.2 Grills1 Mangoes Avocados", "Boards", "1 2 3 4||")]
    [InlineData(FishingQuay, "Lemons Corn Crabs 3.2 Pots1 Pots2 Pots1 Lemons Sausages", "CrabPlates", "6 7 8 9||")]
    [InlineData(FishingQuay, "Squid Prawns 3.2 Fryers1 Fryers2 Chilies Pineapples Chilies", "PaperBoats", "11 12 13|11 14|")]
    public void Taps_build_the_dishes(int restaurant, string taps, string row, string slots)
    {
        Visit(restaurant);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_parcel_opens_tap_by_tap_and_comes_wrapped_again_once_it_is_empty()
    {
        Visit(GardenHut);
        Assert.Equal(3, Filled("Portions"));
        Play("Parcel Parcel 1.1");
        Assert.True(Shop.Row("Portions").IsShut);
        Play("Parcel 0.5");
        Assert.Equal(3, Filled("Portions"));
        Assert.Equal("", Contents("Press"));
        Assert.False(Shop.Row("Portions").IsShut);

        // Two portions pass through the press to plates and the third stays in it, which leaves
        // the parcel empty.
        Play("Parcel 2.2 Press Parcel 2.2 Press Parcel");
        Assert.Equal("1|1|", Contents("HaupiaPlates"));
        Assert.Equal("1", Contents("Press"));
        Assert.Equal(0, Filled("Portions"));
        Assert.False(Game.IsShown("Parcel/Due5"));

        Play("Parcel Parcel 2.2");
        Assert.Equal(3, Filled("Portions"));
        Assert.True(Game.IsShown("Parcel/Due5"));
    }

    [Fact]
    public void A_double_tap_on_the_parcel_or_the_press_costs_no_haupia()
    {
        Visit(GardenHut);
        // The first three portions fill the plates. After that the parcel is renewed and opened,
        // and one portion goes into the press, so 2 are left and neither double tap has anywhere
        // to move them.
        Play($"{Unwrap} Parcel 2.2 Press Parcel 2.2 Press Parcel 2.2 Press {Unwrap} 2.2 {Unwrap} Parcel 2.2");
        DoubleTap("Press1");
        DoubleTap("Parcel");
        Assert.Equal("1|1|1", Contents("HaupiaPlates"));
        Assert.Equal("1", Contents("Press"));
        Assert.Equal(2, Filled("Portions"));
    }

    [Fact]
    public void A_used_pot_takes_nothing_until_it_is_scrubbed_and_plates_never_need_that()
    {
        Visit(FishingQuay);
        Play("Crabs 3.2");
        Assert.False(Game.IsShown("Pots1/Due3"));

        Play("Pots1 Crabs Crabs 3.2 Pots2 Pots3 Crabs");
        Assert.Equal(("6|6|6", "||"), (Contents("CrabPlates"), Contents("Pots")));
        Assert.All(Shop.Row("Pots").Slots, pot => Assert.True(pot.Node.Get<Chore>()!.WantsTap));

        // After 0.2 seconds the scrubbing is not done and the crab is refused. A second later two
        // pots are clean, one by its own tap and one by the bucket, so only two of three crabs go
        // in.
        Play("Pots2 Bucket 0.2 Crabs");
        Assert.Equal("||", Contents("Pots"));
        Play("1 Crabs Crabs Crabs");
        Assert.Equal("6|6|", Contents("Pots"));
    }

    [Fact]
    public void Corn_without_a_crab_can_be_thrown_away_but_a_good_crab_cannot()
    {
        Visit(FishingQuay);
        Play("Corn 3.2 Pots1");
        Assert.Equal("||", Contents("CrabPlates"));
        DoubleTap("Pots1");
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
        Assert.Equal("||", Contents("Pots"));

        // The plates are all filled before the last crab cooks, so the double tap finds a good
        // crab with nowhere to go and must leave it.
        Play("Bucket 1.5 Crabs Crabs Crabs 3.2 Pots1 Pots2 Pots3 Bucket Bucket Bucket 1.5 Crabs 3.2");
        DoubleTap("Pots1");
        Assert.Equal("6||", Contents("Pots"));
    }
}
