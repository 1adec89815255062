/*
 * Opens the settings question once for each of two notification kinds, then shows three reminder
 * texts over the quiet city map, with a picture of each. The stop closes each question itself
 * before it opens the next. Picture names come from the enum value, or from a one-based index such
 * as line-1.
 */
using Harborbite.Analytics;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Language;
using Harborbite.Notices;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The question for reminders, and each of them on the map.</summary>
public sealed class RemindersStop : IGalleryStop
{
    public string Name => "reminders";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        foreach (GameNotificationType kind in new[] { GameNotificationType.GNT_SlotMachine, GameNotificationType.GNT_Advertising })
        {
            UIManager.Open(new NotificationsSetPanel.Args(kind));
            album.TakeAfter(1, $"{kind}");
            UIManager.ClosePanel(Common.NotificationsSetPanel);
            game.Seconds(1);
        }
        int[] texts = [TextIds.HeartsAreRestored, TextIds.FreePullsAreBack, TextIds.MapVideosAreBack];
        foreach ((int index, int text) in texts.Index())
        {
            UIManager.Open(new ReminderPanel.Args(LanguageManager.Instance.GetText(text)));
            album.TakeAfter(1.5, $"line-{index + 1}");
            // Nothing here closes a reminder, so this wait is what sets it apart from the next
            // one.
            game.Seconds(5);
        }
    }
}
