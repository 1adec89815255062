/*
 * Fills an icon, a count and a bar from the current level goal each time Show is called.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.LevelUI.Loss;

/// <summary>Shows how near to its goal a lost level came.</summary>
public sealed class GoalSummary : Component
{
    [Child("Icon")] private readonly Image icon = null!;
    [Child("Bar")] private readonly ProgressBar bar = null!;
    [Child("Bar/Text")] private readonly Label text = null!;

    public void Show()
    {
        LevelGoal goal = LevelGoal.Current;
        // A goal without an icon keeps the picture already there.
        icon.Sprite = goal.Icon ?? icon.Sprite;
        text.Text = $"{goal.Reached}/{goal.Amount}";
        // Reaching 120 of 100 fills the bar to 1 while the text still says 120/100. A goal of 0
        // gives an empty bar instead of a division by zero.
        bar.Value = goal.Amount > 0 ? Math.Min(1, (float)goal.Reached / goal.Amount) : 0;
    }
}
