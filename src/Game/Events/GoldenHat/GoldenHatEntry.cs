/*
 * Marks the golden hat entry as holding a prize while a stage of the running event is ready, and
 * lets the last win's points rise once.
 */
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;
using Harborbite.UI.Texts;

namespace Harborbite.Events.GoldenHat;

/// <summary>The golden hat on the map. The points of the last win rise from it.</summary>
public sealed class GoldenHatEntry : ContestEntry
{
    [Child("Score")] private readonly Label score = null!;

    protected override EventActivityBaseManager Contest => Hat;

    protected override bool HasPrize => base.HasPrize || (Hat.IsRunning && Hat.ReadyStages.Count > 0);

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    protected override void RefreshAppearance()
    {
        // A win stays remembered while the node is hidden, so its points can rise later.
        if (Hat.LevelPlayedCount == 0 || !Node.IsActiveInTree)
            return;
        score.Rise($"+{Hat.GetScoreNum(Hat.LevelPlayedCount)}");
        Hat.ForgetLastWin();
    }
}
