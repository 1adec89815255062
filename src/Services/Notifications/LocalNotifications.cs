/*
 * Holds the reminders in a service file, saving after each change, until Clear hands over those
 * that are due.
 */
using Harborbite.Online.Outside;

namespace Harborbite.Services.Notifications;

/// <summary>Keeps the reminders until the player comes back: nothing runs while the game is closed.</summary>
public sealed class LocalNotifications : INotificationCenter
{
    private readonly ServiceFile<Plans> file = new("notifications");

    public IReadOnlyList<Reminder> Scheduled => file.State.Reminders;

    public void Schedule(Reminder reminder)
    {
        file.State.Reminders.Add(reminder);
        file.Save();
    }

    public IReadOnlyList<Reminder> Clear()
    {
        // FindAll makes a new list, so emptying the stored one leaves the result whole. Reminders
        // that are not yet due are dropped too.
        List<Reminder> due = file.State.Reminders.FindAll(reminder => reminder.Due <= Time.LocalNow);
        if (file.State.Reminders.Count > 0)
        {
            file.State.Reminders.Clear();
            file.Save();
        }
        return due;
    }

    private sealed class Plans
    {
        public List<Reminder> Reminders { get; set; } = [];
    }
}
