/*
 * Claims the season's free prizes from the map and follows its button through the calendar. Visit
 * claims one stage per round of its loop, opening the dialog anew each time, while TryAnswer
 * clicks through the lesson when the dialog has opened by itself. EndDay checks the entry and, on
 * the last day of a run, notes the stage and points reached.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Retention.Season;
using Harborbite.Services.Calendar;
using Harborbite.UI;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Collects what the free track gives as soon as it is reached, and tells how far each season has come.</summary>
public sealed class Seasons : ILiveFeature
{
    private const string Entry = "BattlePassBtn";

    private static readonly IReadOnlyList<string> overlays = ["TutorialPanel", "Points"];

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public IReadOnlyList<string> Introductions { get; } = [Common.BattlePassNoticeDialog];

    /// <summary>The lesson of the first visit goes on by clicks, and ends with a sheet that one more closes.</summary>
    public bool TryAnswer(string panel, LivePlayer player)
    {
        if (panel != Season.GetDialogName())
            return false;
        // The first overlay in list order that can be tapped wins. With none left, false hands the
        // panel back unanswered.
        string? overlay = overlays.Select(part => $"{panel}/{part}").FirstOrDefault(player.Game.CanTap);
        if (overlay is null)
            return false;
        player.Game.Tap(overlay);
        return true;
    }

    public void Visit(LivePlayer player)
    {
        while (Season.HasPrize && player.Game.CanTap(Entry))
        {
            // The lowest claimable stage comes first, counting from 0 up to and including Last.
            // First throws if HasPrize holds while no free stage can be claimed.
            int stage = Enumerable.Range(0, Season.Ladder!.Last + 1).First(stage => Season.CanClaim(stage, isTicket: false));
            IReadOnlyList<Reward> due = Season.Ladder.RewardsOf(stage, isTicket: false);
            player.Collect($"stage {stage}", due, () =>
            {
                player.Game.TapAndSettle(Entry);
                if (UIManager.GetExistencePanelByName<BattlePassDialog>(Season.GetDialogName()) is not { } dialog)
                    return;
                while (player.Game.CanTap("TutorialPanel"))
                    player.Game.TapAndSettle("TutorialPanel");
                // Asked again because the lesson has been tapped through since the stage was
                // chosen.
                if (Season.CanClaim(stage, isTicket: false))
                    dialog.SlotClicked(dialog.Node.AllBelow<SeasonSlot>().First(slot => slot.Stage == stage && !slot.IsTicket));
                player.Game.Frames(3);
            });
        }
    }

    public void EndDay(LivePlayer player)
    {
        Run? run = LivePlayer.RunDue("season");
        // A run that has not yet begun by server time counts as none. Without a run the comparison
        // is false, and run stays null.
        if (Global.GetServerTimeUtc() < run?.Start)
            run = null;
        player.CheckEntry(run, "season", Entry);
        if (run is not null && LivePlayer.IsLastDayOf(run))
            player.Note($"{run.Mark} ends at stage {Season.GetBattlePassCurLevel()} with {Season.Score} points");
    }
}
