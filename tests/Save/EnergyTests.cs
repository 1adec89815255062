using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Save;
using static Harborbite.Save.HeartSave;

namespace Harborbite.Tests.Save;

public class EnergyTests : PlayerTest
{
    [Fact]
    public void A_heart_comes_back_half_an_hour_after_the_first_was_spent()
    {
        PlayerEnergy(-1);
        Game.Seconds(600);
        PlayerEnergy(-1);
        Game.Seconds(1197);
        Assert.Equal(3, PlayerEnergy());

        Game.Seconds(4);

        Assert.Equal((4, 4), (PlayerEnergy(), Global.CurrentPower));
        Assert.InRange(Global.CurrPowerRevTime, 1797, 1800);
    }

    [Theory]
    [InlineData(1799, 2, 1)]
    [InlineData(1800, 2, 0)]
    [InlineData(3700, 4, 1700)]
    [InlineData(200 * 365 * 86400.0, 5, 0)]
    [InlineData(-365 * 86400, 2, 1800)]
    public void Time_away_gives_a_heart_for_each_period_and_keeps_the_rest(double secondsAway, int hearts, int countdown)
    {
        PlayerEnergy(-3);

        Game.Restart(TimeSpan.FromSeconds(secondsAway));

        Assert.Equal(hearts, PlayerEnergy());
        Assert.Equal(countdown, Global.CurrPowerRevTime);
        Assert.Equal(hearts < 5, PlayerRuntimeData.IsStartRenewEnergy);
    }

    [Fact]
    public void Who_looks_in_again_and_again_waits_no_longer_for_a_heart()
    {
        PlayerEnergy(-3);
        for (int visit = 1; visit <= 4; visit++)
            Game.Restart(TimeSpan.FromSeconds(500));
        Assert.Equal((3, 1600), (PlayerEnergy(), Global.CurrPowerRevTime));
    }

    [Fact]
    public void A_higher_maximum_begins_to_fill_at_once()
    {
        PropManager.AddProp(Common.LargerHeartsItem, 1);
        Game.Seconds(Common.PlayerEnergyRenewSeconds + 2);
        Assert.Equal(6, PlayerEnergy());
    }

    [Fact]
    public void Hearts_are_free_until_the_super_heart_runs_out_also_across_a_restart()
    {
        UseSuperHeart(100);
        Assert.Equal(5, PlayerEnergy(-1));
        Assert.Equal(4, PlayerEnergy(-1, force: true));

        Game.Restart(TimeSpan.FromSeconds(60));
        Game.Seconds(38);
        Assert.True(PropManager.IsUseSuperHeart);
        Game.Seconds(5);

        Assert.False(PropManager.IsUseSuperHeart);
        Assert.Equal(0, Record.SuperHeartTime);
    }

    [Fact]
    public void A_clock_set_back_neither_revives_nor_stretches_a_super_heart()
    {
        UseSuperHeart(100);
        MoveClock(TimeSpan.FromDays(-400));
        Assert.Equal(100, Global.SuperHeartTime);

        MoveClock(TimeSpan.FromSeconds(101));
        MoveClock(TimeSpan.FromDays(-400));
        Assert.False(PropManager.IsUseSuperHeart);
    }

    private static void UseSuperHeart(int seconds)
    {
        PlayerUserSuperHeartTime(SaveDates.ToText(Global.GetLocalTime()));
        PlayerSuperHeartAllTime(seconds);
        InitLiveTime();
    }
}
