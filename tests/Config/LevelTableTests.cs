/*
 * Checks how the level table finds levels, groups them into sections, clones rows and walks a
 * festival's branching map. City tests start from cities built by Fixtures, where levels are
 * numbered through a whole city and each has three sub-levels. They often change rows in place,
 * which the lookups see because they hand out the same row objects. Festival tests build their own
 * table and call it directly, without putting it into CDManager.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Tests.Config;

public sealed class LevelTableTests : EngineTest
{
    private const int Festival = 71;

    [Fact]
    public void Levels_are_found_by_id_and_by_position_and_the_first_row_of_an_id_wins()
    {
        // City 1 gets restaurant 1 with levels 1 to 10 and restaurant 2 with levels 11 to 30, and
        // city 2 gets restaurant 3.
        var levels = Fixtures.PutCities([10, 20], [10]);
        levels.Rows.Add(new LevelInfo { id = 10020111, region = 2, cityId = 1, lvl = 11, failureRate = 99 });
        // The directory is rebuilt to take in the added row, whose id already exists. Its failure
        // rate of 99 must not show up, and the count stays at 30 levels times 3 sub-levels, 90.
        levels.MakeDirectory();
        levels.GetLevelInfo(10010053)!.levelType = (int)LevelType.LT_Tournament;
        levels.GetLevelReward(10010051)!.diamondDrop = 35;

        // A sub-level out of range is brought to the nearest one there is: 0 becomes 1 and 9
        // becomes 3.
        Assert.Equal([10010051, 10010051, 10010053], new[] { 0, 1, 9 }.Select(sub => levels.GetLevelID(1, 5, sub)));
        Assert.True(levels.GetLevelInfo(10010053)!.IsCityLevel());
        Assert.Equal((0, 90), (levels.GetFailureRate(10020111), levels.GetMaxLevelCount(1)));
        Assert.Equal((0.35f, -1f), (levels.GetRewardDiamondDrop(10010051), levels.GetRewardDiamondDrop(7)));
        // Tuple parts are evaluated from left to right, so the call has filled begin and end
        // before they are read.
        Assert.Equal((20, 11, 30), (levels.GetBeginAndEndLevelFromRestaurant(1, 2, out var begin, out var end), begin, end));
        Assert.Equal((30, -1), (levels.GetCurrentCityMaxKey(1), levels.GetCurrentCityMaxKey(3)));
        Assert.True(levels.IsFirstLevelInRestaurant(10020111));
        // An id is 10000000 plus restaurant times 10000, level times 10 and the sub-level. For
        // restaurant 701 the sub-level is always written as 1, so asking for 3 still ends in 1.
        Assert.Equal((17010051, 16990012), (LevelInfoTable.MakeLevelID(701, 5, 3), LevelInfoTable.MakeLevelID(699, 1, 2)));
    }

    [Theory]
    [InlineData(0, true, false, false)]
    [InlineData(1, true, false, false)]
    [InlineData(2, true, true, false)]
    [InlineData(3, true, true, true)]
    public void Sub_levels_are_key_levels_up_to_the_one_that_pays_the_key(int keyOn, bool first, bool second, bool third)
    {
        var levels = Fixtures.PutCities([1]);
        // Moves the key from the fixture's sub-level 1 to the one under test; 0 leaves the level
        // with no key. Sub-level 1 counts as a key level even then.
        levels.Rows.ForEach(row => row.rewards.goldCard = row.subLvl == keyOn ? 1 : 0);

        Assert.Equal([first, second, third], levels.Rows.Select(row => levels.IsKeyLevel(row.id)));
        Assert.Equal(keyOn, levels.GetRewardGoldenCardSubLevel(1, 1));
    }

    [Fact]
    public void A_section_is_a_run_of_levels_of_one_group()
    {
        var levels = Fixtures.PutCities([6]);
        int[] groups = [1, 1, 2, 2, 2, 3];
        levels.Rows.ForEach(row => row.grindGroup = groups[row.lvl - 1]);

        // A section is listed by its first level, so the groups 1, 1, 2, 2, 2, 3 start at 1, 3 and
        // 6.
        Assert.Equal([1, 3, 6], levels.GetSection(1));
        // Level 0 belongs to no section, while level 9, past the end, counts to the last one.
        Assert.Equal([-1, 1, 2, 3], new[] { 0, 2, 3, 9 }.Select(level => levels.GetSectionFromLevel(1, level)));
        Assert.Equal([(1, 2), (3, 5), (6, 6), (0, 0)], Enumerable.Range(1, 4).Select(section =>
        {
            levels.GetSectionBeginAndEnd(1, section, out var begin, out var end);
            return (begin, end);
        }));
    }

    [Fact]
    public void A_clone_can_be_changed_without_touching_the_table()
    {
        var row =
            new LevelInfo { goals = { combo = 500, time = 90, tips = 3 }, orders = { randMax = 3, maxWait = 20, fixedOrders = [[1]] } };

        // Despite its name the clone is partial: tips and randMax come out as 0, while maxWait is
        // copied. The fixedOrders list is shared, so a clone may be given a new list, but editing
        // the list in place would change the table's row too.
        var clone = LevelInfo.DeepClone(row);
        clone.goals.gold = 1;
        clone.limits.timer = 1;
        clone.rewards.star = 1;

        Assert.Equal(GoalType.ForComboGolds, row.Goal);
        Assert.False(row.HasTime());
        Assert.Equal(0, row.rewards.star);
        Assert.Equal(GoalType.ForGolds, clone.Goal);
        Assert.Equal(0, clone.goals.tips);
        Assert.Equal(0, clone.orders.randMax);
        Assert.Equal(20, clone.orders.maxWait);
        Assert.Same(row.orders.fixedOrders, clone.orders.fixedOrders);
    }

    [Fact]
    public void The_festival_map_knows_its_branches_and_where_a_lost_level_leads_back_to()
    {
        var map = FestivalMap(checkPoints: [1, 4]);
        var all = Enumerable.Range(1, 7).ToList();

        Assert.Equal([6, 7], all.Where(level => map.CheckIsBranchLevel(Festival, level)));
        // Level 4 is a check point, and 5 and 7 end their paths. Level 1 is a check point as well
        // but is not counted.
        Assert.Equal([4, 5, 7], all.Where(level => map.CheckLevelIsRewardPoint(Festival, level)));
        // A check point leads back to the one before it, so 4 gives 1. Levels on the branch lead
        // back to the fork at 2, although that is no check point here.
        Assert.Equal([1, 1, 1, 1, 4, 2, 2], all.Select(level => map.GetLastCheckPointByLevel(Festival, level)));
        Assert.Equal(4, map.GetActCityFirstCheckPoint(Festival));
        Assert.Equal((int)LevelType.LT_ActivityMap, map.GetLevelInfo(Festival, 3, 1).levelType);
        Assert.Equal([1, 2, 3, 4], map.GetLevelCheckPointAreaList(Festival, 1, -1).Select(row => row.lvl));
        // An area has to start at a check point. Level 2 is none in this map, so the result is
        // empty and an error ending in the level number is logged.
        Assert.Empty(map.GetLevelCheckPointAreaList(Festival, 2, -1));
        Assert.EndsWith(":2", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData(-1, new[] { 2, 3, 4, 6, 7 })]
    [InlineData(2, new[] { 2, 3, 4 })]
    [InlineData(7, new[] { 2, 6, 7 })]
    [InlineData(5, new[] { 2 })]
    public void An_area_runs_from_a_check_point_along_the_path_that_is_asked_for(int through, int[] area)
    {
        var map = FestivalMap(checkPoints: [1, 2, 4]);

        // With -1 both paths from the fork are followed, the main one up to and including check
        // point 4. Level 5 lies beyond that, so asking for it leaves just the start.
        Assert.Equal(area, map.GetLevelCheckPointAreaList(Festival, 2, through).Select(row => row.lvl));
        Assert.Equal(4, map.GetActivityMaxMainLevel(Festival));
    }

    /// <summary>The main path 1 to 5, with the side branch 6, 7 at level 2.</summary>
    private static LevelInfoTable FestivalMap(int[] checkPoints)
    {
        // The entry at index i lists the levels that follow level i + 1, and an empty one ends a
        // path. Level 2 is the fork, with 3 on the main path and 6 on the branch.
        int[][] followers = [[2], [3, 6], [4], [5], [], [7], []];
        var table = new LevelInfoTable();
        table.AddActivityInfoTable([.. followers.Select((next, index) => new LevelInfo
        {
            id = LevelInfoTable.MakeLevelID(701, index + 1, 1),
            cityId = Festival,
            region = 701,
            lvl = index + 1,
            checkPoint = checkPoints.Contains(index + 1),
            nextId = [.. next.Select(level => LevelInfoTable.MakeLevelID(701, level, 1))],
        })]);
        return table;
    }
}
