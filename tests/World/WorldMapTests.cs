/*
 * Plays the voyages between cities and the exchange of old gold in the whole game, through a
 * GameDriver that taps nodes by path, lets time pass and restarts the game. A test enters the map
 * with chosen keys and gold, acts as a player would, and then reads texts on the screen or the
 * static state in PlayerRuntimeData. Restarts at awkward moments show what has been saved by then;
 * each is followed by WaitForTitle before the state is read. SailTo is the shared way to a city
 * for tests that are not about the voyage itself.
 */
using Harborbite.City.Ship;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.GoldExchange;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.World;

namespace Harborbite.Tests.World;

public sealed class WorldMapTests : IDisposable
{
    private const string London = "City2_London";
    private const string Exchange = Common.LastCityGoldExchangePanel;

    /// <summary>
    /// xUnit creates an instance of the class for each test case, so each has a game of its own,
    /// which Dispose ends.
    /// </summary>
    private readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// With 89 keys the second city is one short of the 90 that other tests sail with. With 90, the
    /// cities beyond it ask for keys of the city before them.
    /// </summary>
    [Theory]
    [InlineData(89, 2, "keys in Los Angeles")]
    [InlineData(90, 3, "keys in London")]
    [InlineData(90, 4, "keys in Hong Kong")]
    public void A_city_that_cannot_be_entered_says_why(int keys, int city, string reason)
    {
        game.EnterWorldMap(keys);

        game.TapWhenReady($"Chart/City{city}");

        game.WaitFor(Common.CityInfoPanel);
        Assert.Contains(reason, game.Text($"{Common.CityInfoPanel}/BG/Closed/Reason"));
        Assert.False(game.IsShown("GoBtn"));
        // Looking at a closed city must not open it.
        Assert.Equal(1, PlayerRuntimeData.EnableWorldMapCity());
    }

    [Fact]
    public void Each_city_s_card_shows_the_gold_that_is_there()
    {
        game.EnterWorldMap(keys: 5, city: 3);
        // With an argument this sets how far the cities are open; without one it reads it, as
        // SailTo does.
        PlayerRuntimeData.EnableWorldMapCity(3);
        int[] cities = [1, 2, 3];
        foreach (int city in cities)
            PlayerRuntimeData.PlayerGolds(100 * city, IsInc: false, city);

        // The query is lazy, so the taps happen while the assert compares. Each card has to be
        // closed again, or it would lie over the map at the next tap.
        Assert.Equal(["100", "200", "300"], cities.Select(city =>
        {
            game.TapAndSettle($"Chart/City{city}");
            string gold = game.Text($"{Common.CityInfoPanel}/BG/Open/Gold/Text");
            game.TapAndSettle($"{Common.CityInfoPanel}/BG/CloseBtn");
            return gold;
        }));
    }

    [Fact]
    public void A_city_that_lacks_one_of_its_kitchens_is_not_open_yet()
    {
        game.WaitForTitle();
        var levels = CDManager.Table<LevelInfoTable>();
        // Moves the level out of its kitchen to a region of 99. MakeDirectory comes after the
        // change, so that what it builds from the rows agrees with them, and both come before the
        // map is entered.
        levels.Rows.FindAll(level => level is { cityId: 4, lvl: 90 }).ForEach(level => level.region = 99);
        levels.MakeDirectory();
        game.EnterWorldMap(keys: 90);

        game.TapAndSettle("Chart/City4");

        // The same 90 keys give "keys in Hong Kong" for this city when its kitchens are complete,
        // so the missing kitchen must take precedence over the missing keys.
        Assert.Contains("not open yet", game.Text($"{Common.CityInfoPanel}/BG/Closed/Reason"));
    }

    [Fact]
    public void Scissors_that_are_clicked_at_once_after_a_restart_do_not_cost_the_exchange()
    {
        game.EnterWorldMap(keys: 90);
        PlayerRuntimeData.LastEnterMaxLevel(90);
        game.TapWhenReady("Chart/City2");
        // Waits for the ship in the new city to be ready to move, then breaks off at once.
        game.WaitUntil(() => ShipMoveManager.Instance is { IsCanMove: true });
        game.Restart();
        game.WaitForTitle();
        game.ForgoDayGifts();
        game.TapWhenReady(GameDriver.PlayButton);
        // Taps as soon as the button can be tapped, with no pause for the rest of the scene to
        // settle.
        game.WaitUntil(() => game.CanTap("Quset"));
        game.Tap("Quset");
        game.WaitFor(Common.BuildingRewardsPanel);
        game.Restart();
        game.WaitForTitle();

        // Read straight after a restart, so the exchange must have been saved before the game was
        // cut off.
        Assert.Equal(2, ExchangeLastCityGoldManager.Instance.ActivityCityID);
    }

    [Fact]
    public void A_video_that_the_exchange_does_not_outlive_still_brings_its_booster()
    {
        const int Candy = (int)EProp.EP_PropCandy;
        game.EnterCity(city: 2);
        ExchangeLastCityGoldManager.Instance.BeginActiveByCityID(2);
        game.TapWhenReady("LastCityExchangeBtn");
        game.TapWhenReady($"Offer_{Candy}/VideoBtn");
        // The exchange ends between the tap and the end of the video, so the reward cannot depend
        // on the offer or its panel still being there.
        ExchangeLastCityGoldManager.Instance.EndActive();
        game.WatchVideo();
        Assert.Equal(1, PropManager.GetPropCount(Candy));
    }

    [Fact]
    public void A_voyage_that_is_cut_off_can_be_made_again_and_the_way_back_stays_open()
    {
        game.EnterWorldMap(keys: 90, gold: 777);
        game.TapWhenReady("Chart/City2");
        // The ship is still under way after two seconds. The assert after the restart shows that
        // nothing was saved yet: city 1, with all 90 keys.
        game.Seconds(2);
        game.Restart();
        game.WaitForTitle();
        Assert.Equal((1, 90), (PlayerRuntimeData.GetLastActiveCity(), PlayerRuntimeData.PlayerKeys()));

        SailTo(2);
        game.Restart();
        game.WaitForTitle();
        Assert.Equal(2, PlayerRuntimeData.GetLastActiveCity());

        // Going back must neither lose the 777 gold that stayed in the first city nor close the
        // second, so the open range is still 2.
        SailTo(1);
        Assert.Equal((777, 2), (PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.EnableWorldMapCity()));
    }

    [Fact]
    public void Quitting_on_arrival_keeps_the_exchange_and_what_it_sold_and_pays_the_first_restaurant_once()
    {
        const int Snack = (int)EProp.EP_PropSnack;
        game.EnterWorldMap(keys: 90, gold: 1000);
        PlayerRuntimeData.LastEnterMaxLevel(90);
        game.TapWhenReady("Chart/City2");
        // Cuts the game off while the scene is changing, after the voyage but before London is in
        // use.
        game.WaitUntil(() => Global.IsJumpingScene);
        RestartIntoLondon();

        game.TapWhenReady($"Offer_{Snack}/BuyBtn");
        // Counted after the purchase, which took 400 of the 1000 gold; the restart must preserve
        // both the snack and the 600 that are left.
        int snacks = PropManager.GetPropCount(Snack);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        RestartIntoLondon(away: TimeSpan.FromHours(5));
        Assert.Equal((600, snacks), (PlayerRuntimeData.GetGoldsOfCity(1), PropManager.GetPropCount(Snack)));
        // The exchange lasts 48 hours and its clock runs on while the game is closed: less five
        // hours and the time played, that leaves a little under 43.
        Assert.StartsWith("42:59:", game.Text("LastCityExchangeBtn/Time"));

        game.TapWhenReady("Quset");
        game.Seconds(1);
        // Restarts one second into the payment, which may or may not have been saved by then.
        RestartIntoLondon();
        // If the button is still there the payment is made now, and otherwise it was saved before.
        // Either way the diamonds must have grown by the next check, and a further restart must
        // not add to them.
        if (game.IsShown("Quset"))
            game.TapWhenReady("Quset");
        game.Seconds(8);
        int paid = PlayerRuntimeData.PlayerDiamons();
        RestartIntoLondon();
        Assert.True(paid > diamonds);
        Assert.Equal(paid, PlayerRuntimeData.PlayerDiamons());
        Assert.False(game.IsShown("Quset"));

        // Goes from a restart through the title to London. The last wait gives the scene time for
        // what it does on arrival; without an argument no time passes while away.
        void RestartIntoLondon(TimeSpan away = default)
        {
            game.Restart(away: away);
            game.WaitForTitle();
            game.ForgoDayGifts();
            game.TapWhenReady(GameDriver.PlayButton);
            game.WaitForScene(London);
            game.Seconds(8);
        }
    }

    [Fact]
    public void A_click_hurries_a_voyage_but_not_the_second_one_on_the_city()
    {
        game.EnterWorldMap(keys: 90, gold: 0);
        game.TapWhenReady("Chart/City2");
        game.Seconds(0.2);
        // A double click on the city: had it hurried the ship, the voyage would be over within the
        // next second, as it is after the tap on the screen's middle.
        game.Tap("Chart/City2");
        game.Seconds(1);
        Assert.Equal(Common.GameWorldMapName, Scenes.Active.Name);
        game.TapAt(View.ScreenSize / 2);
        game.Seconds(1);
        Assert.Equal(London, Scenes.Active.Name);
    }

    [Fact]
    public void The_ship_sails_from_Asia_to_America_over_the_Pacific()
    {
        game.EnterWorldMap(keys: 5, city: 5);
        GlobeSpot ship = game.Find<GlobeSpot>("Globe/Ship");
        float japan = ship.Place.X;
        game.TapWhenReady("Chart/City1");
        game.TapWhenReady("GoBtn");
        game.Seconds(1);
        // X has to grow, which means sailing east; a way west over Asia would lower it. The upper
        // bound is wide because the direction matters here, not the distance.
        Assert.InRange(ship.Place.X, japan + 10, japan + 1000);
    }

    [Fact]
    public void A_drag_turns_the_far_side_into_reach_no_faster_than_the_globe_may_turn()
    {
        const string Japan = "Landmark5/Picture";
        game.EnterWorldMap(keys: 5);
        game.Seconds(2);
        TheEarthCtrl earth = Scenes.Find<TheEarthCtrl>()!;
        Assert.True(game.CanTap("Landmark1/Picture"));
        Assert.False(game.CanTap(Japan));

        // A low limit keeps the globe far behind the drag, so Japan is out of reach even a second
        // after it.
        earth.DebugEarthRotateSpeed(5);
        game.Drag(View.ScreenSize / 2 - new Vector2(420, 0), View.ScreenSize / 2 + new Vector2(420, 0), seconds: 0.5);
        game.Seconds(1);
        Assert.False(game.CanTap(Japan));

        // There is no second drag: the globe goes on towards where the first one sent it, now fast
        // enough to arrive within a second.
        earth.DebugEarthRotateSpeed(300);
        game.Seconds(1);
        game.TapAndSettle(Japan);
        Assert.Equal("Japan", game.Text($"{Common.CityInfoPanel}/BG/TitleImg/TitleTxt"));
    }

    [Fact]
    public void The_exchange_takes_the_old_gold_at_rising_prices_and_ends_for_good_with_its_time()
    {
        const int Snack = (int)EProp.EP_PropSnack;
        string buy = $"Offer_{Snack}/BuyBtn";
        // The first snack costs 400 and the second 600, so 1100 gold falls to 700 and then to 100,
        // too little for a third.
        game.EnterWorldMap(keys: 90, gold: 1100);
        game.TapWhenReady("Chart/City2");
        game.WaitForScene(London);
        int before = PropManager.GetPropCount(Snack);

        game.TapWhenReady(buy);
        // A tap right after a purchase must not buy again.
        game.Tap(buy);
        Assert.Equal((700, before + 1), (PlayerRuntimeData.GetGoldsOfCity(1), PropManager.GetPropCount(Snack)));
        // The first round buys at 600, the second is refused for want of gold, so two taps add one
        // snack.
        for (int i = 0; i < 2; i++)
        {
            game.Seconds(3);
            game.Tap(buy);
        }
        Assert.Equal((100, before + 2), (PlayerRuntimeData.GetGoldsOfCity(1), PropManager.GetPropCount(Snack)));

        // 2.1 days are just over the 48 hours that the exchange lasts.
        game.Minimise(TimeSpan.FromDays(2.1));
        game.WaitUntilGone(Exchange);
        // Both must be false: the button has gone, and the panel may not open by itself again.
        Assert.False(game.IsShown("LastCityExchangeBtn") || ExchangeLastCityGoldManager.Instance.CanAutoOpenPanel(2));
    }

    private void SailTo(int city)
    {
        Global.JumpSceneAsync(Common.GameWorldMapName);
        game.TapWhenReady($"Chart/City{city}");
        // A city that is already open shows a card with a button first, while a new one is sailed
        // to at the tap. So SailTo(2) skips this when only city 1 is open, and SailTo(1) needs it.
        if (city <= PlayerRuntimeData.EnableWorldMapCity())
            game.TapWhenReady("GoBtn");
        game.WaitForScene(Common.GetCitySceneName(city));
    }
}
