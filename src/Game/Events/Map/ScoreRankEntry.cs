using Harborbite.Events.ScoreRank;
using Harborbite.Online;
using Harborbite.Online.Legacy;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>The cooking contest of the older user server, for as long as that announces one.</summary>
public sealed class ScoreRankEntry : EventEntry
{
    private const int Running = 1;
    private const int FewPoints = 2;

    public override bool IsOffered => Contest is { Status: Running };

    protected override int? SecondsLeft => TopActivityManager.SecondsLeft;

    private static ServerEvent? Contest => TopActivityManager.CurrentServerEvent;

    /// <summary>Explains the contest until the player has points in it, and then shows the ranking.</summary>
    public override void Enter()
    {
        if (Contest is not { } contest)
            return;
        PlayerRuntimeData.AddNewEvent(contest.ID, contest.ActType);
        if (PlayerRuntimeData.EventProgress() < FewPoints)
            UIManager.Open(new ActivityDescriptionPanel.Args(Common.Rank5ActivityBeforeDialog, Activity: 0));
        else if (!Common.OpenCommNetErrorDialog(isRankScreen: true))
            UIManager.OpenPanel(Common.Rank5ActivityRunningDialog);
    }
}
