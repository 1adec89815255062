/*
 * Plays the end of the journey: the last key of the last city, a save in which everything is won,
 * and the voyage from the city before. The tests quit by Restart at awkward moments, come back,
 * and compare diamonds, keys and gold with what was noted before, so that a reward lost or paid
 * twice shows as a wrong sum. Those about the last key start from WithLastKeyMissing and win the
 * last level with ReturnFromWin.
 */
using Harborbite.City;
using Harborbite.City.Celebrations;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Saves;
using Harborbite.Save;
using static Harborbite.Tests.City.CityMapTests;

namespace Harborbite.Tests.City;

public sealed class JourneysEndTests
{
    /// <summary>
    /// The last city's number is read from the enum and used as a city number throughout, with
    /// LastCity - 1 for the city before it.
    /// </summary>
    private const int LastCity = (int)EWorldType.WT_WorldNum, LastLevel = 90;
    private const int FirstRestaurantPackage = 8100301;
    private const string Exchange = Common.LastCityGoldExchangePanel, Scissors = "Quset";

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(9)]
    public void The_last_key_is_celebrated_once_whenever_the_player_quits(double seconds)
    {
        using GameDriver game = WithLastKeyMissing();
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        game.ReturnFromWin(LastLevel);
        game.Seconds(seconds);
        // Noted before the restart, because it decides what must follow: if the reward is paid,
        // its panel may not come again, and if it is still due, the panel has to come once more
        // and be tapped. The sum of diamonds at the end is the same in both cases.
        bool isPaid = !PlayerRuntimeData.IsCityRewardDue(LastCity);

        game.Restart();
        game.EnterCity(LastCity);
        if (!isPaid)
            game.TapWhenReady(Common.CityPassRewardPanel);
        game.Seconds(5);

        Assert.False(game.IsShown(Common.CityPassRewardPanel));
        Assert.Equal(LastLevel, PlayerRuntimeData.PlayerKeys());
        Assert.Equal(diamonds + DiamondsIn(CityPassRewardPanel.Package), PlayerRuntimeData.PlayerDiamons());
    }

    [Fact]
    public void After_the_last_key_no_further_city_is_promised_and_the_levels_that_lack_a_star_come_next()
    {
        using GameDriver game = WithLastKeyMissing();
        game.ReturnFromWin(LastLevel);
        game.WaitFor(Common.CityPassRewardPanel);
        game.Seconds(6);
        Assert.Superset(
            new HashSet<string> { "Every city complete!", "You fed the whole world!" }, game.Texts(Common.CityPassRewardPanel).ToHashSet());
        game.TapWhenReady(Common.CityPassRewardPanel);
        game.Seconds(5);
        Assert.Null(Aim.TopPanel);
        Assert.False(PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_Map));

        // With 3 and 89 at LS_Passed3, a win at 2 passes over 3 and offers 4, and a win at 90 has
        // nothing above it and starts again at 1.
        foreach (int level in new[] { 3, LastLevel - 1 })
            PlayerRuntimeData.PlayerLevelInfo(level, (int)ELevelStatus.LS_Passed3, IsForce: true);
        Assert.Equal([4, 1], new[] { 2, LastLevel }.Select(LevelOfferedAfter));

        // Now the levels 1 to 89 have it all and 90 is won at its third sub-level, so there is
        // nothing left to offer and the panel stays away.
        for (int level = 1; level < LastLevel; level++)
            PlayerRuntimeData.PlayerLevelInfo(level, (int)ELevelStatus.LS_Passed3, IsForce: true);
        game.ReturnFromWin(LastLevel, subLevel: 3);
        game.Seconds(8);
        Assert.False(game.IsShown(Common.LevelSelectPanel));

        int LevelOfferedAfter(int won)
        {
            game.ReturnFromWin(won, subLevel: 2);
            game.WaitFor(Common.LevelSelectPanel);
            return PlayerRuntimeData.PlayerSelectedLevel;
        }
    }

    [Fact]
    public void A_save_with_everything_won_starts_and_every_city_can_be_visited()
    {
        // The save has to lie in the folder before the driver opens it. The folder is declared
        // first, so it is disposed last, after the game that uses it.
        using var folder = new SaveFolder();
        File.WriteAllBytes(folder.SavePath, FinishedPlayer.SaveFile());
        using var game = new GameDriver(new DriverOptions { DataFolder = folder.Location });
        game.WaitForTitle();
        game.ForgoDayGifts();
        game.TapWhenReady(GameDriver.PlayButton);
        game.WaitForScene(Common.GetCitySceneName(LastCity));
        int diamonds = PlayerRuntimeData.PlayerDiamons();

        foreach (int city in Enumerable.Range(1, LastCity))
        {
            Global.JumpSceneAsync(Common.GameWorldMapName);
            game.TapWhenReady($"Chart/City{city}");
            game.TapWhenReady("GoBtn");
            game.WaitForScene(Common.GetCitySceneName(city));
            game.Seconds(3);
            Assert.Equal(city, PlayerRuntimeData.PlayerSelectedWorld);
            Assert.False(game.IsShown(Scissors));
        }

        // Both sums were there before the tour, so a visit to a finished city may neither pay a
        // reward again nor change the stars.
        Assert.Equal((diamonds, FinishedPlayer.Stars), (PlayerRuntimeData.PlayerDiamons(), PlayerRuntimeData.PlayerGetTotalStars()));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(7)]
    public void Quitting_on_the_way_from_Munich_loses_nothing_and_the_satay_boat_pays_once(double secondsAtSea)
    {
        using var game = new GameDriver();
        game.EnterWorldMap(keys: LastLevel, gold: 1000, city: LastCity - 1);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        game.TapWhenReady($"Chart/City{LastCity}");
        game.Seconds(secondsAtSea);
        game.Restart();
        game.WaitForTitle();
        Assert.Equal((LastLevel, 1000), (PlayerRuntimeData.PlayerKeysInCity(LastCity - 1), PlayerRuntimeData.GetGoldsOfCity(LastCity - 1)));

        // The first round quits one second after the scissors, the second stays for eight. The
        // scissors are tapped only where they are shown, so the second round works whether or not
        // the first cut was kept.
        foreach (double secondsAfterScissors in new[] { 1, 8 })
        {
            game.EnterCity(LastCity);
            game.WaitUntil(() => MapWays.IsMapQuiet);
            // The exchange is closed first if it has come up, so that it does not lie over the
            // scissors.
            if (game.IsShown(Exchange))
                game.TapWhenReady($"{Exchange}/BG/CloseBtn");
            if (game.IsShown(Scissors))
                game.TapWhenReady(Scissors);
            game.Seconds(secondsAfterScissors);
            game.Restart();
        }

        game.EnterCity(LastCity);
        game.Seconds(3);
        Assert.False(game.IsShown(Scissors));
        Assert.Equal(diamonds + DiamondsIn(FirstRestaurantPackage), PlayerRuntimeData.PlayerDiamons());
    }

    /// <summary>
    /// Leaves the player at 89 of 90 keys on a quiet map, so that the next win at LastLevel brings
    /// the last key. The caller owns the driver and disposes it.
    /// </summary>
    private static GameDriver WithLastKeyMissing()
    {
        var game = new GameDriver();
        game.EnterCity(LastCity, LastLevel - 1);
        game.WaitForQuietMap();
        return game;
    }
}
