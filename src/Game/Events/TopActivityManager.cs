namespace Harborbite.Events;

/// <summary>The score-rank event.</summary>
[NotYet]
public sealed class TopActivityManager
{
    /// <summary>Joins the once-per-second queue.</summary>
    public void Setup()
    {
    }

    public void IncScoreRankActivityProgress(int level, int levelTableID)
    {
    }
}
