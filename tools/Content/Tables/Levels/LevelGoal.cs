using Harborbite.ConfigureTable;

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

        public bool IsForCombos => goal is LevelGoal.Combo or LevelGoal.TimedCombo;

        /// <summary>
        /// What a restaurant's first levels ask for instead. Slow hands get few likes there, and a goal that they can reach is met by all
        /// others at once.
        /// </summary>
        public LevelGoal ForOpening => goal is LevelGoal.Dishes or LevelGoal.TimedDishes or LevelGoal.Likes or LevelGoal.TimedLikes
            ? LevelGoal.TimedDishes
            : LevelGoal.TimedGold;

        /// <summary>What stands in for it where players do not know it yet. All know gold.</summary>
        public LevelGoal Plainer => goal switch
        {
            LevelGoal.TimedCombo or LevelGoal.TimedDishes or LevelGoal.TimedLikes => LevelGoal.TimedGold,
            _ => LevelGoal.Gold,
        };

        public GoalType Type => goal switch
        {
            LevelGoal.Gold or LevelGoal.TimedGold => GoalType.ForGolds,
            LevelGoal.Dishes or LevelGoal.TimedDishes => GoalType.ForDishes,
            LevelGoal.Likes or LevelGoal.TimedLikes => GoalType.ForLikes,
            LevelGoal.Combo or LevelGoal.TimedCombo => GoalType.ForComboGolds,
            _ => GoalType.ForTime,
        };
    }
}
