using Harborbite.ConfigureTable;
using Harborbite.Level;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>What advances an achievement, and when one of its conditions is done.</summary>
public static class AchievementEvents
{
    extension(PlayerRuntimeData)
    {
        /// <summary>Reports a game event. The condition says what it concerns (a dish, a city…), the number how much of it.</summary>
        public static void OnEventHandler(EAchievementEventType EventType, int EventCondition, int ConditionNum)
        {
            var runnings = PlayerRuntimeData.Runnings;
            var rows = CDManager.Table<AchievementInfoTable>().AchievementInfos;
            var index = 0;
            while (index < runnings.Count)
            {
                var (id, running) = runnings.GetAt(index);
                var isCompleted = rows.TryGetValue(id, out var row) && CountsHere(row)
                    && TryComplete(running, row, EventType, EventCondition, ConditionNum);

                // A completed achievement has left the list, and the next one has taken its place.
                if (!isCompleted)
                    index++;
            }
        }
    }

    /// <summary>Counts the event for the conditions that it concerns. Returns whether that completed the achievement.</summary>
    private static bool TryComplete(
        AchievementSave.AchievementRData running, AchievementInfo row, EAchievementEventType kind, int condition, int amount)
    {
        for (var i = 0; i < Math.Min(running.Data.Count, row.completeCondition.Count); i++)
        {
            var progress = running.Data[i];
            var goal = row.completeCondition[i];
            if (progress.IsDone || goal.type != (int)kind || goal.condition != condition)
                continue;
            bool isDone = UpdateProgress(progress, kind, condition, goal.num, amount, row.id);
            if (!isDone)
                continue;

            progress.IsDone = true;
            PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_Achi, 1);
            if (PlayerRuntimeData.PushWaitNotification(row.id))
                return true;
        }
        return false;
    }

    /// <summary>An achievement of a city counts only there, one of a restaurant only in its levels.</summary>
    private static bool CountsHere(AchievementInfo row)
    {
        bool isOtherCity = row.cityId != 0 && row.cityId != PlayerSelectedWorld;
        if (isOtherCity)
            return false;
        return row.region == 0 || (Scenes.Kind == SceneKind.Level && row.region == GameModeBase.ShopType);
    }

    /// <summary>Counts the event, where its kind is counted, and tells whether the condition is done.</summary>
    private static bool UpdateProgress(
        AchievementSave.AchievementData progress, EAchievementEventType kind, int condition, int goal, int amount, int id) => kind switch
        {
            EAchievementEventType.EAET_FinishedLevel => OnFinishingLevel((EAchiFinLevelType)condition, goal, id),
            EAchievementEventType.EAET_UsableInCity => GetCityLevelStatus(goal) == LevelOpen,
            EAchievementEventType.EAET_UpgradeMachines => IsRaised(CDManager.Table<MachineInfoTable>(), condition, goal),
            EAchievementEventType.EAET_UpgradeIngredients => IsRaised(CDManager.Table<IngredientInfoTable>(), condition, goal),
            EAchievementEventType.EAET_Tasks => true,
            > EAchievementEventType.EAET_Invalid and <= EAchievementEventType.EAET_Activity => OnIncCount(progress, goal, amount),
            _ => false,
        };

    private static bool OnIncCount(AchievementSave.AchievementData progress, int goal, int amount)
    {
        progress.Counts = SaturatingSum(progress.Counts, amount);
        return progress.Counts >= goal;
    }

    private static bool OnFinishingLevel(EAchiFinLevelType kind, int goal, int id) => kind switch
    {
        EAchiFinLevelType.EAFLT_EasyTo => GetCityLevelStatus(goal) == LevelOneStar,
        EAchiFinLevelType.EAFLT_MiddleTo => GetCityLevelStatus(goal) == LevelTwoStars,
        EAchiFinLevelType.EAFLT_DiffTo or EAchiFinLevelType.EAFLT_AllDiffTo => GetCityLevelStatus(goal) == LevelFinished,
        EAchiFinLevelType.EAFLT_LevelDiff => OnFinishingDiffCityLevelAndForward(goal, id),
        EAchiFinLevelType.EAFLT_Passed => OnFinishingCityLevel(goal),
        _ => false,
    };

    private static bool OnFinishingCityLevel(int status)
    {
        var last = CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(PlayerSelectedWorld);
        return PlayerPassedMaxLevel() >= last && AllLevelsReach(PlayerSelectedWorld, 1, last, status);
    }

    /// <summary>Three stars in a stretch of levels before the goal: the 29 before it, but for three early achievements.</summary>
    private static bool OnFinishingDiffCityLevelAndForward(int goal, int id)
    {
        var first = id switch
        {
            901115 or 901116 => 1,
            901117 => 11,
            _ => goal - 29,
        };
        return AllLevelsReach(PlayerSelectedWorld, first, goal - 1, LevelFinished);
    }

    /// <summary>
    /// Whether all devices or ingredients of a restaurant, or of the selected city (1000 + its number), are at the top, or a single one
    /// has just the level asked for.
    /// </summary>
    private static bool IsRaised<TRow>(UpgradeTable<TRow> table, int condition, int goal)
        where TRow : class, IUpgradeInfo => condition switch
        {
            < Common.contCityBase => table.IsAllAtTop(condition),
            < Common.contMachineBase => IsSelectedCityRaised(table, condition - Common.contCityBase),
            _ => table.PlayerLevelOf(condition) == goal,
        };

    private static bool IsSelectedCityRaised<TRow>(UpgradeTable<TRow> table, int city)
        where TRow : class, IUpgradeInfo =>
        city == PlayerSelectedWorld && table.GetRestaurantFromCity(city).Keys.All(table.IsAllAtTop);
}
