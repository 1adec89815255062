/*
 * Checks how hearts, the server clock and the daily reset behave when the computer sleeps or its
 * calendar is changed. Time.SleepComputer lets real time pass, while Time.ShiftCalendar moves only
 * the date shown. The first has to count in full, the second not at all.
 */
using Harborbite.Core;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using static Harborbite.Save.HeartSave;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Tests.Shell;

public sealed class SleepTests : IDisposable
{
    private static readonly TimeSpan night = TimeSpan.FromHours(8);

    private readonly GameDriver game = new();

    public SleepTests() => game.WaitForTitle();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hearts_clock_and_day_catch_up_when_the_computer_wakes(bool frameClockRunsOn)
    {
        PlayerEnergy(-5);
        SaveDataRef!.LastResettingTime = SaveDates.ToText(PlayerDay.Today.AddDays(-1));
        DateTime before = Global.GetServerTimeUtc();

        // On waking, either the frame clock delivers the whole night as one long step, or it stood
        // still; both must give the same result.
        if (frameClockRunsOn)
            game.App.Step(night.TotalSeconds);
        else
            Time.SleepComputer(night);
        game.Frames(2);

        Assert.Equal(5, PlayerEnergy());
        Assert.Equal(before + night, Global.GetServerTimeUtc(), TimeSpan.FromSeconds(1));
        Assert.Equal(SaveDates.ToText(PlayerDay.Today), PlayerResettingTime());
    }

    [Fact]
    public void A_calendar_set_back_gives_nothing_takes_nothing_and_a_night_after_it_still_counts()
    {
        PlayerEnergy(-5);
        DateTime before = Global.GetServerTimeUtc();
        Time.ShiftCalendar(TimeSpan.FromDays(-400));
        game.Seconds(10);
        // No heart is gained, and the game clock has moved only by the 10 seconds played.
        Assert.Equal(0, PlayerEnergy());
        Assert.Equal(10, Math.Round((Global.GetServerTimeUtc() - before).TotalSeconds));

        Time.SleepComputer(night);
        game.Frames(2);
        Assert.Equal(5, PlayerEnergy());
    }

    /// <summary>
    /// The second shift need not undo the first: -10 and 9 leave the calendar a day behind, -1 and
    /// -9 ten days. Only the 20 seconds played may count.
    /// </summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(1, -1)]
    [InlineData(-10, 9)]
    [InlineData(-1, -9)]
    public void A_calendar_that_is_wrong_for_some_seconds_of_play_moves_the_game_nowhere(int days, int daysBack)
    {
        DateTime before = Global.GetServerTimeUtc();
        Time.ShiftCalendar(TimeSpan.FromDays(days));
        game.Seconds(10);
        Time.ShiftCalendar(TimeSpan.FromDays(daysBack));
        game.Seconds(10);
        Assert.Equal(before.AddSeconds(20), Global.GetServerTimeUtc(), TimeSpan.FromSeconds(1));
    }
}
