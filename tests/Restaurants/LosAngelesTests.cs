/*
 * Checks three kitchens, each opened at a level number held in a constant, by building plates from
 * taps and by letting a cook play a whole level. The cook test enters a normal level, since it
 * needs customers to win. The other tests enter through `Open`, which keeps customers away, so
 * nothing is served while they count what is in a row.
 */
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.Restaurants;

public sealed class LosAngelesTests : KitchenPlay
{
    /// <summary>The last main level of each restaurant, where all of its kitchen is there.</summary>
    private const int Steaks = 40, Seafood = 70, Snacks = 90;

    /// <summary>
    /// Order matters for burgers: a patty tapped before there is a bun finds no plate, so only 1 is
    /// left, and Cheese tapped before the patty is missing from 1 2 4.
    /// </summary>
    [Theory]
    [InlineData(Steaks, "Beef wait BeefGrills1 Cranberries Broccoli Sauce Sauce", "BeefPlates", "1 2 3")]
    [InlineData(Steaks, "Lamb wait LambGrills1 Sauce Carrots", "LambPlates", "4 6")]
    [InlineData(Seafood, "Shrimp wait Ports1 Lemons Corn", "ShrimpPlates", "1 3")]
    [InlineData(Seafood, "Strawberries DessertShell wait Blueberries Strawberries", "CakePlates", "7 9")]
    [InlineData(Snacks, "Buns Cheese Patties wait PattyPans1 Lettuce", "BurgerPlates", "1 2 4")]
    [InlineData(Snacks, "Patties wait PattyPans1 Buns", "BurgerPlates", "1")]
    [InlineData(Snacks, "Sausages Rolls Ketchup wait SausagePans1 Mustard", "HotDogPlates", "5 6 8")]
    public void Taps_build_a_plate_that_can_be_thrown_away(int level, string taps, string row, string ingredients) =>
        AssertFillsAndEmpties(level, taps, row, ingredients);

    [Theory]
    [InlineData(Steaks, "")]
    [InlineData(Seafood, "")]
    [InlineData(Snacks, "1 5")]
    public void Only_bare_buns_are_off_the_menu_and_the_cook_wins_by_taps(int level, string offTheMenu)
    {
        Game = GameDriver.InLevel(new LevelStart(level - 1) { Upgrades = Upgrades.Recommended });
        var unsold = ServedPlates().Where(plate => !Shop.Kitchen.Dishes.Any(plate.Is));

        // The numbers held by the unsold plates are run together, so "1 5" means a burger bun and
        // a hot dog roll with nothing in them.
        Assert.Equal(offTheMenu, string.Join(' ', unsold.SelectMany(plate => plate.Held)));
        Assert.True(new Cook(Game, CookSkill.Good).Play().Won);
    }

    [Theory]
    [InlineData(Steaks, "SaladMachine", "Bowls")]
    [InlineData(Snacks, "IceMachine", "IceCups")]
    public void A_machine_fills_all_its_slots_when_its_clock_has_run_out_and_they_stay(int level, string machine, string row)
    {
        Open(level, Upgrades.Full);
        Play(machine);
        Assert.Equal(0, Filled(row));

        Play("wait");
        DoubleTap($"{row}1");
        Assert.Equal(3, Filled(row));
    }

    [Fact]
    public void Fish_leave_the_grill_together_and_those_without_a_plate_are_lost()
    {
        Open(Seafood, change: () => PlayerRuntimeData.PlayerUpgradeDevice(3, 3));
        Play("Fish FishGrill");
        Assert.Equal((2, 0), (Filled("Grate"), Filled("FishPlates")));

        Play("wait FishGrill");
        // One fish is plated and the other is gone, yet it does not raise the abandon count.
        Assert.Equal((0, 1, 0), (Filled("Grate"), Filled("FishPlates"), PlayerLevelData.CurAbandonCount));

        // With the plate still taken, the next two fish have nowhere to go and stay on the grate.
        Play("Fish wait FishGrill");
        Assert.Equal(2, Filled("Grate"));
    }

    [Fact]
    public void New_fish_have_the_clock_to_themselves_after_the_old_were_thrown_away_raw()
    {
        Open(Seafood, Upgrades.Full);
        var clock = Game.Find<CountDownItem>("FishGrill/CountDown");
        Play("Fish");
        Game.Seconds(2);
        DoubleTap("FishGrill");
        Assert.Equal(0, Filled("Grate"));
        Assert.Equal(3, PlayerLevelData.CurAbandonCount);
        Assert.False(clock.IsShown);

        Play("Fish");
        Game.Seconds(2);
        // If the old fish's 2 seconds still counted, the clock would stand at 4 and have left its
        // normal state, as it does 2 seconds later.
        Assert.True(clock is { IsShown: true, IsNormal: true });
        Game.Seconds(2);
        Assert.True(clock is { IsShown: true, IsNormal: false });
    }
}
