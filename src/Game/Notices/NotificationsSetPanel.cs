/*
 * Asks about one kind of reminder, given in Args, and on a yes acts through CloseAfter. The yes is
 * stored twice: in the player's data, which Notifications checks on leaving, and through
 * RememberYes, which stops the question from coming again.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks whether the player wants a kind of reminder.</summary>
public sealed class NotificationsSetPanel : StandardDialog
{
    [Child("BG/NotificationDes")] private readonly Label NotificationDes = null!;

    private GameNotificationType kind;

    public void AddNotification() => CloseAfter(() =>
    {
        PlayerRuntimeData.AddNotificationByIndex((int)kind);
        NotificationQuestion.RememberYes(kind);
        Notifications.AddNotificationByIndex(kind);
    });

    protected override void Fill()
    {
        kind = Given<Args>()?.Kind ?? 0;
        // Only these two kinds have a question; another, such as GNT_ReceiveHeart, leaves the text
        // empty.
        NotificationDes.Text = kind switch
        {
            GameNotificationType.GNT_SlotMachine => LanguageManager.Instance.GetText(TextIds.RemindOfFreePulls),
            GameNotificationType.GNT_Advertising => LanguageManager.Instance.GetText(TextIds.RemindOfVideos),
            _ => "",
        };
    }

    public sealed record Args(GameNotificationType Kind) : PanelArgs(Common.NotificationsSetPanel);
}
