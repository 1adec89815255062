/*
 * Shows the ranking with the bar of boxes. Fill draws the bar at the count remembered from the
 * last closing, the end of the opening animation fills it up to the present count, and Closing
 * remembers that count for next time.
 */
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;

namespace Harborbite.Events.GoldenHat;

/// <summary>The golden hat's ranking, below the boxes that wins at the first try open.</summary>
public sealed class ScoreRankDialog : ContestDialog
{
    [Child("BG/Stages")] private readonly GoldenHatBar stages = null!;
    [Child("BG/Stages/CountTxt")] private readonly Label CountTxt = null!;

    protected override EventActivityBaseManager Contest => Hat;

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        if (Hat.TempFirstWinCount < Hat.FirstWinCount)
            stages.FillTo(Hat.FirstWinCount);
    }

    protected override void Fill()
    {
        base.Fill();
        int needed = Hat.StageHats is [.., var last] ? last : 0;
        // With a last box at 20 hats, 7 wins read "7/20" and 21 read "21".
        CountTxt.Text = Hat.FirstWinCount > needed ? $"{Hat.FirstWinCount}" : $"{Hat.FirstWinCount}/{needed}";
        // The smaller count keeps the bar from starting beyond the present wins.
        stages.Show(Math.Min(Hat.TempFirstWinCount, Hat.FirstWinCount));
    }

    /// <summary>The boxes that were left closed come with the reward.</summary>
    protected override void TimeIsUp() => stages.Refresh(Hat.FirstWinCount);

    protected override void Closing()
    {
        base.Closing();
        Hat.TempFirstWinCount = Hat.FirstWinCount;
    }
}
