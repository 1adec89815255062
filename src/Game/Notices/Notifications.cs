using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>
/// Plans what may call the player back, each time that he leaves the game. Of what has fallen due when he returns, the latest is shown on
/// the next map.
/// </summary>
public sealed class Notifications : Feature<Notifications>
{
    private const int BackgroundReminderTimeInMinutes = 24 * 60;
    private const int DayReminderHour = 18;

    private Reminder? unshown;

    private static INotificationCenter? Center => Session.Find<INotificationCenter>();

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

    public override void GameStarted() => TakeDue();

    public override void MapEntered(int city) => ShowDue();

    public override void GameLeft()
    {
        Center?.Clear();
        ScheduleHeartReminder();
        Schedule(TextIds.CustomersAreWaiting, TimeSpan.FromMinutes(BackgroundReminderTimeInMinutes));
        DateTime tomorrow = Time.LocalNow.Date.AddDays(1);
        Schedule(TextIds.SoManyCustomers, tomorrow.AddHours(DayReminderHour) - Time.LocalNow, isDaily: true);
        foreach (GameNotificationType kind in new[] { GameNotificationType.GNT_SlotMachine, GameNotificationType.GNT_Advertising })
        {
            if (PlayerRuntimeData.CheckNotificationByIndex((int)kind))
                AddNotificationByIndex(kind);
        }
    }

    public override void GameResumed()
    {
        TakeDue();
        ShowDue();
    }

    private static void ScheduleHeartReminder()
    {
        int seconds = Global.CurrPowerRevTime + (HeartsToRestore - 1) * Common.PlayerEnergyRenewSeconds;
        if (HeartsToRestore > 0)
            Schedule(TextIds.HeartsAreRestored, TimeSpan.FromSeconds(seconds));
    }

    /// <summary>The free pulls come with the new day.</summary>
    private static void ScheduleSlotMachine() =>
        Schedule(TextIds.FreePullsAreBack, TimeSpan.FromDays(1) - Global.GetLocalTime().TimeOfDay + TimeSpan.FromMinutes(1));

    private static void ScheduleAdvertising()
    {
        foreach (double seconds in PlayerRuntimeData.GetMapVideoWaits())
        {
            if (seconds > 0)
                Schedule(TextIds.MapVideosAreBack, TimeSpan.FromSeconds(seconds));
        }
    }

    private static void Schedule(int text, TimeSpan delay, bool isDaily = false) =>
        Center?.Schedule(new Reminder(LanguageManager.Instance.GetText(text), Time.LocalNow + delay, isDaily));

    private void TakeDue() => unshown = Center?.Clear().MaxBy(reminder => reminder.Due);

    private void ShowDue()
    {
        if (unshown is null || !Scenes.Kind.IsMap)
            return;
        UIManager.Open(new ReminderPanel.Args(unshown.Body));
        unshown = null;
    }
}
