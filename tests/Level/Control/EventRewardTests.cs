/*
 * Checks what winning and losing pay or cost in tournament and festival levels, whose rewards
 * differ from those of the city map. StartTournament and StartFestival rewrite the level and the
 * tables in the callback of Start, before play begins. A test then notes the player's diamonds and
 * gold, ends the level through Win or GiveUp, and compares. The festival tests restart the game
 * first, so that they read what was saved.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Tests.Level.Control;

/// <summary>Levels of the tournament and of the festival map, both played in the cupcake shop.</summary>
public sealed class EventRewardTests : LevelTest
{
    private const int Festival = 71, FestivalRestaurant = 701, FestivalCoin = 101901, Package = 8199999;

    /// <summary>
    /// Lists the map as level:state in rising order. In "1:2 2:2 3:1" levels 1 and 2 are won and
    /// level 3 is the next to play.
    /// </summary>
    private static string MapStates =>
        string.Join(
            ' ', PlayerRuntimeData.GetActivityMapLevels().OrderBy(level => level.Key).Select(level => $"{level.Key}:{level.Value}"));

    /// <summary>
    /// The first case shows the minimum: a reward of 0 still pays one diamond.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    public void A_tournament_win_pays_diamonds_and_neither_gold_nor_a_star(int reward, int paid)
    {
        StartTournament(reward);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        int gold = PlayerRuntimeData.PlayerGolds();

        Win();
        Game.WaitFor("MainTagDBANim/TopRank");
        Game.TapWhenReady("tocontinue/Button");
        Game.WaitUntil(() => Scenes.Active.Name == Common.CityScenes[0] && !Global.IsJumpingScene);
        Game.Seconds(3);

        Assert.Equal((diamonds + paid, gold), (PlayerRuntimeData.PlayerDiamons(), PlayerRuntimeData.PlayerGolds()));
        Assert.Equal((int)ELevelStatus.LS_Usable, PlayerRuntimeData.GetCityLevelStatus(9));
        // The heart is back after the win, and the task that counts spent hearts has not moved.
        Assert.Equal((Common.PlayerMaxEnergy, 0), (PlayerRuntimeData.PlayerEnergy(), Done(EDailyTaskType.EDTT_ReduceHeart)));
    }

    [Fact]
    public void A_tournament_loss_costs_a_heart_and_ends_on_the_fail_panel()
    {
        StartTournament(reward: 3);
        var diamonds = PlayerRuntimeData.PlayerDiamons();

        GiveUp();
        Game.WaitFor(Common.GameFailPanel);

        Assert.Equal((Common.PlayerMaxEnergy - 1, diamonds), (PlayerRuntimeData.PlayerEnergy(), PlayerRuntimeData.PlayerDiamons()));
    }

    /// <summary>
    /// Winning level 2 opens level 3 and pays nothing. Winning the check point at 3 adds levels 4
    /// and 5 to the list and pays one package.
    /// </summary>
    [Theory]
    [InlineData(2, 0, "1:2 2:2 3:1")]
    [InlineData(3, 1, "1:2 2:2 3:2 4:1 5:0")]
    public void A_festival_win_moves_the_map_on_and_a_check_point_pays_its_package(int number, int packages, string map)
    {
        StartFestival(number);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        int gold = PlayerRuntimeData.PlayerGolds();

        Win();
        Game.WaitFor("MainTagDBANim/Activity");
        Game.Seconds(4);
        Assert.Equal(packages > 0, Game.IsShown("RewardArea/reward_4"));
        Assert.Equal(packages, Done(EActivityTaskType.ChristmasPassedCheckPoint));
        Game.Restart();
        Game.WaitForTitle();

        Assert.Equal(map, MapStates);
        Assert.Equal(gold, PlayerRuntimeData.PlayerGolds());
        Assert.Equal(Common.PlayerMaxEnergy, PlayerRuntimeData.PlayerEnergy());
        // One package holds 5 diamonds and 40 coins, as set up in StartFestival.
        Assert.Equal((diamonds + 5 * packages, 40 * packages), (PlayerRuntimeData.PlayerDiamons(), PropManager.GetPropCount(FestivalCoin)));
    }

    [Fact]
    public void A_festival_loss_shows_no_panel_and_leads_back_to_the_check_point()
    {
        StartFestival(5);

        GiveUp();
        Game.TapWhenReady("ActivityGameInfo/closebtn");
        Game.WaitUntil(() => Global.IsJumpingScene);
        Assert.Equal(Common.GetActivityMapName(Festival), Global.NextSceneName);
        Assert.False(Game.IsShown(Common.GameFailPanel));
        Game.Restart();
        Game.WaitForTitle();

        // Level 4 was won before the start and level 5 was open. The loss takes both back, so play
        // resumes just behind the check point at 3.
        Assert.Equal("1:2 2:2 3:2 4:1 5:0", MapStates);
        Assert.Equal(Common.PlayerMaxEnergy - 1, PlayerRuntimeData.PlayerEnergy());
    }

    private void StartTournament(int reward) => Start(Orders(1, Plain), level =>
    {
        level.levelType = (int)LevelType.LT_Tournament;
        // The reward goes into the table row with the level's id. The gold card is there to show
        // that a tournament does not pay it out.
        CDManager.Table<LevelInfoTable>().GetLevelInfo(level.id)!.rewards = new Rewards { diamond = reward, goldCard = 1 };
    });

    /// <summary>A map of five levels in a row, with a check point at the third, and won up to the one that is played.</summary>
    private void StartFestival(int number) => Start(Orders(1, Plain), level =>
    {
        // The festival rows are added to a new table that takes over the present rows, not to the
        // one registered until now.
        CDManager.Put(new LevelInfoTable { Rows = CDManager.Table<LevelInfoTable>().Rows });
        CDManager.Table<LevelInfoTable>().AddActivityInfoTable([.. Enumerable.Range(1, 5).Select(FestivalRow)]);
        List<BonusItem> items = [new() { itemId = (int)EProp.EP_PropDiamonds, param = 5 }, new() { itemId = FestivalCoin, param = 40 }];
        var packages = CDManager.Table<DailyBonusInfoTable>().Rows;
        CDManager.Put(new DailyBonusInfoTable { Rows = [.. packages, new() { id = Package, items = items }] });
        PlayerRuntimeData.MakeNewActivityMapInfo(Festival);
        // Wins all levels below the one to be played: for 3 these are 1 and 2, for 1 none.
        for (var won = 1; won < number; won++)
            PlayerRuntimeData.UpdateActivityMapMaxLevel(Festival, won);
        PlayerRuntimeData.PlayerSelectedWorld = Festival;
        PlayerRuntimeData.PlayerSelectedLevel = number;
        // The same id as in FestivalRow, so the level being played matches its row in the table.
        level.id = IdOf(number);
        level.cityId = Festival;
        level.lvl = number;
        level.levelType = (int)LevelType.LT_ActivityMap;
    });

    private static int IdOf(int number) => LevelInfoTable.MakeLevelID(FestivalRestaurant, number, 1);

    /// <summary>
    /// Levels 1 and 3 are check points, but only 3 carries a package. Each row leads to the next,
    /// and the fifth has no successor.
    /// </summary>
    private static LevelInfo FestivalRow(int number) => new()
    {
        id = IdOf(number),
        cityId = Festival,
        region = FestivalRestaurant,
        lvl = number,
        subLvl = 1,
        checkPoint = number is 1 or 3,
        checkPointReward = number == 3 ? Package : 0,
        nextId = number < 5 ? [IdOf(number + 1)] : [],
    };

    /// <summary>
    /// Nobody serves the guest, so the level fails by itself within the timeout and offers the
    /// button to give up.
    /// </summary>
    private void GiveUp()
    {
        Game.WaitFor(Common.WaitFinishPanel, timeout: 60);
        Game.TapWhenReady("GiveUpBtn");
    }
}
