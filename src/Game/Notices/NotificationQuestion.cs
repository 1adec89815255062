using Harborbite.Analytics;
using Harborbite.Engine.Storage;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks for each kind of reminder whether the player wants it.</summary>
public static class NotificationQuestion
{
    extension(Common)
    {
        /// <summary>Asks, unless the player has already agreed.</summary>
        public static void CheckNotification(GameNotificationType type)
        {
            if (StoredSettings.GetInt(SettingOf(type)) != 1)
                UIManager.Open(new NotificationsSetPanel.Args(type));
        }
    }

    internal static void RememberYes(GameNotificationType type) => StoredSettings.SetInt(SettingOf(type), 1);

    private static string SettingOf(GameNotificationType type) => $"{nameof(GameNotificationType)}_{type}";
}
