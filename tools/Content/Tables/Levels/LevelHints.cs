using Harborbite.Core;

namespace Harborbite.Content.Tables.Levels;

/// <summary>The advice that a level gives while it is played. A rush is always announced; the rest is for levels marked as hard.</summary>
public static class LevelHints
{
    /// <summary>Null for a level that needs none.</summary>
    public static List<int>? Of(RowPlan plan)
    {
        List<int> hints = [];
        if (plan.Rush > 0)
            hints.Add(TextIds.HintRush);
        if (plan.Grade > 0)
            hints.AddRange([.. ForProhibition(plan.Prohibition), ForGoal(plan.Goal)]);
        return hints is [] ? null : hints;
    }

    private static int ForGoal(LevelGoal goal) => goal switch
    {
        LevelGoal.Gold or LevelGoal.TimedGold => TextIds.HintGold,
        LevelGoal.Dishes or LevelGoal.TimedDishes => TextIds.HintDishes,
        LevelGoal.Likes or LevelGoal.TimedLikes => TextIds.HintLikes,
        LevelGoal.Combo or LevelGoal.TimedCombo => TextIds.HintCombo,
        _ => TextIds.HintHoldOut,
    };

    private static IEnumerable<int> ForProhibition(Prohibition prohibition) => prohibition switch
    {
        Prohibition.NoBurn => [TextIds.HintNoBurn],
        Prohibition.NoTrash => [TextIds.HintNoTrash],
        Prohibition.NoLeave => [TextIds.HintNoLeave],
        _ => [],
    };
}
