/*
 * Checks what the save measures by the clock: the daily reset, the once-a-second update queue, the
 * gold exchange, the waits between advertisements and stored time stamps. The tests set up a state
 * in Record or through the static save methods, then shift the clock with MoveClock or let the
 * game run with Game.Seconds, and read the result. Shifts by MoveClock add up within a test.
 * Several cases set the clock back, which may neither grant something twice nor bar the player for
 * years. PutTables supplies the rows that the expected numbers come from.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.GoldExchange;
using Harborbite.Save;
using static Harborbite.GameAds.AdsSave;
using static Harborbite.GoldExchange.ExchangeSave;
using static Harborbite.Retention.Slots.SlotMachineSave;
using static Harborbite.Save.GiftSave;
using static Harborbite.Save.PlayerRuntimeData;
using static Harborbite.Save.VideoSave;

namespace Harborbite.Tests.Save;

public class TimerTests : PlayerTest
{
    [Theory]
    [InlineData("03/01/2027 00:00:00")]
    [InlineData(null)]
    [InlineData("yesterday")]
    public void A_new_day_restores_the_daily_allowances_whatever_date_the_save_had(string? lastReset)
    {
        Record.LastResettingTime = lastReset;
        Record.SlotMachineFreeTimes = 0;
        RequestGiftFromRuz();
        GetGiftFromRuz();
        MoveClock(new TimeSpan(17, 58, 0));
        Game.Seconds(1);
        Assert.Equal(0, Record.SlotMachineFreeTimes);
        Assert.False(IsCanRequestFromRuz());

        // One second after the shift the allowances still had to be used up; the new day is due
        // only within these two check intervals.
        Game.Seconds(2 * CheckSysTimeDelay);

        // The 3 is the count in the slot machine's row in PutTables.
        Assert.Equal(3, Written().SlotMachineFreeTimes);
        Assert.True(IsCanRequestFromRuz());
        Assert.Equal("03/02/2027 00:00:00", PlayerResettingTime());
    }

    [Fact]
    public void A_clock_that_is_set_back_and_on_again_brings_no_second_day()
    {
        Game.Seconds(1);
        // The shifts add up, so the days stand at -1, 0, 1, 41, 1 and 2 from the start. Coming
        // back to day 0 grants nothing, as that day was already had. Day 2 does grant, though the
        // clock had reached 41 before, so one run ahead does not hold back later days.
        foreach ((int days, int pulls) in new[] { (-1, 0), (1, 0), (1, 3), (40, 3), (-40, 0), (1, 3) })
        {
            Record.SlotMachineFreeTimes = 0;
            MoveClock(TimeSpan.FromDays(days));
            UpdateCrossDay();
            Assert.Equal(pulls, Record.SlotMachineFreeTimes);
        }
    }

    [Fact]
    public void The_queue_and_its_cool_downs_step_once_a_second_unless_paused()
    {
        var first = new Counter(1);
        var second = new Counter(2);
        Array.ForEach([first, second, new Counter(1)], AddToUpdateQueue);
        Assert.True(LockCommonCD30());
        Game.Seconds(10.5);
        PauseUpdateFromID(2, true);
        // 29.5 seconds have passed after this, so the 30-second lock still holds; one more second
        // frees it. LockCommonCD30 returns true when it takes the lock and false while it is held.
        Game.Seconds(19);
        Assert.False(LockCommonCD30());
        DelFromUpdateQueue(first);
        Game.Seconds(1);

        // The first counter gets 29 steps in 29.5 seconds and none after its removal; the second
        // stops at 10, paused after 10.5 seconds.
        Assert.Equal((29, 10), (first.Updates, second.Updates));
        Assert.True(LockCommonCD30());
        Pause(true);
        // Long enough to end the lock taken above, were the queue not paused.
        Game.Seconds(31);
        Assert.False(LockCommonCD30());
    }

    [Fact]
    public void An_exchange_counts_down_from_its_start_and_one_without_a_start_gets_no_time()
    {
        // City 2 already has an inactive entry when it turns to AS_Using. It stands for the
        // exchange without a start, which gets no time and goes to AS_Activated.
        SetLastCityGoldExchangeCityState(2, ExchangeLastCityGold.EActivateState.AS_Inactive);
        SetLastCityGoldExchangeCityState(2, ExchangeLastCityGold.EActivateState.AS_Using);
        InitExchangeTime(2);
        Assert.Equal(0, ExchangeLastCityGoldManager.ExchangeActivityTime);
        Assert.Equal((int)ExchangeLastCityGold.EActivateState.AS_Activated, Record.PlayerLastCityExchange[0].activateState);

        SetLastCityGoldExchangeCityState(3, ExchangeLastCityGold.EActivateState.AS_Using);
        SetLastCityGoldExchangeUsedNum(3, 100101, 2);
        MoveClock(TimeSpan.FromSeconds(600));
        InitExchangeTime(3);
        // The countdown of 3600 in the table less the 600 seconds passed since the start.
        Assert.Equal(3000, ExchangeLastCityGoldManager.ExchangeActivityTime);
        Assert.Equal(2, Record.PlayerLastCityExchange[0].CityGoldExchangeItems[0].usedNum);

        MoveClock(TimeSpan.FromDays(-900));
        InitExchangeTime(3);
        // The start now lies 900 days ahead, yet the time left is held to the full 3600 and does
        // not grow by those days.
        Assert.Equal(3600, ExchangeLastCityGoldManager.ExchangeActivityTime);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-900)]
    public void Advertisements_are_ready_again_after_four_hours_even_if_the_clock_was_set_back(int days)
    {
        // With checkOnly false the call begins the wait of 14400 seconds, which is four hours;
        // with true it only tells what is left.
        Assert.Equal(0, WatchSlotMachineAdv(checkOnly: false));
        ReSetWatchAdsActCdTime();
        MoveClock(TimeSpan.FromDays(days));
        Assert.Equal(14400, WatchSlotMachineAdv(checkOnly: true));
        Assert.False(CheckIfCanWatchActAds());
        MoveClock(TimeSpan.FromSeconds(14399));
        Assert.Equal(1, WatchSlotMachineAdv(checkOnly: true));
        Assert.False(CheckIfCanWatchActAds());
        MoveClock(TimeSpan.FromSeconds(2));
        Assert.Equal(0, WatchSlotMachineAdv(checkOnly: true));
        Assert.True(CheckIfCanWatchActAds());
    }

    [Fact]
    public void What_was_done_under_a_clock_that_ran_ahead_is_not_barred_until_that_time()
    {
        long then = Global.GetLocalTime().Ticks;
        string date = SaveDates.ToText(new(then));
        Record.AdvertisingLocalData.lastUpdateDate = date;
        Record.AdvertisingLocalData.lastUpdateBubbleDate = date;
        SetDoubWinPanelAdsTickes(then);
        SetDoubCityMapFirstPopAdsTickes(then);
        Record.PropInfos.PropInfoNodes.Add(new() { ID = 100202, endTime = then / TimeSpan.TicksPerSecond + 600 });

        // All stamps above now lie 5000 days ahead of the clock, and loading has to pull them
        // back.
        Game.Restart(TimeSpan.FromDays(-5000));

        DateTime now = Global.GetLocalTime();
        // The division is between whole numbers, so the fraction of a second is cut off before the
        // value becomes a double.
        double seconds = now.Ticks / TimeSpan.TicksPerSecond;
        Assert.Equal((seconds, seconds), (GetDoubWinPanelAdsTickes(), GetDoubCityMapFirstPopAdsTickes()));
        var videos = Record.AdvertisingLocalData;
        Assert.Equal((SaveDates.ToText(now), SaveDates.ToText(now)), (videos.lastUpdateDate, videos.lastUpdateBubbleDate));
        // The prop had 600 seconds left and keeps them, counted from the new time; a second either
        // way allows for rounding.
        Assert.InRange(Record.PropInfos.PropInfoNodes[^1].endTime - seconds, 599, 601);
    }

    protected override void PutTables()
    {
        CDManager.Put(new YachtDecoInfoTable { Rows = [new() { id = YachtDecoInfoTable.SlotMachineID, count = 3 }] });
        CDManager.Put(new CityGoldExchangeInfoTable
        {
            Rows =
            [
                new() { cityId = 2, countdownTime = 3600 },
                new() { cityId = 3, countdownTime = 3600, ExchangeItemList = [new() { id = 100101 }] },
            ],
        });
    }

    /// <summary>
    /// Counts its steps and answers IsPending with the last value given to Pause, by which the
    /// queue can pass it over.
    /// </summary>
    private sealed class Counter(int id) : Updatable
    {
        private bool isPaused;

        public int Updates { get; private set; }

        public void RuntimeUpdate() => Updates++;

        public int GetUpdatorID() => id;

        public void Pause(bool value) => isPaused = value;

        public bool IsPending() => isPaused;
    }
}
