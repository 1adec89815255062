/*
 * Tests a kitchen with parts that run on their own clock: a freezer whose contents spoil unless it
 * is tapped in time, and a blender that fills glasses without a tap. The constructor enters the
 * level anew for each test, so no clock carries over from one to the next. Rows are compared as
 * text after the taps.
 */
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Level;

namespace Harborbite.Tests.Restaurants;

public sealed class HeartOfTheSeaTests : KitchenPlay
{
    public HeartOfTheSeaTests() => Visit(24);

    [Theory]
    [InlineData("Tuna 2 RiceCooker1 2.2 RiceCooker1 Tuna Soybeans Seaweed Avocados Salmon", "Bowls", "1 2 3 7|1 2 4 8|2")]
    [InlineData("Scallops Roe 3.2 Pans1 Roe Lemons", "Shells", "9 10 11||")]
    [InlineData("Bananas Papayas Papayas Bananas Blueberries Blueberries", "Dishes", "13 14 15|13 14|")]
    [InlineData("Cream 3.2 Cherries Cream Cherries", "Glasses", "17 18 19|17|17")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void The_freezer_thaws_unless_it_is_tapped_and_not_while_the_level_is_paused()
    {
        var freezer = Game.Find<Gauge>("Kitchen/Freezer");
        Play("2.2 RiceCooker1 Freezer 24");
        Assert.True(Game.IsShown("Freezer/Call"));
        Assert.True(freezer.IsFresh);

        // The 60 paused seconds are longer than the 45 that spoil the freezer below, so a clock
        // that ran on would show.
        float left = freezer.Left;
        Shop.GameLogicPauseClick(true);
        Game.Seconds(60);
        Assert.Equal(left, freezer.Left);
        Shop.PausedContinueClick();

        Play("Freezer 0.1");
        Assert.False(Game.IsShown("Freezer/Call"));
        Assert.True(freezer.Left > 0.9f);

        // The tuna tap adds no 3, and the freezer tap comes too late. The double tap clears out
        // the spoilt fish at the cost of one abandoned product, and 3.2 seconds later tuna can be
        // served again.
        Play("45 Tuna Freezer");
        Assert.Equal("1 2|2|2", Contents("Bowls"));
        Assert.True(freezer.IsSpoilt);
        DoubleTap("Salmon");
        Play("3.2 Tuna");
        Assert.Equal("1 2 3|2|2", Contents("Bowls"));
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
    }

    [Fact]
    public void The_blender_fills_a_single_empty_glass_too()
    {
        Play("3.2");
        Shop.Row("Glasses").Slots[1].DestroyCurrentProduct(IsDouble: false);
        Assert.Equal("17||17", Contents("Glasses"));
        Play("3.2");
        Assert.Equal("17|17|17", Contents("Glasses"));
    }
}
