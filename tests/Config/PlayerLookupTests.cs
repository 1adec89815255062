/*
 * Checks the table lookups whose answers change with the player's saved progress. xUnit builds a
 * new instance for each test, so the constructor sets up the levels, one ingredient and the
 * player's data anew. A test then changes the player's state through PlayerRuntimeData and asks a
 * table, which reads that shared static state instead of being given it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Events;
using Harborbite.Offers;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Config;

/// <summary>The lookups whose answer depends on the player's progress.</summary>
public sealed class PlayerLookupTests : EngineTest
{
    private readonly LevelInfoTable levels;

    public PlayerLookupTests()
    {
        levels = Fixtures.PutCities([10, 20]);
        CDManager.Put(new IngredientInfoTable
        {
            Rows = [new() { id = 3000101, cityId = 1, region = 1, num = 1, gold = [5, 7, 9], upgradeGold = [0, 0, 0] }],
        });
        PlayerRuntimeData.Load();
        PlayerRuntimeData.LevelInfo = levels.GetLevelInfo(10010011);
    }

    [Theory]
    [InlineData(1, 3, 3)]
    [InlineData(2, 2, 3)]
    [InlineData(3, 2, 2)]
    [InlineData(4, 2, 2)]
    public void A_key_or_ticket_is_left_until_its_sub_level_is_won(int statusOfFirstLevel, int keys, int tickets)
    {
        // Status 2 uses up one key and status 3 a ticket as well; status 4 takes nothing more.
        PlayerRuntimeData.PlayerLevelInfo(1, statusOfFirstLevel, IsForce: true);

        Assert.Equal((keys, tickets), (levels.GetLeftKeyCount(3), levels.GetLeftTicketCount(3)));
    }

    [Fact]
    public void An_upgraded_ingredient_raises_the_price_of_its_dishes()
    {
        var dishes = CDManager.Put(new DishInfoTable { Rows = [new() { id = 1, region = 1, foods = [3000101] }] });
        PlayerRuntimeData.MakeShopInfoIfNull(1);

        // The row's upgrade costs are all 0, so no gold has to be given first. The price then
        // moves from 5 to the second entry, 7.
        Assert.True(PlayerRuntimeData.PlayerUpgradeIngredient(1, 1));

        Assert.Equal(7, dishes.GetDishPrice(1, 1));
    }

    [Fact]
    public void At_the_festival_a_device_rises_at_its_recommended_levels()
    {
        var machines = CDManager.Put(new MachineInfoTable { Rows = [new() { id = 2070101, region = 701, recomLevels = [5, 12, 999] }] });
        PlayerRuntimeData.LevelInfo = new LevelInfo { region = 701, cityId = 71 };

        // A recommended level already counts as reached: 5 and 11 give 2, 12 gives 3. A device
        // without a row gives 1.
        Assert.Equal([1, 2, 2, 3], new[] { 4, 5, 11, 12 }.Select(level => machines.GetActivityDeviceLevelByDeviceID(1, level)));
        Assert.Equal(1, machines.GetActivityDeviceLevelByDeviceID(9, 12));
    }

    [Fact]
    public void A_gift_offer_runs_until_its_stored_end_or_until_it_is_bought()
    {
        var activities = CDManager.Put(new ActivityInfoTable
        {
            Rows = [new() { id = 100011, flag = 1, groupId = 1, type = 10, dateType = 3 }],
        });
        PlayerRuntimeData.SetNoticeGiftEndTime(600);
        Assert.Equal(600, activities.getRemainTime(100011));

        PlayerRuntimeData.RechargeGift(EBoughtGiftType.EBGT_Notice);

        Assert.False(activities.isCurrentActivity(100011));
    }
}
