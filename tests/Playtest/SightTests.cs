using Harborbite.Engine.Templates;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Tests.Playtest;

public sealed class SightTests
{
    [Theory]
    [InlineData("", "", null)]
    [InlineData("", """<Image name="Veil" size="400 400" Color="#00000080"/>""", null)]
    [InlineData("", """<Image name="Lid" at="0 60" size="400 200" Color="#FFFFFF"/>""", "behind Canvas/Lid")]
    [InlineData("""Color="#FFFFFF00" """, "", "transparent")]
    [InlineData("""at="1000 0" """, "", "off the screen")]
    [InlineData("""scale="0 0" """, "", "nothing to draw")]
    public void A_thing_is_seen_unless_it_is_covered_transparent_or_off_the_screen(string change, string front, string? hindrance)
    {
        string screen = $"""
            <Canvas name="Canvas">
              <Image name="Ground" stretch="0" Color="#3BB3E4"/>
              <Image name="Coin" size="200 200" Sprite="kitchen/coin" {change}/>
              {front}
            </Canvas>
            """;
        using var game = new GameDriver(new DriverOptions { Begin = () => Template.Parse(screen).Instantiate() });

        Assert.True(game.IsShown("Coin"));
        Assert.Equal(hindrance is null, game.IsSeen("Coin"));
        Assert.Contains(hindrance ?? "", Sight.Measure([game.Find("Coin")]).Hindrance);
    }

    [Fact]
    public void Every_kitchen_shows_its_food_orders_customers_patience_and_clocks()
    {
        var levels = Places.ReadList(() => Places.LastLevelOfEachKitchen().Values);

        AssertNoFlaws(levels.SelectMany(level => new[] { level, level with { Upgrades = Upgrades.Full } }), KitchenWatch.Inspect);
    }

    [Fact]
    public void Every_map_shows_the_next_level_and_the_building_to_open() =>
        AssertNoFlaws(Places.ReadList(Places.Cities), MapWatch.Inspect);

    [Fact]
    public void No_car_boat_or_bird_vanishes_in_view() => AssertNoFlaws(Places.ReadList(Places.Cities), TrafficWatch.Inspect);

    [Fact]
    public void Every_gift_that_the_next_level_waits_for_is_in_sight_on_arrival() =>
        AssertNoFlaws(Places.ReadList(Places.Gifts), MapWatch.InspectGift);

    [Fact]
    public void The_festivals_map_shows_its_levels_rewards_gift_boxes_and_buildings() => Assert.Empty(FestivalWatch.Inspect());

    private static void AssertNoFlaws<T>(IEnumerable<T> places, Func<T, IReadOnlyList<string>> watch)
    {
        var flaws = SideBySide.Run(places, watch);

        Assert.NotEmpty(flaws);
        Assert.True(flaws.All(ofOne => ofOne.Count == 0), string.Join('\n', flaws.SelectMany(ofOne => ofOne)));
    }
}
