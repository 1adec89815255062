using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Restaurants;

/// <summary>What holds for every kitchen that the content has.</summary>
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
}
