/*
 * Drives a running game to check how the city map's ship sails its route, which station is saved,
 * and how boats, the camera and the menu button act around it. Each test has the driver enter a
 * city or begin a voyage, lets frames or seconds pass, and then reads the ship manager and the
 * scene's nodes. The manager is read once the driver has opened a city, and a replaced route table
 * has to go in before that.
 */
using Harborbite.City;
using Harborbite.City.Menu;
using Harborbite.City.Ship;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City;

public sealed class ShipTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case and disposes it afterwards, so
    /// no case shares a driver with another.
    /// </summary>
    private readonly GameDriver game = new();

    /// <summary>
    /// Looked up again at each use, so it must not be read before a test has entered a city.
    /// </summary>
    private static ShipMoveManager Ship => ShipMoveManager.Instance!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1, 40, 3, "ship-west, ship-northwest, ship-north, ship-northwest east, ship-west east")]
    [InlineData(2, 30, 6, "ship-north, ship-northwest, ship-west, ship, ship-south, ship, ship-west, ship-northwest")]
    public void The_bow_follows_the_way_round_a_headland_and_keeps_its_heading_at_the_dock(int city, int keys, int station, string views)
    {
        game.BeginVoyage(city, keys);
        game.Seconds(1.5);
        Image hull = game.Find<Image>("ShipModel/Hull");
        List<string> seen = [];
        while (Ship.IsStart)
        {
            // The same picture serves both sides when mirrored, so a flipped view gets " east"
            // added. The north view gets no suffix, so a flip there does not count as a turn.
            seen.Add(hull.Sprite!.Name + (hull.FlipX && hull.Sprite.Name != "ship-north" ? " east" : ""));
            game.Frames();
        }

        // Sampling each frame repeats a view many times, so a frame is kept when it differs from
        // the one before: west, west, northwest becomes west, northwest.
        Assert.Equal(views.Split(", "), seen.Where((view, frame) => frame == 0 || view != seen[frame - 1]));
        Assert.Equal(station, PlayerRuntimeData.ShipShopType());
        // The leg before the station must end exactly where the station's own leg begins, or the
        // ship would jump at its next departure.
        Assert.Equal(Ship.GetLastPos(station - 1), Ship.GetOriginPos(station));
    }

    [Fact]
    public void The_route_joins_its_legs_answers_with_markers_where_it_has_none_and_a_shown_leg_saves_nothing()
    {
        game.WaitUntil(() => Global.GameInitialized);
        // Leg 3 is left out on purpose, leg 2 has a negative time and world 2 has no entry. The
        // table goes in after the game is initialized and before the city is entered.
        Assets.Put(ShipPath.AssetPath, TextAsset.Decode(ShipPath.AssetPath, """
            {"ShipPaths": [{"WorldType": 1, "StartShopID": 1, "LastPos": "9,9,0", "LastAngleZ": 45, "Paths": [
              {"ID": 1, "OriginPos": "1,0,0", "OriginAngleZ": 90, "OriginNormalizedTime": "3", "Path": "2,0,0;3,1,0"},
              {"ID": 2, "OriginPos": "3,1,0", "OriginNormalizedTime": "-2", "Path": "4,1,0"},
              {"ID": 4, "OriginPos": "5,5,0", "OriginNormalizedTime": "1.5", "Path": "6,5,0"}]}]}
            """u8.ToArray()));
        game.EnterCity(keys: 5);
        // The points of legs 1, 2 and 4 are strung together without their origins, and the missing
        // leg 3 is passed over.
        Assert.Equal([new(2, 0), new(3, 1), new(4, 1), new(6, 5)], Ship.GetCombinShipPath(1, 5));
        // The negative time adds nothing, so 3 + 0 + 1.5 gives 4.5, and a range that runs
        // backwards gives 0.
        Assert.Equal((4.5f, 0, 3), (Ship.GetCombinDuration(1, 5), Ship.GetCombinDuration(4, 2), Ship.GetFirstOriginNormalizedTime()));
        Assert.Equal(Common.InvalidVector2, Ship.GetOriginPos(3));
        Assert.Equal(Common.InvalidVector2, Ship.GetLastPos(3));
        Assert.Equal(ShipMoveManager.NoAngle, Ship.GetOriginLocalAngle(3));
        Assert.Equal(ShipMoveManager.NoTime, Ship.GetOriginNormalizedTime(3));
        Assert.Null(Ship.GetShipPath(3));
        Assert.Equal(0, Ship.GetStartShopID(2));

        Ship.PlayShipAnimation(4);
        Assert.Equal(new Vector2(5, 5), game.Find("StarShipBtn").Position);
        Assert.True(game.IsShown("ShipMove"));
        // Leg 4 takes 1.5 seconds, so 1.6 is just enough for the ship to arrive and turn idle. The
        // saved station is still 1 afterwards, since playing a leg this way is for show.
        game.Seconds(1.6);
        Assert.Equal(new Vector2(6, 5), game.Find("StarShipBtn").Position);
        Assert.True(game.IsShown("ShipIdle"));
        Assert.Equal(1, PlayerRuntimeData.ShipShopType());
    }

    [Theory]
    [InlineData(1, 10, 2)]
    [InlineData(7, 0, 22)]
    public void A_click_on_the_way_takes_the_ship_to_its_berth(int city, int keys, int station)
    {
        game.BeginVoyage(city, keys);
        game.TapAt(View.ScreenSize / 2);
        game.Seconds(0.1);
        // After the tap, a tenth of a second must be enough to have the station saved and the ship
        // at its berth. IsStart is waited for separately, as it need not have cleared by then.
        Assert.False(Ship.IsCanMove);
        Assert.Equal(station, PlayerRuntimeData.ShipShopType());
        Assert.InRange(Vector2.Distance(Ship.GetOriginPos(station), game.Find("StarShipBtn").Position), 0, 0.01);
        game.WaitUntil(() => !Ship.IsStart, 2);
    }

    [Fact]
    public void The_first_view_of_a_map_is_not_chosen_while_the_ship_sails()
    {
        game.BeginVoyage(city: 1, keys: 10);
        // No frame runs between this call and the check, so a camera target moved by the guide
        // would show at once.
        MainSceneManager.instance!.Guide.PrepareCamera();
        Assert.Equal(game.Find("StarShipBtn").Position, CameraHandle.Instance!.Camera2D.Target.Position);
    }

    [Fact]
    public void A_boat_in_the_way_fades_out_only_when_the_ship_leaves_one_of_its_stations()
    {
        game.EnterCity(keys: 9);
        game.ReturnFromWin(10);
        // The boats must be in place before the ship departs from station 1. The space before the
        // closing quotes is needed, because a raw string cannot have its own quote directly
        // against the delimiter.
        Node[] boats = [Boat("""EffectShopIds="1" """), Boat("""EffectShopIds="2" """), Boat("""HideShopIds="1" """)];
        game.WaitUntil(() => Ship.IsCanMove);
        game.Seconds(1.2);
        Assert.Equal([true, true, false], boats.Select(boat => boat.Active));
        // At this moment the first boat is still active but at most half visible, which tells a
        // fade from a sudden hiding. Half a second later it is inactive.
        Assert.InRange(boats[0].Opacity, 0.01, 0.5);
        game.Seconds(0.5);
        Assert.Equal([false, true, false], boats.Select(boat => boat.Active));

        static Node Boat(string settings) => Template.Parse($"<VeniceShipCtrl {settings}/>").Instantiate();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_menu_s_ship_button_goes_home_when_the_camera_is_at_the_ship_or_at_once_if_it_cannot_go_there(bool cameraMoves)
    {
        game.EnterCity(keys: 5);
        game.Seconds(1);
        if (!cameraMoves)
            game.Find("StarShipBtn").Name = "Gone";

        SoundSource surf = game.Find<SoundSource>("Sounds/Surf");
        UIManager.GetPanelByName<MenuPanel>(Common.MenuPanel)!.OnShipBtnClick();
        // Right after the click exactly one of the two is set: the camera moves first, or the
        // scene change starts without it. Both ways end in the same jump, with the surf silent.
        Assert.Equal((cameraMoves, !cameraMoves), (Global.IsCityCameraMoving, Global.IsJumpingScene));
        game.WaitUntil(() => !Global.IsCityCameraMoving);
        Assert.True(Global.IsJumpingScene);
        Assert.Equal(Common.YachtSceneName, Global.NextSceneName);
        Assert.Equal(0, surf.Volume);
    }
}
