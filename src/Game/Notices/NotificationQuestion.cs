using Harborbite.Analytics;
using Harborbite.Engine.Storage;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks once for each kind of notification.</summary>
public static class NotificationQuestion
{
    extension(Common)
    {
        /// <summary>Asks whether the player wants this kind of notification, unless that was asked before.</summary>
        public static void CheckNotification(GameNotificationType type)
        {
            if (StoredSettings.GetInt($"{nameof(GameNotificationType)}_{type}") != 1)
                UIManager.Open(new NotificationsSetPanel.Args(type));
        }
    }
}
