/*
 * Tests a kitchen in which a lobster is oiled on a board, cooked in a pot and served on a plate,
 * next to goblets that get ice and are then poured. The constructor enters the level before each
 * test. Results are read as the text of a row.
 */
namespace Harborbite.Tests.Restaurants;

public sealed class HonoluluTests : KitchenPlay
{
    private const string Oiled = "Lobsters Oil 1.5 Board1";

    public HonoluluTests() => Visit(25);

    /// <summary>
    /// Oil alone leaves the board empty, while a tap on the board oils a raw lobster just as Oil
    /// does, giving 1 5.
    /// </summary>
    [Theory]
    [InlineData("Oil Board1", "Board", "")]
    [InlineData("Lobsters Board1 1.5 Board1", "Pots", "1 5||")]
    [InlineData($"Lemons {Oiled} 1.7 Pots1 1.7 Pots1 Lemons Tomatoes Lemons", "Plates", "1 2 4 5||")]
    [InlineData("Pans2 3.2 Pans2", "PuffPlates", "6||")]
    [InlineData("Masher1 2.2 Masher1 Crusts StarFruits Masher1 StarFruits Cream StarFruits Strawberries", "Tarts", "7 8 9 10 11||")]
    [InlineData("Pineapples IceMaker 5 Pineapples", "Goblets", "12 13 14|12 13|12 13")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_lobster_asks_for_its_oil_and_waits_on_the_board_for_a_free_pot()
    {
        Play("Lobsters 0.1");
        Assert.True(Game.IsShown("Board1/Raw1"));
        // Four lobsters meet three pots, so the last stays on the board, oiled, despite another
        // tap.
        Play($"Oil 1.5 Board1 {Oiled} {Oiled} {Oiled} Board1");
        Assert.Equal(("1 5", "1 5|1 5|1 5"), (Contents("Board"), Contents("Pots")));
        Assert.False(Game.IsShown("Board1/Raw1"));
    }

    [Fact]
    public void Whatever_has_ice_is_poured_also_after_a_second_batch()
    {
        Play("IceMaker 5");
        DoubleTap("Goblets1");
        Play("IceMaker 2.1");
        Assert.True(Shop.Row("Goblets").Slots[0].Working);
        // Comes during the pouring and must not stop it: 3 seconds later the goblet holds 12 13
        // without another IceMaker tap.
        DoubleTap("Goblets1");
        Play("3");
        Assert.Equal("12 13|12 13|12 13", Contents("Goblets"));
    }
}
