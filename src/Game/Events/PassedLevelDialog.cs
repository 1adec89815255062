using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Events;

/// <summary>
/// The way of the uninterrupted wins, with the player's place on it. Whoever looks at it for the first time makes the first step.
/// </summary>
public sealed class PassedLevelDialog : ActivityDescriptionPanel
{
    [Child("BG/ScrollBg")] private readonly ScrollView view = null!;
    [Child("BG/ScrollBg/Viewport/Content")] private readonly Node steps = null!;
    [Child("BG/ScrollBg/Viewport/Content/pointed")] private readonly Node marker = null!;
    [Child("BG/DescriptionTxt")] private readonly Label description = null!;

    protected override void Fill()
    {
        base.Fill();
        LocalActivityManager.ActionActivity(ELocalActType.ELAT_Uninterrupt);
        int reached = LocalActivityManager.GetProgress(ELocalActType.ELAT_Uninterrupt);
        foreach (WinStep step in steps.AllBelow<WinStep>())
        {
            step.Show(reached);
            if (step.Number == Math.Max(1, reached))
                Mark(step.Node);
        }
        description.Text = LanguageManager.Instance.GetText(
            reached < LocalActivityManager.LastStep ? TextIds.WinningStreakRules : TextIds.WinningStreakDone);
    }

    /// <summary>Puts the marker onto a step, and that into the middle of the view.</summary>
    private void Mark(Node step)
    {
        marker.LocalPosition = step.LocalPosition + new Vector2(0, 10);
        view.CentreOn(step);
    }
}
