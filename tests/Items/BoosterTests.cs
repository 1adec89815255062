/*
 * Checks the rules for owning, buying and using boosters through PropManager and Wallet, without
 * playing a level. Amounts are changed by a call and read back from the managers or the save
 * record. Tests on time move the clock instead of waiting, and those on use need a level row set
 * beforehand, because uses are counted per level.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Items;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save;
using Harborbite.Tests.Level;
using static Harborbite.Items.PropEffectDefine;

namespace Harborbite.Tests.Items;

public sealed class BoosterTests : RulesTest
{
    private const int Snack = (int)EProp.EP_PropSnack;
    private const int NoBurn = (int)EProp.EP_PropNoBurn;
    private const int Diamonds = (int)EProp.EP_PropDiamonds;
    private const int YachtGold = (int)EProp.EP_PropYGolds;
    private const int QuarterHourHeart = (int)EProp.EP_PropHeart15;
    private const int HalfHourHeart = (int)EProp.EP_PropHeart30;
    private const int HalfHourNoBurn = 101001;
    private const int SnackStoreRow = 103;

    [Fact]
    public void Resources_are_credited_once_and_saved()
    {
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        int gold = PlayerRuntimeData.GetGoldsOfCity(1);
        Wallet.Pay([new(Diamonds, 7), new(Reward.Gold, 300), new(YachtGold, 40)], terms: PayTerms.ToHighestCity);
        // The restart makes the amounts below come from the save, not from memory.
        Game.Restart();

        Assert.Equal((diamonds + 7, gold + 300), (PropManager.GetPropCount(Diamonds), PlayerRuntimeData.GetGoldsOfCity(1)));
        Assert.Equal(40, Wallet.Balance(YachtGold));
    }

    /// <summary>
    /// Timed hearts show their total time, two of 15 minutes as 30 min; other items show their
    /// count.
    /// </summary>
    [Theory]
    [InlineData(QuarterHourHeart, 2, "30 min")]
    [InlineData(Snack, 2, "x2")]
    public void An_endless_heart_is_counted_in_minutes(int item, int count, string shown)
    {
        LanguageManager.Instance.LoadLanguageConfig();
        Assert.Equal(shown, Booster.Amount(item, count));
    }

    [Theory]
    [InlineData(YachtGold)]
    [InlineData(Diamonds)]
    public void Nothing_is_spent_that_is_not_owned(int item)
    {
        PropManager.AddProp(item, 3);
        var owned = PropManager.GetPropCount(item);

        // Asking for one too many must take nothing, or the next call could not spend the whole
        // stock. Taking 5 from an empty stock then stops at zero.
        Assert.False(PropManager.ConsumptionProps(item, owned + 1));
        Assert.True(PropManager.ConsumptionProps(item, owned));
        PropManager.AddProp(item, -5);
        Assert.Equal(0, PropManager.GetPropCount(item));
    }

    [Fact]
    public void A_purchase_needs_its_price_and_marks_the_first_of_a_kind_as_new()
    {
        // Exactly 12 diamonds: a price of 13 is refused without a loss, a price of 12 is met and
        // leaves none.
        PlayerRuntimeData.PlayerDiamons(12, IsInc: false);

        Assert.False(PropManager.PlayerBuyItem(SnackStoreRow, 3, 13, BoostBoughtLocation.STORE));
        Assert.True(PropManager.PlayerBuyItem(SnackStoreRow, 3, 12, BoostBoughtLocation.STORE));
        Assert.Equal((3, 0), (PropManager.GetPropCount(Snack), PlayerRuntimeData.PlayerDiamons()));
        Assert.True(PlayerRuntimeData.IsHaveShowBoost());
    }

    [Fact]
    public void A_use_is_paid_for_counted_and_can_be_taken_back()
    {
        // Set first, since the use is booked under this row's ID.
        PropManager.LevelInfo = Row();
        Assert.False(PropManager.UseProp(NoBurn, BoostUsedLocation.LEVEL_START));
        Assert.False(PropManager.IsUseNoBurn);

        PropManager.AddProp(NoBurn, 1);
        Assert.True(PropManager.UseProp(NoBurn, BoostUsedLocation.LEVEL_START));
        Assert.Equal(0, PropManager.GetPropCount(NoBurn));
        Assert.True(PropManager.IsUseNoBurn);
        Assert.Equal(1, PlayerStatistics.Instance.GetMissionData(Row().id)!.BoosterUsedCount);

        // Taking the use back returns the item and switches the effect off.
        PropManager.NoUseProp(NoBurn);
        Assert.Equal(1, PropManager.GetPropCount(NoBurn));
        Assert.False(PropManager.IsUseNoBurn);
    }

    [Fact]
    public void Every_booster_of_the_catalogue_switches_on_and_goes_off_with_the_level()
    {
        // Listens across the whole catalogue, so the single on and off at the end show that just
        // one booster sets off this effect, at rate 0.8.
        var drain = PropManager.GetPropEffectHandle<PropEffectForSatAllBou>(PropEffectType.Satisfaction_All_Double)!;
        List<(bool, float)> heard = [];
        drain.eventList.Add((isOn, rate) => heard.Add((isOn, rate)));

        foreach (var booster in CDManager.Table<BoosterInfoTable>().Rows.Where(row => row.type <= (int)EItemType.IT_UsableAtSettlment))
        {
            // Force allows the use without owning the item. Init then stands for the change of
            // level and must switch it off before the next one is tried.
            PropManager.UseProp(booster.id, BoostUsedLocation.None, Force: true);
            Assert.True(PropManager.GetPropStatus(booster.id), $"{booster.id} is not on");
            PropManager.Init();
            Assert.False(PropManager.GetPropStatus(booster.id), $"{booster.id} stays on");
        }
        Assert.Equal([(true, 0.8f), (false, 0.8f)], heard);
    }

    /// <summary>
    /// After 20 of 30 minutes, 10 are left; two more boosters make 70. So 69 minutes later it still
    /// runs, and another 60 end it. The next one counts a full 30 from its own start: on after 29,
    /// off two minutes later.
    /// </summary>
    [Fact]
    public void Timed_boosters_add_up_and_start_anew_after_their_end()
    {
        PropManager.AddProp(HalfHourNoBurn, 1);
        Assert.True(IsUnlimitedAfter(20));
        PropManager.AddProp(HalfHourNoBurn, 2);
        Assert.True(IsUnlimitedAfter(69));
        Assert.False(IsUnlimitedAfter(60));
        PropManager.AddProp(HalfHourNoBurn, 1);
        Assert.True(IsUnlimitedAfter(29));
        Assert.False(IsUnlimitedAfter(2));

        static bool IsUnlimitedAfter(int minutes)
        {
            MoveClock(TimeSpan.FromMinutes(minutes));
            return PropManager.GetInfinitePropStatus(NoBurn);
        }
    }

    [Fact]
    public void No_super_heart_is_lost_and_none_is_free()
    {
        PropManager.AddProp(QuarterHourHeart, 1);
        PropManager.GetPropStatus(QuarterHourHeart);
        PropManager.AddProp(HalfHourHeart, 2);
        // Owning hearts and asking for their status must not start them; only SuperHeartCtl does.
        Assert.False(PropManager.IsUseSuperHeart);
        PropManager.SuperHeartCtl();
        // The second call must add nothing: the time stays at 15 + 60 = 75 minutes, which is 4500
        // seconds, and both stocks are used up.
        PropManager.SuperHeartCtl();

        Assert.Equal((15 + 2 * 30) * 60, Record.SuperHeartTime);
        Assert.Equal((0, 0), (PropManager.GetPropCount(QuarterHourHeart), PropManager.GetPropCount(HalfHourHeart)));
    }
}
