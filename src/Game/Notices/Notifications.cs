/*
 * Plans reminders through the notification center when the game is left, and takes them back when
 * it starts or resumes. CollectDue keeps one of those in unshown, and ShowDue opens it on a map,
 * at once on resuming or later through MapEntered. Planning ends in one of the Schedule methods or
 * in ScheduleInvitation, whose mark keeps a reminder out of unshown. Without a center nothing is
 * planned or shown.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>
/// Plans reminders each time that the player leaves the game. After their return, the next map shows the latest one that has fallen due.
/// Invitations to come back are not shown there.
/// </summary>
public sealed class Notifications : Feature<Notifications>
{
    private const int BackgroundReminderTimeInMinutes = 24 * 60;
    private const int DayReminderHour = 18;
    private const int MorningHour = 9;

    private Reminder? unshown;

    private static INotificationCenter? Center => Session.Find<INotificationCenter>();

    private static DateTime Tomorrow => PlayerDay.Today.AddDays(1);

    /// <summary>
    /// A heart in use counts as held: with a maximum of 5, 2 held and one in use, 2 are left to
    /// restore.
    /// </summary>
    private static int HeartsToRestore =>
        Common.GetPlayerMaxEnergy() - PlayerRuntimeData.PlayerEnergy() - (PlayerRuntimeData.IsHeartOnUse ? 1 : 0);

    /// <summary>Plans a kind that the player has asked for.</summary>
    public static void AddNotificationByIndex(GameNotificationType kind)
    {
        if (kind == GameNotificationType.GNT_SlotMachine)
            ScheduleSlotMachine();
        else if (kind == GameNotificationType.GNT_Advertising)
            ScheduleAdvertising();
        else if (kind == GameNotificationType.GNT_ReceiveHeart)
            ScheduleHeartReminder();
    }

    public override void GameStarted() => CollectDue();

    public override void MapEntered(int city) => ShowDue();

    public override void GameLeft()
    {
        // Empties the center first, so that plans made earlier, also those from
        // AddNotificationByIndex, do not stand twice beside the ones below.
        Center?.Clear();
        ScheduleHeartReminder();
        ScheduleInvitation(TextIds.CustomersAreWaiting, Time.LocalNow.AddMinutes(BackgroundReminderTimeInMinutes));
        ScheduleInvitation(TextIds.SoManyCustomers, Tomorrow.AddHours(DayReminderHour), isDaily: true);
        foreach (GameNotificationType kind in new[] { GameNotificationType.GNT_SlotMachine, GameNotificationType.GNT_Advertising })
        {
            // Only the kinds that the player has agreed to are planned again; the heart reminder
            // and the invitations need no such consent.
            if (PlayerRuntimeData.CheckNotificationByIndex((int)kind))
                AddNotificationByIndex(kind);
        }
    }

    public override void GameResumed()
    {
        CollectDue();
        ShowDue();
    }

    private static void ScheduleHeartReminder()
    {
        if (HeartsToRestore <= 0)
            return;
        // The running wait covers the first heart, and each further one adds a full period: with 3
        // to restore, that wait plus 2 periods.
        int seconds = Global.CurrPowerRevTime + (HeartsToRestore - 1) * Common.PlayerEnergyRenewSeconds;
        Schedule(TextIds.HeartsAreRestored, TimeSpan.FromSeconds(seconds));
    }

    /// <summary>The free pulls come with the new day, when the player is asleep.</summary>
    private static void ScheduleSlotMachine() => Schedule(TextIds.FreePullsAreBack, Tomorrow.AddHours(MorningHour));

    private static void ScheduleAdvertising()
    {
        foreach (double seconds in PlayerRuntimeData.GetMapVideoWaits())
        {
            // A wait of 0 or less is over already and needs no reminder; each remaining one gets
            // its own.
            if (seconds > 0)
                Schedule(TextIds.MapVideosAreBack, TimeSpan.FromSeconds(seconds));
        }
    }

    private static void Schedule(int text, TimeSpan delay) => Schedule(text, Time.LocalNow + delay);

    private static void Schedule(int text, DateTime due) => Center?.Schedule(new Reminder(LanguageManager.Instance.GetText(text), due));

    private static void ScheduleInvitation(int text, DateTime due, bool isDaily = false) =>
        Center?.Schedule(new Reminder(LanguageManager.Instance.GetText(text), due, isDaily, IsInvitation: true));

    /// <summary>
    /// Clear both empties the center and returns what is chosen from here. If nothing but
    /// invitations came back, unshown becomes null.
    /// </summary>
    private void CollectDue() => unshown = Center?.Clear().Where(reminder => !reminder.IsInvitation).MaxBy(reminder => reminder.Due);

    private void ShowDue()
    {
        // Off the map the reminder is kept, and the next MapEntered tries again.
        if (unshown is null || !Scenes.Kind.IsMap)
            return;
        UIManager.Open(new ReminderPanel.Args(unshown.Body));
        unshown = null;
    }
}
