/*
 * Checks the rules of progress: balances, level statuses, the opening of new levels, upgrades and
 * the festival map. The tests act through static members that share one loaded record, so an
 * assertion rests on the calls before it and their order matters. A test that needs more than the
 * base's tables puts its own before it calls the code that reads them.
 */
using Harborbite.ConfigureTable;
using Harborbite.Save;
using static Harborbite.Events.Festival.FestivalMapSave;
using static Harborbite.Save.NoticeSave;
using static Harborbite.Save.PlayerRuntimeData;
using static Harborbite.Save.UpgradeSave;

namespace Harborbite.Tests.Save;

public class ProgressTests : PlayerTest
{
    [Fact]
    public void Balances_neither_go_negative_nor_wrap()
    {
        Action<int>[] changes = [n => PlayerGolds(n), n => PlayerDiamons(n), n => PlayerTickets(n), n => PlayerKeys(n), n => YachtGolds(n)];
        // Zip pairs by position, so the order must match that of the changes.
        Func<int>[] balances = [PlayerGolds, PlayerDiamons, PlayerTickets, PlayerKeys, YachtGolds];

        foreach (var (change, balance) in changes.Zip(balances))
        {
            change(int.MaxValue);
            // The balance is at its cap by now, and 999,999,999 + 2,147,483,647 is more than an
            // int holds: a plain sum would wrap to a negative number.
            change(int.MaxValue);
            Assert.Equal(999_999_999, balance());
            change(int.MinValue);
            Assert.Equal(0, balance());
        }
    }

    [Fact]
    public void Each_city_has_its_own_gold_and_an_event_map_shares_the_highest()
    {
        PlayerGolds(100);
        PlayerSelectedWorld = 2;
        PlayerGolds(20);
        // Passing through city 1 shows that the city left last does not decide where event gold
        // goes: the 3 join city 2's 20, and city 1 keeps its 100.
        PlayerSelectedWorld = 1;
        PlayerSelectedWorld = 71;
        PlayerGolds(3);

        Assert.Equal((100, 23, 23), (GetGoldsOfCity(1), GetGoldsOfCity(2), PlayerGolds()));
        Assert.Equal("ActivityMap1_Christmas", GetReturnCityName());
        Assert.Equal(71, GetReturnCityID());
        Assert.Equal("City1_LosAngeles", GetReturnCityName(normalMap: true));
        Assert.Equal(1, GetReturnCityID(normalMap: true));
    }

    [Fact]
    public void A_status_rises_one_step_at_a_time_and_opens_the_next_level()
    {
        // Level 1 stands at 1, so without IsForce the jump to 3 is refused and only the 2 below is
        // taken. A 5 is refused even with IsForce: level 3 keeps the 1 it got when level 2 was
        // passed.
        PlayerLevelInfo(1, 3);
        Assert.Equal([1, 0], GetLevels(1)[..2]);
        PlayerLevelInfo(1, 2);
        PlayerLevelInfo(2, 4, IsForce: true);
        PlayerLevelInfo(3, 5, IsForce: true);

        Assert.Equal([2, 4, 1, 0], GetLevels(1)[..4]);
        // A status is worth one star less than its number: 2 and 4 give 1 + 3 = 4.
        Assert.Equal((2, 3, 4), (PlayerPassedMaxLevel(), PlayerCanSelectedMaxLevel(), PlayerGetTotalStars()));
        Assert.Equal(4096 + 2 * 16 + 3, PlayerRealPassedMaxLevelInCity());
        PlayerSelectedLevel = 2;
        PlayerSelectedLevel = 31;
        Assert.Equal(10010023, PlayerRuntimeData.LevelInfo?.id);
    }

    [Fact]
    public void Keys_put_the_next_ten_levels_on_the_map_and_the_last_one_marks_the_world_map()
    {
        for (var level = 1; level <= 10; level++)
            PlayerLevelInfo(level, 4, IsForce: true);
        PlayerKeys(9);
        UnlockNewWatchMaxLevels();
        // Nine keys open nothing, and with all ten levels passed none is left to select: 0 as a
        // level, -1 as an id.
        Assert.Equal((10, 0, -1), (PlayerMaxLevel(), PlayerCanSelectedMaxLevel(), GetMaxCanSelectLevelID()));
        Assert.True(IsPassedAllDiffFromRestautant(1));
        Assert.False(isPassedLevelInShopId(2) || isPassedLevelInShopId(3));

        PlayerKeys(1);
        UnlockNewWatchMaxLevels();
        Assert.Equal((20, 10020111, 2), (PlayerMaxLevel(), GetMaxCanSelectLevelID(), PlayerCanSelectShopType()));
        Assert.False(IsShowNotice(EGameNoticeType.EGNT_Map));

        // Sets the balance instead of adding to it.
        PlayerKeys(30, IsInc: false);
        Assert.Equal(30, PlayerCanWatchMaxLevel());
        Assert.True(IsShowNotice(EGameNoticeType.EGNT_Map));
    }

    [Fact]
    public void Upgrades_stop_at_three_carry_linked_ingredients_and_outlive_a_longer_table()
    {
        CDManager.Put(new CityInfoTable { Rows = [new() { id = 1, regions = [new() { id = 17 }] }] });
        CDManager.Put(new IngredientInfoTable
        {
            Rows = [.. Enumerable.Range(1, 9).Select(n =>
                new IngredientInfo { id = 3001700 + n, region = 17, num = n, risesWith = n > 7 ? 7 : 0 })],
        });
        PutDevices(1);
        Assert.False(PlayerUpgradeDevice(17, 1));
        Assert.True(MakeShopInfoIfNull(17));
        Assert.False(MakeShopInfoIfNull(17));

        // A device starts at level 1, so two upgrades reach 3 and the third is refused.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => PlayerUpgradeDevice(17, 1)));
        PlayerUpgradeIngredient(17, 7);
        PutDevices(2);

        // The longer table makes the call return true again: it adds device 2 and leaves device 1
        // at 3.
        Assert.True(MakeShopInfoIfNull(17) && PlayerUpgradeDevice(17, 2));
        Assert.Equal((3, 2), (PlayerDeviceLevel(17, 1), PlayerDeviceLevel(17, 2)));
        // Ingredients 8 and 9 rose with 7; 6 is not linked and stays at 1.
        Assert.Equal([1, 2, 2, 2], Enumerable.Range(6, 4).Select(number => PlayerIngredientLevel(17, number)));

        static void PutDevices(int count) => CDManager.Put(new MachineInfoTable
        {
            Rows = [.. Enumerable.Range(1, count).Select(n => new MachineInfo { id = 2001700 + n, region = 17 })],
        });
    }

    [Fact]
    public void The_festival_map_opens_area_by_area_and_a_loss_goes_back_to_the_check_point()
    {
        // 1 - 2 - (3) - 4 - 5 - (6), and from the check point 3 a branch to 7.
        int[][] followers = [[2], [3], [4, 7], [5], [6], [], []];
        CDManager.Table<LevelInfoTable>().AddActivityInfoTable([.. followers.Select((next, i) => new LevelInfo
        {
            id = IdOf(i + 1), cityId = 71, region = 701, lvl = i + 1, subLvl = 1,
            checkPoint = i + 1 is 1 or 3 or 6, nextId = [.. next.Select(IdOf)],
        })]);
        MakeNewActivityMapInfo(71);
        Assert.Equal("1:1 2:0 3:0", States());

        // Level 5 is not on the map yet, so only the win of 1 counts. The loss at 2 then takes
        // that back too.
        Win(5, 1);
        RoolBackActivityLevel(71, 2);
        Assert.Equal("1:1 2:0 3:0", States());

        Win(1, 2, 3, 7, 4);
        Assert.Equal("1:2 2:2 3:2 4:2 5:1 6:0 7:2", States());
        Assert.Equal((4, 5, 2), (LastPassedMaxLevelByWorld(71), LastEnterMaxLevelByWorld(71), GetFinishedCheckPointNum(71)));

        // Goes back to check point 3, which stays won: 4 must be played again and 5 closes, while
        // 7, on the other branch, keeps its win.
        RoolBackActivityLevel(71, 5);
        Assert.Equal("1:2 2:2 3:2 4:1 5:0 6:0 7:2", States());

        static int IdOf(int level) => 17010001 + level * 10;
        static void Win(params int[] levels) => Array.ForEach(levels, level => UpdateActivityMapMaxLevel(71, level));
        static string States() =>
            string.Join(' ', GetActivityMapLevels().OrderBy(level => level.Key).Select(level => $"{level.Key}:{level.Value}"));
    }
}
