using Harborbite.Kitchen.Description;
using Harborbite.Level;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Restaurants;

/// <summary>What holds for every kitchen that the content has, or for all of a kind.</summary>
public sealed class EveryKitchenTests : KitchenPlay
{
    public static TheoryData<int> Restaurants => [.. Places.Ask(Places.Restaurants)];

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void The_cook_serves_every_dish_at_the_lowest_and_highest_upgrades_also_after_random_taps(int restaurant)
    {
        foreach (var upgrades in new[] { Upgrades.AsSaved, Upgrades.Full })
        {
            Game?.Dispose();
            Game = GameDriver.InLevel(new LevelStart(1));
            AssertServesEveryDish(Places.LevelOf(restaurant) with { Upgrades = upgrades });
        }
        Assert.All(Shop.Rows, row => Assert.Equal(Shop.Kitchen.SlotsOf(row.Spec)[^1], row.Slots.Count));
    }

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void Something_stands_where_a_device_will_come_and_gives_way_to_it(int restaurant)
    {
        Game = GameDriver.InLevel(new LevelStart(1));
        foreach (double progress in new[] { 0.0, 1 })
        {
            Game.EnterLevel(Places.LevelOf(restaurant, progress));
            Node room = Scenes.Find(KitchenDescription.SceneObject)!;
            foreach (var fixture in Shop.Kitchen.Stations.Concat<FixtureSpec>(Shop.Kitchen.Machines.Where(machine => machine.IsSeen)))
            {
                bool isCovered = Shop.Kitchen.Parts.Exists(part => part.Until == fixture.Name && room.Child(part.Name!).Active);
                Assert.True(Shop.NodeOf(fixture) is null == isCovered, $"{fixture.Name} at {progress:P0} of the levels");
            }
        }
    }

    [Theory]
    [InlineData(19, "Cups")]
    [InlineData(20, "Glasses")]
    [InlineData(21, "Glasses")]
    [InlineData(22, "Cups")]
    [InlineData(23, "Jars")]
    [InlineData(28, "Glasses")]
    [InlineData(29, "Glasses")]
    [InlineData(30, "Glasses")]
    public void A_drink_that_is_thrown_away_is_poured_again(int restaurant, string row)
    {
        Visit(restaurant);
        Play("wait");
        DoubleTap($"{row}2");
        var cups = Shop.Row(row).Slots;
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
        Assert.Same(cups[1], Assert.Single(cups, cup => cup.Working));

        Play("wait");
        Assert.All(cups, cup => Assert.True(cup.IsReady));
    }
}
