/*
 * Cooks in a bistro and a bakery by taps and compares the slots, then follows cases in which food
 * must wait. Visit opens the kitchen, Play runs a string of taps in which numbers are pauses in
 * seconds, and Contents writes a row with bars between slots. The tutorial test starts its own
 * driver instead.
 */
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Tutorial;

namespace Harborbite.Tests.Restaurants;

public sealed class BistroAndBakeryTests : KitchenPlay
{
    private const int Bistro = 18, Bakery = 19;

    [Theory]
    [InlineData(Bistro, "3 SnailPans1 Butter Snails", "SnailPlates", "1 2||")]
    [InlineData(Bistro, "3 Scallops MushroomPot Scallops MushroomPot Shells2 3.2 Bays1 Lemons Lemons", "ScallopPlates", "3 4 5||")]
    [InlineData(Bistro, "3 Scallops MushroomPot", "Portions", "4|4|")]
    [InlineData(Bistro, "3 OnionPot1 3.2 Hobs1 Toast Thyme", "SoupPlates", "6 7 8||")]
    [InlineData(Bistro, "Siphon 4.2", "Glasses", "9|9|9")]
    [InlineData(Bakery, "Eggs Eggs Batter1 Batter1 3.2 Eggs Pans1 Pans2 Cheese Ham", "Plates", "1 2 4|1 3|")]
    [InlineData(Bakery, "3 PistachioDough LemonDough 1 Pad1 2.2 LemonDough MacaronOven1", "PistachioTier", "10|10|10")]
    [InlineData(Bakery, "3 Board1 1.2 Board1 3.2 CroissantOven1 Chocolate", "CroissantPlates", "6 7 8|6 7|6 7")]
    public void Taps_build_the_dishes(int restaurant, string taps, string row, string slots)
    {
        Visit(restaurant);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Burnt_onions_stay_in_their_pot_until_they_are_thrown_away_and_new_ones_are_chopped()
    {
        Visit(Bistro);
        // After 45 seconds the onions are burnt, and the tap on the pot must not move them to a
        // hob.
        Play("45 OnionPot1 1");
        Assert.True(Shop.Row("OnionPot").Slots[0].ProductIsBurned());
        Assert.Equal("||", Contents("Hobs"));

        int thrown = PlayerLevelData.CurAbandonCount;
        DoubleTap("OnionPot1");
        // No tap loads the pot: three seconds after the throw, new onions are ready to go.
        Play("3 OnionPot1");
        Assert.Equal(thrown + 1, PlayerLevelData.CurAbandonCount);
        Assert.Equal("6||", Contents("Hobs"));
    }

    [Fact]
    public void The_soup_lesson_waits_until_the_onions_can_go_into_the_soup()
    {
        const int SoupLesson = 2585;
        Game = new GameDriver(new DriverOptions { Tutorial = true });
        Game.MeetLesson(SoupLesson);
        Game.FollowTutorial();
        Game.Seconds(1);
        // This level has a single hob, so there are no bars.
        Assert.Equal("6", Contents("Hobs"));
    }

    [Fact]
    public void A_mixer_fills_its_pot_again_only_when_that_is_empty()
    {
        Visit(Bakery);
        // Two of three portions are taken, and the last one keeps the pot from refilling; once it
        // is used below, three come back.
        Play("3 RaspberryDough 2 Pad1 RaspberryDough 3");
        Assert.Equal(1, Filled("RaspberryPot"));

        Play("MacaronOven1 Pad1 RaspberryDough 3");
        Assert.Equal(3, Filled("RaspberryPot"));
    }
}
