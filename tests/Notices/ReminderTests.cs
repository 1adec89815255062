/*
 * Tests which notifications are planned when the player leaves, and which line greets them on
 * return. A driver with a fixed clock stands on a quiet map before each test begins. Leaving is
 * played either by calling GameLeft directly, which shows the plan, or by minimising and
 * restarting, which moves the clock and shows the return.
 */
using Harborbite.Analytics;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Items;
using Harborbite.Notices;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Services.Notifications;
using Harborbite.UI;

namespace Harborbite.Tests.Notices;

public sealed class ReminderTests : IDisposable
{
    private const string Question = Common.NotificationsSetPanel;
    private const string Line = Common.ReminderPanel + "/Note";

    /// <summary>
    /// The clock starts at 22:30 in a zone equal to UTC, so local and UTC times agree and the next
    /// nine o'clock is on the following day.
    /// </summary>
    private readonly GameDriver game = new(new DriverOptions
    {
        StartUtc = new DateTime(2027, 3, 5, 22, 30, 0, DateTimeKind.Utc),
        Zone = TimeZoneInfo.Utc,
    });

    public ReminderTests()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        game.Seconds(1);
    }

    private static IReadOnlyList<Reminder> Planned => ((LocalNotifications)Session.Find<INotificationCenter>()!).Scheduled;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Leaving_the_game_plans_when_the_hearts_are_full_again_and_not_twice()
    {
        PlayerRuntimeData.PlayerEnergy(-3);
        int secondsLeft = Global.CurrPowerRevTime;
        for (int i = 0; i < 2; i++)
            Notifications.Instance.GameLeft();
        // Leaving twice must replace the plan: 3 reminders, not 6.
        Assert.Equal(3, Planned.Count);
        // Three hearts are missing. The first needs the seconds left, and the other two need 1800
        // each, which makes the 3600.
        Assert.Equal(secondsLeft + 3600, (Planned[0].Due - Time.LocalNow).TotalSeconds, tolerance: 1);
    }

    [Fact]
    public void A_yes_plans_the_reminder_at_once_and_each_time_that_the_game_is_left_and_is_not_asked_for_again()
    {
        Common.CheckNotification(GameNotificationType.GNT_SlotMachine);
        game.Seconds(1);
        game.TapAndSettle($"{Question}/BG/SureBtn");
        // Saying yes plans just the one that was asked about, for nine the next morning. Leaving
        // the game then brings the number to 3.
        Assert.Equal(new DateTime(2027, 3, 6, 9, 0, 0), Planned.Single().Due);

        Notifications.Instance.GameLeft();
        Assert.Equal(3, Planned.Count);
        Common.CheckNotification(GameNotificationType.GNT_SlotMachine);
        game.Seconds(1);
        Assert.False(game.IsShown(Question));
    }

    /// <summary>After a day two invitations to come back have fallen due too, which tell a player nothing who has come back.</summary>
    [Theory]
    [InlineData(3, 1, false)]
    [InlineData(3, 25, true)]
    [InlineData(0, 25, false)]
    public void Restored_hearts_are_one_line_on_return_and_an_invitation_is_none(int missingHearts, int hours, bool isDue)
    {
        HaveLoginRewards();
        // Three hearts need about an hour and a half, so after 1 hour the line is not due and
        // after 25 it is. With none missing there is nothing to report.
        PlayerRuntimeData.PlayerEnergy(-missingHearts);
        game.Minimise(TimeSpan.FromHours(hours));
        game.Seconds(2);
        Assert.Equal(isDue, game.IsShown(Common.ReminderPanel));
        // The line must leave the map free to move, even while it is shown.
        Assert.True(TouchEventsManager.MoveableDict.IsEmpty, "The map cannot be moved.");
        game.Seconds(6);
        Assert.False(game.IsShown(Common.ReminderPanel));

        // The same again through a restart, which has to find the due reminder in what was saved.
        PlayerRuntimeData.PlayerEnergy(-missingHearts);
        game.Restart(away: TimeSpan.FromHours(hours));
        game.EnterCity(keys: 24);
        game.Seconds(1);
        Assert.Equal(isDue, game.IsShown(Common.ReminderPanel));
        Assert.Empty(Planned);
    }

    [Fact]
    public void The_line_waits_while_a_panel_is_open_and_comes_again_after_one_that_cut_it_short()
    {
        HaveLoginRewards();
        UIManager.OpenPanel(Common.BackpackPanel);
        for (int i = 0; i < 2; i++)
        {
            PlayerRuntimeData.PlayerEnergy(-1);
            game.Minimise(TimeSpan.FromHours(25));
            game.Seconds(6);
            // The return happens under an open panel, twice, and the line must hold back for the
            // whole 6 seconds.
            Assert.False(game.IsSeen(Line));
        }

        UIManager.ClosePanel(Common.BackpackPanel);
        game.Seconds(1.5);
        Assert.True(game.IsSeen(Line));

        // Opened while the line is still up, so the line has not had its full time and must come
        // back after the panel closes.
        UIManager.OpenPanel(Common.BackpackPanel);
        game.Seconds(0.5);
        Assert.False(game.IsSeen(Line));

        UIManager.ClosePanel(Common.BackpackPanel);
        game.Seconds(1.5);
        Assert.True(game.IsSeen(Line));
    }

    /// <summary>Those of the next two days, which would open over the line.</summary>
    private static void HaveLoginRewards()
    {
        // An empty reward is paid under the login mark of each day, so the day counts as settled
        // without changing any balance.
        foreach (int day in new[] { 1, 2 })
            Wallet.Pay(new PaidMark("login", DateOnly.FromDateTime(PlayerDay.Today.AddDays(day)).DayNumber), []);
    }
}
