/*
 * Checks the cooks that play levels by themselves and the reports on how they fare. The first four
 * tests play or start real levels and compare them with another play or with the level table. The
 * last two need no level: their RowRecord gets a function that makes up each shift from the number
 * of the try, so the rates that CookReport and HelpReport must find are known beforehand.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Level;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.Playtest;

public sealed class CookTests
{
    [Fact]
    public void A_play_comes_out_the_same_whatever_was_played_before_it()
    {
        var rows = Places.Read(() =>
            CDManager.Table<LevelInfoTable>().Rows.FindAll(row => row is { cityId: 1, lvl: 8 or 25, subLvl: 3 }));
        using var rehearsals = new Rehearsals("test");

        var first = rehearsals.Play(rows[1], CookTrial.Average, number: 1);
        // Another level with another cook comes between the two equal plays, so that anything
        // carried over from one play to the next would show in the second.
        rehearsals.Play(rows[0], CookTrial.Slow, number: 1);
        var other = rehearsals.Play(rows[1], CookTrial.Average, number: 2);
        var again = rehearsals.Play(rows[1], CookTrial.Average, number: 1);

        Assert.Equal(first.Result, again.Result);
        Assert.Equal(first.Gold, again.Gold);
        Assert.Equal(first.Ordered, again.Ordered);
        // The number of the play has to matter, or the equal orders above would prove nothing.
        Assert.NotEqual(first.Ordered, other.Ordered);
    }

    [Fact]
    public void A_level_plays_the_same_without_the_players_files_and_then_leaves_none()
    {
        (Shift usual, int files) = Play(keepsFiles: true);
        (Shift quick, int none) = Play(keepsFiles: false);

        Assert.Equal(usual.Result, quick.Result);
        Assert.Equal(usual.Gold, quick.Gold);
        Assert.Equal(usual.Ordered, quick.Ordered);
        // Without files in the usual play, finding none in the quick one would say nothing.
        Assert.True(files > 0);
        Assert.Equal(0, none);

        static (Shift Shift, int Files) Play(bool keepsFiles)
        {
            using var game = GameDriver.InLevel(new LevelStart(Level: 8), new DriverOptions { KeepsFiles = keepsFiles });
            Shift shift = new Cook(game, CookSkill.Average).Play();
            // Saving has to report success in both cases, also where no file is kept.
            Assert.True(PlayerRuntimeData.SaveNow());
            return (shift, Directory.GetFiles(game.DataFolder, "*", SearchOption.AllDirectories).Length);
        }
    }

    [Fact]
    public void A_rehearsed_level_has_the_orders_that_it_has_on_the_map()
    {
        // A row with a combo of 0 would prove little, so one is sought that asks for at least one.
        var row = Places.Read(() => CDManager.Table<LevelInfoTable>().Rows.Find(row => row.orders.maxCombo > 0)!);

        using var game = GameDriver.InLevel(new LevelStart(row.lvl, row.subLvl, row.cityId)
        {
            Change = _ => DynamicDifficulty.Instance.Mode = DifficultyMode.MaxMode,
        });

        Assert.Equal(row.orders.maxCombo, GameModeBase.LevelController.Combo);
    }

    [Theory]
    [InlineData(7, Upgrades.Recommended)]
    [InlineData(7, Upgrades.Full)]
    [InlineData(9, Upgrades.Full)]
    public void The_first_restaurant_asks_for_no_more_gold_than_its_orders_cost(int level, Upgrades upgrades)
    {
        using var game = GameDriver.InLevel(new LevelStart(level) { Upgrades = upgrades });

        int cost = GameModeBase.LevelController.PlannedOrders.SelectMany(order => order)
            .Sum(dish => CDManager.Table<DishInfoTable>().GetDishPrice(GameModeBase.ShopType, dish));
        // The planned dishes must be worth at least the goal, or it couldn't be reached by serving
        // them, and at most twice as much. With a goal of 300 gold, 300 to 600 would pass.
        Assert.InRange(cost, GameModeBase.LevelInfo.goals.gold, 2 * GameModeBase.LevelInfo.goals.gold);
    }

    /// <summary>
    /// The three rows are taken together: 24 + 24 + 24 wins in 120 tries are 60 %, inside 45 to 75
    /// %, while 40 + 40 + 20 are 83.3 %. The wall case has 75 wins, a fair 62.5 %, and is named
    /// only for its middle level.
    /// </summary>
    [Theory]
    [InlineData(new[] { 24, 24, 24 }, 0.9, null)]
    [InlineData(new[] { 40, 40, 20 }, 0.9, "wins 83.3 % of the third stars, not 45 to 75 %")]
    [InlineData(new[] { 16, 16, 16 }, 0.9, "wins 40.0 % of the third stars")]
    [InlineData(new[] { 36, 3, 36 }, 0.9, "2-3 is a wall: 3 wins in 40 tries")]
    [InlineData(new[] { 24, 24, 24 }, 0.5, "only 0 % of the timed goals are met in the last third")]
    public void The_report_holds_rates_against_floor_and_ceiling_and_names_a_wall(int[] winsIn40, double goalMetAt, string? miss)
    {
        // The first so many tries are won and the rest lost, which gives exact rates without any
        // chance.
        List<RowRecord> records = [.. winsIn40.Select((wins, index) => new RowRecord(new() { lvl = index + 1, subLvl = 3 }, Band.ThirdStar,
            (_, number) =>
                new Shift(number < wins ? ECheckResult.ECR_TimeOverWin : ECheckResult.ECR_TimeOverFail) { GoalMetAt = goalMetAt }))];
        records.ForEach(record => record.Play(CookTrial.Average, times: 40));

        var misses = new CookReport(records).Misses();

        if (miss is null)
            Assert.Empty(misses);
        else
            Assert.Contains(miss, Assert.Single(misses));
    }

    /// <summary>
    /// The numbers become shares of 40: 32 wins are 80 % and 8 are 20 %, so help does harm; 30 wins
    /// are 75 %, too few for a much easier try, while 38, or 95 %, are enough.
    /// </summary>
    [Theory]
    // The wins of the slow cook in 40 tries: as usual, after a run of losses, and in a much easier try.
    [InlineData(16, 30, 38, null)]
    [InlineData(32, 8, 38, "help does harm: the stuck cook wins 20 % of the keys, and 80 % without it")]
    [InlineData(12, 30, 30, "a much easier try is not easy: slow hands win only 75 % of them")]
    public void Help_that_does_harm_or_is_not_enough_is_named(int usual, int stuck, int helped, string? miss)
    {
        var wins = new Dictionary<CookTrial, int> { [CookTrial.Slow] = usual, [CookTrial.Stuck] = stuck, [CookTrial.Helped] = helped };
        // Cooks that aren't in the dictionary win 36 of 40 tries, or 90 %, so that they add no
        // miss of their own.
        var key = new RowRecord(new() { lvl = 1, subLvl = 1 }, Band.Key, (cook, number) =>
            new Shift(number < wins.GetValueOrDefault(cook, 36) ? ECheckResult.ECR_TimeOverWin : ECheckResult.ECR_TimeOverFail));
        HelpReport.Play(key, tries: 40);

        Assert.Equal(miss is null ? [] : [miss], new HelpReport([key]).Misses());
    }
}
