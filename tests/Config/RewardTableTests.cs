/*
 * Checks the tables behind rewards, boosters, the store, combos, daily gifts and the yacht. A test
 * usually puts a table with a few made-up rows into CDManager, which hands it back ready for
 * lookups, and then compares the answers for a known, a borderline and an unknown key. The rows
 * are kept so small that the expected values can be worked out by hand.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Tests.Config;

public sealed class RewardTableTests : EngineTest
{
    [Fact]
    public void The_calendar_draws_by_weight_and_the_last_package_takes_what_is_left()
    {
        // Day 1 has weights 1, 1 and 2, day 2 has only zero weights, day 3 only a package with id
        // 0, and day 4 has no package.
        var packages = CDManager.Put(new DailyBonusInfoTable
        {
            Rows = [Package(11, 1, 1), Package(12, 1, 1), Package(13, 1, 2), Package(21, 2, 0), Package(22, 2, 0), Package(0, 3, 1)],
        });

        var draws = Enumerable.Range(0, 4000).Select(_ => Draw(1)).CountBy(id => id).ToDictionary();

        // Of 4000 draws, 11 should get a quarter (1000) and 13 a half (2000). The margins of 100
        // and 120 are more than three standard deviations, so chance alone rarely fails the test.
        Assert.InRange(draws[11], 900, 1100);
        Assert.InRange(draws[13], 1880, 2120);
        // With no weight to draw by, day 2 falls through to its last package, 22. Neither the id 0
        // of day 3 nor the missing day 4 counts as a treasure.
        Assert.Equal([22, -1, -1], new[] { 2, 3, 4 }.Select(Draw));

        static DailyBonusInfo Package(int id, int day, int weight) => new() { id = id, days = day, weight = weight, items = [new()] };

        int Draw(int day) => packages.GetTreasure(day, out _, out var id) == 1 ? id : -1;
    }

    [Fact]
    public void Only_a_booster_with_an_unlock_level_and_a_count_is_a_gift()
    {
        var boosters = CDManager.Put(new BoosterInfoTable
        {
            Rows =
            [
                new() { id = 100401, useImg = "gem", minLevel = 1, defaultCount = 3 },
                new() { id = 100101, useImg = "snack", minLevel = 10010061, defaultCount = 3 },
                new() { id = 100103, minLevel = 10010071 },
            ],
        });

        // 100401 gives nothing at level 1 although it has a count, and 100103 gives nothing
        // because it has no count.
        Assert.Equal([null, 100101, null], new[] { 1, 10010061, 10010071 }.Select(level => boosters.GetItemFromUnlockLevel(level)?.id));
        Assert.Equal(["fix_gem", "snack", ""], new[] { 100401, 100101, 7 }.Select(id => boosters.GetPropUseImgByID(id, 1)));
    }

    [Fact]
    public void The_store_sells_an_item_only_in_its_own_category()
    {
        var store = CDManager.Put(new StoreInfoTable
        {
            Rows = [new() { id = 101, itemId = 100301, itemCount = 3, price = 27, flag = 4 },
                new() { id = 201, itemId = 100101, flag = 8 }],
        });

        Assert.True(store.GetStoreInfoFromPropID(100301, out var id, out var count, out var cost, out _));
        Assert.Equal((101, 3, 27), (id, count, cost));
        Assert.False(store.GetStoreInfoFromPropID(100101, out _, out _, out _, out _));
        Assert.Equal([true, false, false], new[] { 100301, 100101, 7 }.Select(store.IsMallBoost));
        Assert.Equal((0.8f, 1f), (store.GetDiscount(101), store.GetDiscount(201)));
        // The types change at round hundreds: 100399 is still 1, 100400 to 100699 are 2, and
        // 100700 is outside them and gives 0.
        Assert.Equal([1, 2, 2, 0], new[] { 100399, 100400, 100699, 100700 }.Select(StoreInfoTable.GetTypeFromPropID));
    }

    [Theory]
    [InlineData(1, 1, 2, 0)]
    [InlineData(1, 1, 8, 80)]
    [InlineData(1, 99, 4, 0)]
    [InlineData(71, 701, 3, 10)]
    public void Combos_pay_from_three_dishes_on_and_also_at_the_festival(int city, int restaurant, int combo, int gold)
    {
        Fixtures.PutCities([1]);

        Assert.Equal(gold, CDManager.Table<CityInfoTable>().GetCombo(city, restaurant, combo));
    }

    [Fact]
    public void The_daily_gifts_differ_on_27_days_in_a_row()
    {
        // Three groups of three tasks allow 3 x 3 x 3 = 27 different triples, which is where the
        // 27 days come from.
        var tasks = CDManager.Put(new DailyTaskInfoTable
        {
            Rows = [.. new[] { 10, 11, 12, 20, 21, 22, 30, 31, 32 }.Select(id =>
                new DailyTaskInfo { id = id, flag = 999, groupID = id / 10 })],
        });

        Assert.Equal(27, Enumerable.Range(1, 27).Select(day => string.Join(' ', tasks.GetGiftRewardIDByDay(day))).Distinct().Count());
        Assert.Equal([12, 21, 31], tasks.GetGiftRewardIDByDay(10));
        // Days 4 and 31 are 27 apart, so the cycle has begun again.
        Assert.Equal(tasks.GetGiftRewardIDByDay(4), tasks.GetGiftRewardIDByDay(31));

        // A group with fewer than three tasks empties the whole answer; no shortened list is
        // given.
        tasks.DailyTaskInfos.Remove(32);
        Assert.Empty(tasks.GetGiftRewardIDByDay(2));
    }

    [Fact]
    public void The_current_phase_of_the_yacht_is_the_first_with_a_gift_left()
    {
        var phases = CDManager.Put(new YachtRewardsPhaseInfoTable
        {
            Rows =
            [
                new() { id = 1, Stage = [new() { stageID = 11, TasksCount = 3 }, new() { stageID = 12, TasksCount = 6 }] },
                new() { id = 2, Stage = [new() { stageID = 21, TasksCount = 10 }, new() { stageID = 22, TasksCount = 15 }] },
            ],
        });

        // Task counts run on across phases: phase 1 ends at 6, so 7 tasks lie in phase 2, whose
        // own share is 15 - 6 = 9.
        Assert.Equal(2, phases.GetGroupInfos(7, isGroup: false)!.id);
        Assert.Equal((6, 9), (phases.GetCurrentGroupTaskCount(1), phases.GetCurrentGroupTaskCount(2)));
        // Gift 11 without 12 stays in phase 1, 12 alone leads on to phase 2, and 22 stays at 2
        // because no phase follows.
        Assert.Equal([1, 2, 2], new int[][] { [11, 21], [12], [22] }.Select(phases.CheckBeforeGroupGiftNotReceive));
    }

    [Fact]
    public void A_skin_is_priced_by_the_number_in_its_name()
    {
        var items = CDManager.Put(new YachtDecoInfoTable { Rows = [new() { id = 7, name = "bed", diamond = [0, 150, 300, -1] }] });

        // The suffix counts from 1 into the diamond list, so bed_2 costs the second entry, 150.
        // The -1 marks a skin that does not exist, and a name with no number, one too high or two
        // of them also costs -1.
        Assert.Equal(["bed_1", "bed_2", "bed_3"], items.GetAllHomeItemSkin(7));
        Assert.Equal(
            [150, -1, -1, -1, -1], new[] { "bed_2", "bed_4", "bed_9", "bed", "bed_2_1" }.Select(skin => items.GetSkinCost(7, skin)));
    }
}
