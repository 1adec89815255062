namespace Harborbite.Content.Tables.Levels;

/// <summary>What a level asks for, and whether a timer or the number of customers ends it.</summary>
public enum LevelGoal
{
    Gold,
    TimedGold,
    Dishes,
    TimedDishes,
    Likes,
    TimedLikes,
    Combo,
    TimedCombo,
    HoldOut,
}

public static class LevelGoalKinds
{
    extension(LevelGoal goal)
    {
        public bool IsTimed => goal is LevelGoal.TimedGold or LevelGoal.TimedDishes or LevelGoal.TimedLikes or LevelGoal.TimedCombo;

        /// <summary>The goal is to serve guests well, whatever they pay.</summary>
        public bool IsForService => goal is LevelGoal.Dishes or LevelGoal.Likes or LevelGoal.TimedLikes or LevelGoal.HoldOut;

        public bool IsForCombos => goal is LevelGoal.Combo or LevelGoal.TimedCombo;

        /// <summary>
        /// Whether guests keep to one pace at any difficulty: where they come sooner and order more, for the combos, that is no help to
        /// slow hands.
        /// </summary>
        public bool IsSteady => goal == LevelGoal.Gold;
    }
}
