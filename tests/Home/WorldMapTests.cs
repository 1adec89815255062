/*
 * Travels between cities on the world map and trades at the gold exchange of the city left behind.
 * The tests act through taps, then compare keys, gold and cities in the save data, often after a
 * restart.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.Home;

public sealed class WorldMapTests : IDisposable
{
    private const string London = "City2_London";
    private const string Exchange = Common.LastCityGoldExchangePanel;

    private readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// With 89 keys city 2 is one short of the 90 that suffice in the tests below. City 3 is
    /// refused for another reason, although the 90 are there.
    /// </summary>
    [Theory]
    [InlineData(89, 2, "keys of Los Angeles")]
    [InlineData(90, 3, "not open yet")]
    public void A_city_that_cannot_be_entered_says_why(int keys, int city, string reason)
    {
        game.EnterWorldMap(keys);

        game.TapWhenReady($"Chart/City{city}");

        game.WaitFor(Common.CSDialog);
        Assert.Contains(reason, game.Text($"{Common.CSDialog}/BG/DescriptionTxt"));
        Assert.Equal(1, PlayerRuntimeData.EnableWorldMapCity());
    }

    [Fact]
    public void A_voyage_that_is_cut_off_can_be_made_again_and_the_way_back_stays_open()
    {
        game.EnterWorldMap(keys: 90, gold: 777);
        game.TapWhenReady("Chart/City2");
        // Cuts the voyage off halfway. Neither the city nor the 90 keys may have changed by then.
        game.Seconds(2);
        game.Restart();
        game.WaitForTitle();
        Assert.Equal((1, 90), (PlayerRuntimeData.GetLastActiveCity(), PlayerRuntimeData.PlayerKeys()));

        SailTo(2);
        game.Restart();
        game.WaitForTitle();
        Assert.Equal(2, PlayerRuntimeData.GetLastActiveCity());

        // Back in city 1 its 777 gold is untouched, and city 2 remains open.
        SailTo(1);
        Assert.Equal((777, 2), (PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.EnableWorldMapCity()));
    }

    [Fact]
    public void The_exchange_takes_the_old_gold_at_rising_prices_and_ends_for_good_with_its_time()
    {
        const int snack = (int)EProp.EP_PropSnack;
        string buy = $"Offer_{snack}/BuyBtn";
        game.EnterWorldMap(keys: 90, gold: 1100);
        game.TapWhenReady("Chart/City2");
        game.WaitForScene(London);
        int before = PropManager.GetPropCount(snack);

        game.TapWhenReady(buy);
        // A second tap right after the first buys nothing: only 400 of the 1100 is gone.
        game.Tap(buy);
        Assert.Equal((700, before + 1), (PlayerRuntimeData.GetGoldsOfCity(1), PropManager.GetPropCount(snack)));
        // After a pause the next piece costs 600 and leaves 100. The last tap can no longer be
        // paid for and changes nothing.
        for (int i = 0; i < 2; i++)
        {
            game.Seconds(3);
            game.Tap(buy);
        }
        Assert.Equal((100, before + 2), (PlayerRuntimeData.GetGoldsOfCity(1), PropManager.GetPropCount(snack)));

        game.Minimise(TimeSpan.FromDays(2.1));
        game.WaitUntilGone(Exchange);
        Assert.False(game.IsShown("ExchangeBtn") || ExchangeLastCityGoldManager.Instance.CanAutoOpenPanel(2));
    }

    /// <summary>
    /// Goes by way of the world map, so it works from whichever scene the game is in.
    /// </summary>
    private void SailTo(int city)
    {
        Global.JumpSceneAsync(Common.GameWorldMapName);
        game.TapWhenReady($"Chart/City{city}");
        game.WaitForScene(Common.GetCitySceneName(city));
    }
}
