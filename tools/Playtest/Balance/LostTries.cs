using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Playtest.Balance;

/// <summary>What the game remembers of a player who has just lost a level again and again, and nearly won it once.</summary>
internal static class LostTries
{
    private const float BestProgress = 0.9f;

    public static void Add(LevelInfo level, CookTrial trial)
    {
        // Only losses that count for the level bring a much easier try.
        var counted = trial.GetsMuchEasierTry ? level : new LevelInfo { subLvl = level.subLvl };
        for (int i = 0; i < trial.LossesBefore; i++)
        {
            bool wasMuchEasier = trial.GetsMuchEasierTry && i > DynamicDifficulty.FreeLosses;
            var lost = LevelControllerFactory.Create(level, DynamicDifficulty.Instance.ControlPoint, wasMuchEasier);
            DynamicDifficulty.Instance.OnMissionFailedEvent(counted);
            Remember(level, lost);
        }
    }

    private static void Remember(LevelInfo level, LevelController lost)
    {
        MissionData record = PlayerStatistics.Instance.CheckMissionDataExist(level.id);
        record.KeepTuning(lost);
        record.GoalReachedMax = (int)(BestProgress * (level.goals.gold + level.goals.likes + level.goals.dishes));
        record.ComboPerDishMax = level.goals.combo > 0 ? BestProgress * lost.ComboPerDish : 0;
    }
}
