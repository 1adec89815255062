/*
 * Checks the city maps themselves: whether levels, key signs and buildings can be seen and tapped,
 * and what is peculiar to the second city. The theories take their city numbers from Places, so a
 * city added to that list is tested without a change here. Each test makes and disposes its own
 * GameDriver, and the layout tests wait for a quiet map before they measure, since a moving camera
 * would shift the positions.
 */
using Harborbite.City.Levels;
using Harborbite.City.Ship;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Tutorial.Overlay;

namespace Harborbite.Tests.City;

public sealed class CitiesTests
{
    public static TheoryData<int> Cities => [.. Places.ReadList(Places.Cities)];

    /// <summary>In the first city the buildings stand further from their levels.</summary>
    public static TheoryData<int> LaterCities => [.. Places.ReadList(() => Places.Cities().Except([1]))];

    [Theory]
    [MemberData(nameof(Cities))]
    public void Every_level_button_can_be_reached_and_nothing_covers_it(int city)
    {
        using var game = new GameDriver();
        game.EnterCity(city, keys: 89);
        game.WaitForQuietMap();
        // Each button is brought into view before it is tried, because CanTap is asked of what the
        // camera shows at that moment.
        Assert.All(Enumerable.Range(1, 90).Select(level => LevelBtn.NameOf(city, level)), button =>
        {
            game.LookAt(button);
            Assert.True(game.CanTap(button));
        });
    }

    [Theory]
    [MemberData(nameof(Cities))]
    public void Every_key_sign_can_be_brought_clear_of_the_side_buttons_in_the_widest_view(int city)
    {
        using var game = new GameDriver();
        game.EnterCity(city, keys: 1);
        game.WaitForQuietMap();
        // Zooms out as far as the map allows, where the signs have the least room beside the
        // panels.
        game.Wheel(-20);
        game.Seconds(1);
        // Range takes a start and a count, so this covers buildings 2 to 9.
        Assert.All(Enumerable.Range(2, 8).Select(building => $"KeyTips/Pos_{building}"), sign =>
        {
            game.LookAt(sign);
            Rect area = ScreenArea.Of(game.Find(sign));
            Assert.False(area.Overlaps(ScreenArea.Of(game.Find("LeftPanel"))) || area.Overlaps(ScreenArea.Of(game.Find("RightPanel"))));
            Assert.True(game.CanTap(sign));
        });
    }

    [Theory]
    [MemberData(nameof(LaterCities))]
    public void A_building_and_its_first_level_are_whole_on_the_screen_and_below_the_bar_whichever_the_camera_looks_at(int city)
    {
        using var game = new GameDriver();
        game.EnterCity(city, keys: 1);
        game.WaitForQuietMap();
        // Screen Y grows upwards, so the lower edge of the gold display is the upper edge of the
        // free area.
        var free = new Rect(Vector2.Zero, View.ScreenSize with { Y = ScreenArea.Of(game.Find("GoldsBGImg")).Min.Y });
        Assert.All(Enumerable.Range(0, 9), block =>
        {
            // Blocks count from zero and hold ten levels each: block 3 is Building4, and its first
            // level is 10 * 3 + 1 = 31.
            string building = $"Building{block + 1}", button = LevelBtn.NameOf(city, 10 * block + 1);
            foreach (string middle in (string[])[$"{building}/LevelBtnFlyPos", button])
            {
                // The camera may be centred on either the building or the button, and both
                // pictures must fit whole each time.
                game.LookAt(middle);
                Assert.All([$"{building}/BuildingImg", button], path =>
                {
                    Rect area = ScreenArea.Of(game.Find(path));
                    Assert.True(free.Contains(area.Min) && free.Contains(area.Max), $"looking at {middle}, {path} is at {area}");
                });
            }
        });
    }

    [Fact]
    public void The_ship_sails_into_London_and_stops_at_the_fish_shop()
    {
        using var game = new GameDriver();
        game.EnterCity(2);
        // Must be read before the wait, while the ship is still under way.
        Assert.True(ShipMoveManager.Instance!.IsStart);
        game.WaitForQuietMap();
        Assert.Equal(5, PlayerRuntimeData.ShipShopType());
        Assert.InRange(Vector2.Distance(game.Find("ShipModel").Position, game.Find("Building1/LevelBtnFlyPos").Position), 2, 6);
    }

    [Fact]
    public void London_s_balloon_is_pushed_away_by_a_click_rests_and_drifts_on()
    {
        using var game = new GameDriver();
        game.EnterCity(2, keys: 45);
        game.LookAt("HotBallon");
        Node balloon = game.Find("HotBallon");
        float before = balloon.LocalPosition.X;
        // The tap lands 60 to the right of the centre, so the balloon is pushed left and its X
        // falls.
        game.TapAt(game.Find("HotBallon/Center").ScreenPosition + new Vector2(60, 0));
        game.Seconds(2.5);
        Vector2 resting = balloon.LocalPosition;
        Assert.InRange(before - resting.X, 140, 180);

        // Some 3.7 seconds after the tap it still rests, upright and unmoved; 1.3 seconds later it
        // has drifted 30 to 60 from that spot.
        game.Seconds(1.2);
        Assert.Equal(resting, balloon.LocalPosition);
        Assert.Equal(0, balloon.Rotation);
        game.Seconds(1.3);
        Assert.InRange(Vector2.Distance(resting, balloon.LocalPosition), 30, 60);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void The_guardsman_eats_only_in_London(int city, bool comes)
    {
        // Both cases start the same level, 65, so the city alone makes the difference.
        using var game = GameDriver.InLevel(new LevelStart(65, City: city));
        Assert.Equal(comes, game.Level.CusManager.CustomerTemplates.Any(customer => customer.Name.Contains("guardsman")));
    }
}
