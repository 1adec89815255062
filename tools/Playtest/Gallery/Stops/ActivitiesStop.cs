using Harborbite.Core.CommonDefine;
using Harborbite.Events;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The activities of the activity table, also those that are never scheduled.</summary>
public sealed class ActivitiesStop : IGalleryStop
{
    private const int BusyDays = 100001;
    private const int WinningStreak = 100014;

    public string Name => "activities";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        foreach (string panel in new[]
        {
            Common.ActivityDrinkPanel, Common.ActivityFruitPanel, Common.ActivityMaxcomboPanel, Common.Rank5ActivityBeforeDialog,
        })
            Take(panel, activity: 0);

        Take(Common.ActivityDayDialog, BusyDays);
        game.Restart(away: TimeSpan.FromDays(5));
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        foreach (int steps in (int[])[1, 5, LocalActivityManager.LastStep])
        {
            PlayerRuntimeData.SaveDataRef!.LActData.LocalActs.ForEach(record => record.progress = steps);
            Take(Common.PassedLevelDialog, WinningStreak, $"-{steps}");
        }

        void Take(string panel, int activity, string more = "")
        {
            UIManager.Open(new ActivityDescriptionPanel.Args(panel, activity));
            album.TakeAfter(1.5, panel + more);
            UIManager.ClosePanel(panel);
            game.Seconds(1);
        }
    }
}
