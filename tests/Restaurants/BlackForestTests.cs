/*
 * Checks a kitchen in which meat is beaten on a table, falls into basins and goes on to pans,
 * while roulades go from a roller to casseroles. Tests open restaurant 28, tap, wait and compare
 * rows. The hammer test sets its own level, so that the upgrades recommended there decide the
 * number of blows.
 */
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Restaurants;

public sealed class BlackForestTests : KitchenPlay
{
    private const int Lodge = 28;
    /// <summary>
    /// The pause after the tap lets the blow land; Flour waits another 1.2 seconds for the meat in
    /// its basin.
    /// </summary>
    private const string Blow = "MeatTable1 0.5", Flour = $"{Blow} 1.2";

    [Theory]
    [InlineData($"0.5 {Flour} Basins1 3.2 Lemons Pans1 Lemons", "Plates", "1 3||")]
    [InlineData($"0.5 {Flour} Basins1 Potatoes SaucePot1 4.2 SaucePot1 Bowls1 Pans1 Bowls2 Lemons", "Plates", "1 2 3 4||")]
    [InlineData("Batter Batter 3.2 Ovens1 Ovens2 Cherries Cream Cherries Cream", "Stands", "5 6 7|5 7|")]
    [InlineData("Roller1 Gherkins Gherkins Roller1 1.2 3.2 Casseroles1", "Dishes", "8 9||")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Visit(Lodge);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Theory]
    [InlineData(51, 3)]
    [InlineData(55, 2)]
    [InlineData(70, 1)]
    public void A_better_hammer_flattens_the_meat_in_fewer_blows(int level, int blows)
    {
        Game = GameDriver.InLevel(new LevelStart(level) { Restaurant = Lodge, Upgrades = Upgrades.Recommended, Change = Quieten });
        Play("1");
        Strike(blows);
        Assert.Equal(1, Filled("Basins"));

        // The tap empties the basin, so one blow too few must leave it empty. Where one blow is
        // enough, Strike(0) just waits.
        Play("Basins1");
        Strike(blows - 1);
        Assert.Equal(0, Filled("Basins"));

        void Strike(int times) => Play($"{string.Concat(Enumerable.Repeat("MeatTable1 ", times))}2");
    }

    [Fact]
    public void Meat_without_a_basin_and_a_roulade_without_a_casserole_are_lost_and_their_tables_go_on()
    {
        Visit(Lodge);
        Play("0.5");
        Game.Tap("MeatTable1");
        Game.Seconds(0.2);
        Assert.Equal(("1", "||"), (Contents("MeatTable"), Contents("Basins")));

        // With the tap above these make four blows for three basins, so one piece is lost.
        Play($"0.5 {Blow} {Blow} {Blow}");
        Assert.Equal("1|1|1", Contents("Basins"));
        Play($"Basins3 {Flour}");
        Assert.Equal(("1||", "1|1|1"), (Contents("Pans"), Contents("Basins")));

        // Four roulades for three casseroles: the last one is lost, and the roller must take
        // gherkins again.
        for (int roulade = 0; roulade < 4; roulade++)
            Play("Gherkins Roller1 1.2");
        Assert.Equal(("8 9|8 9|8 9", ""), (Contents("Casseroles"), Contents("Roller")));
        Play("Gherkins");
        Assert.Equal("8 9", Contents("Roller"));
    }

    [Fact]
    public void Potatoes_wait_in_their_bowl_for_the_sauce_and_sauce_in_its_pot_for_potatoes()
    {
        Visit(Lodge);
        Play($"0.5 {Flour} Basins1 SaucePot1 4.2 SaucePot1 Pans1");
        // Without potatoes in a bowl, the second tap on the pot must leave the sauce there.
        Assert.Equal(("4", "||"), (Contents("SaucePot"), Contents("Bowls")));

        Play("Potatoes Bowls1");
        Assert.Equal(("1||", "2|2|2"), (Contents("Plates"), Contents("Bowls")));
    }
}
