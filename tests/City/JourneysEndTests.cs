using Harborbite.City.Celebrations;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.City;

public sealed class JourneysEndTests
{
    private const int LastCity = (int)EWorldType.WT_WorldNum, LastLevel = 90;

    private static int CelebrationDiamonds => CDManager.Table<DailyBonusInfoTable>().GetBonusItemsByTreasureID(CityPassRewardPanel.Package)!
        .Where(item => item.itemId == (int)EProp.EP_PropDiamonds).Sum(item => item.param);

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
        bool isPaid = !PlayerRuntimeData.IsCityRewardDue(LastCity);

        game.Restart();
        game.EnterCity(LastCity);
        if (!isPaid)
            game.TapWhenReady(Common.CityPassRewardPanel);
        game.Seconds(5);

        Assert.False(game.IsShown(Common.CityPassRewardPanel));
        Assert.Equal((LastLevel, diamonds + CelebrationDiamonds), (PlayerRuntimeData.PlayerKeys(), PlayerRuntimeData.PlayerDiamons()));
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
        Assert.Equal((null, false), (Aim.TopPanel, PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_Map)));

        foreach (int level in new[] { 3, LastLevel - 1 })
            PlayerRuntimeData.PlayerLevelInfo(level, (int)ELevelStatus.LS_Passed3, IsForce: true);
        Assert.Equal([4, 1], new[] { 2, LastLevel }.Select(LevelOfferedAfter));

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

    private static GameDriver WithLastKeyMissing()
    {
        var game = new GameDriver();
        game.EnterCity(LastCity, LastLevel - 1);
        game.WaitForQuietMap();
        return game;
    }
}
