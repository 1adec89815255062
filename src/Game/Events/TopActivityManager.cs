using Harborbite.ConfigureTable;
using Harborbite.Online;
using Harborbite.Save;

namespace Harborbite.Events;

/// <summary>The score-rank event.</summary>
[NotYet]
public sealed class TopActivityManager : Feature<TopActivityManager>
{
    public override void SaveLoaded() => Setup();

    // Every try counts as a failure from its start, so that quitting does not help; a win takes it back.
    public override void LevelBegan(LevelInfo level) => CountFailure(level, 1);

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is not { IsWon: true, IsCityLevel: true, Level: var level })
            return;
        CountFailure(level, -1);
        if (outcome is not { IsFirstWin: true, Level: { cityId: 1, lvl: 1 } })
            IncScoreRankActivityProgress(level.lvl, level.id);
    }

    /// <summary>Joins the once-per-second queue.</summary>
    public void Setup()
    {
    }

    public void IncScoreRankActivityProgress(int level, int levelTableID)
    {
    }

    private static void CountFailure(LevelInfo level, int change)
    {
        if (Global.ServerEvents is [{ ActType: ScoreRankSave.ScoreRankEvent }])
            PlayerRuntimeData.IncGameFailureToScoreRank(level.id, change);
    }
}
