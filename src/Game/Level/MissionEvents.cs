/*
 * Reports how the running level begins, falters and ends, through static members that callers
 * reach as part of DataAnalysis. Each Record method picks a stage, and MissionEvent builds the
 * matching event from GameModeBase, PlayerLevelData and the counters in State. Start, failure and
 * completion also pass through RecordProgress, which sends shorter reports to further services.
 * Values are read at the moment of the call, so props, fail counts and level statistics must be up
 * to date before an event is recorded, and a level must be set up.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Online.Outside;
using static Harborbite.Analytics.DataAnalysis;

namespace Harborbite.Level;

/// <summary>The analytics events of a level, from its start to its end. They share one family of parameters.</summary>
public static class MissionEvents
{
    private const int MilestoneLevel = 10020201;
    private const string Nothing = "None";

    extension(DataAnalysis)
    {
        // Each event built afterwards lists these ids under missionBoosts, in the order given.
        public static void SetUsePropsBeforGame(List<int> propIDs) => State.UsePropsBeforGame = propIDs;

        // Reported only by the fail-trigger and fail-continue events, which send the count as it
        // stands. A trigger counted after its event is therefore missing from it.
        public static void AddFailTriggerCount() => State.FailTriggerCount++;

        // From the second failure on, events carry isReplayMission as true; after a single one it
        // is still false.
        public static void AddOneFailTimes() => State.FailTimes++;

        public static void ClearFailTimes()
        {
            State.FailTimes = 0;
            State.FailTriggerCount = 0;
        }

        public static void RecordMissionStarted() => RecordProgress(MissionStage.Started, "mission_started", "Start");

        public static void RecordMissionFailed(string failReason) =>
            RecordProgress(MissionStage.Failed, "mission_failed", "Fail", failReason);

        public static void RecordMissionCompleted()
        {
            RecordProgress(MissionStage.Completed, "mission_completed", "Complete");
            // Goes by the table id of the running level, so each recorded completion of that level
            // sends the milestone, replays included.
            if (GameModeBase.CurLevelTableID == MilestoneLevel)
                SendMilestone("af_mission_20_1_completed");
        }

        public static void RecordMissionFailedTrigger(string failReason)
        {
            if (MissionEvent(MissionStage.FailTriggered, failReason) is { } data)
                Send(data);
        }

        public static void RecordMissionFailedContinue(string failReason, bool isTutorial)
        {
            if (MissionEvent(MissionStage.FailContinued, failReason, isTutorial) is { } data)
                Send(data);
        }

        public static void RecordMissionAbandoned()
        {
            if (MissionEvent(MissionStage.Abandoned) is { } data)
                Send(data, AnalyticsSink.Facebook);
        }
    }

    /// <summary>The stages of a level, which differ in the parameters that they report.</summary>
    private enum MissionStage { Started, FailTriggered, FailContinued, Failed, Completed, Abandoned }

    /// <summary>
    /// Sends one stage in three shapes: the full event, a short one for the kit and a progression
    /// for GameAnalytics. The fail reason travels only in the full event.
    /// </summary>
    private static void RecordProgress(MissionStage stage, string kitName, string status, string? failReason = null)
    {
        // Without a level nothing at all may go out: GameModeBase.LevelInfo would give an empty
        // row, and the reports below would carry its blank ids.
        if (MissionEvent(stage, failReason) is not { } data)
            return;
        LevelInfo level = GameModeBase.LevelInfo;
        Send(data, AnalyticsSink.Facebook, AnalyticsSink.AppsFlyer);
        SendToKit(
            kitName, new() { ["city_id"] = level.cityId, ["mission_id"] = level.id, ["data_version"] = Global.GetGameConfigVersion() });

        var progression =
            new EventParams { ["status"] = status, ["progression01"] = $"{level.cityId}", ["progression02"] = $"{level.region}" };
        // A completion gives the level id as a numeric score, every other stage as text in
        // progression03. For city 2, region 5 and level 7, a failure sends "2", "5", "7", and a
        // completion sends "2", "5" and score 7.
        if (stage == MissionStage.Completed)
            progression["score"] = level.id;
        else
            progression["progression03"] = $"{level.id}";
        SendTo(AnalyticsSink.GameAnalytics, "progression", progression);
    }

    /// <summary>
    /// Returns null, after logging an error, when no level is set up, and callers then send
    /// nothing. A null failReason or isTutorial leaves its parameter out instead of sending it
    /// empty.
    /// </summary>
    private static DAEventData? MissionEvent(MissionStage stage, string? failReason = null, bool? isTutorial = null)
    {
        if (!GameModeBase.HasLevel)
        {
            Log.Error(" Level info is NULL!");
            return null;
        }

        LevelInfo level = GameModeBase.LevelInfo;
        // The name of the enum member becomes part of the event name, as in
        // "missionFailTriggered", so renaming a stage renames its event. The level id goes out
        // both as text and as a number.
        DAEventData data = Event($"mission{stage}")
            .Add("cityID", level.cityId).Add("missionID", $"{level.id}").Add("missionUID", level.id).Add("missionName", $"{level.id}")
            .Add("isReplayMission", State.FailTimes > 1).AddGoal(level, stage)
            .Add("missionBoosts", Joined(State.UsePropsBeforGame)).AddUpgrades(level.region);
        if (stage is MissionStage.FailTriggered or MissionStage.FailContinued)
            data.Add("missionFailTriggeredCount", State.FailTriggerCount);
        if (failReason is not null)
            data.Add("missionFailReason", failReason);
        // At the start nothing has been earned yet, so the coin parameters are left out.
        if (stage != MissionStage.Started)
            data.AddEarnings();
        // LevelController throws while no tuning is loaded, hence the test and the 0 in its place.
        data.Add("isGrindMission", false).Add("difficultyPoint", GameModeBase.IsLoaded ? GameModeBase.LevelController.ControlPoint : 0f)
            .AddDataVersion().AddPurse();
        if (isTutorial is not null)
            data.Add("isTutorial", isTutorial);
        return data.Add("missionEvent", $"{level.levelType}");
    }

    /// <summary>
    /// Picks the demand and the progress of the level's main goal; a goal type without an arm
    /// reports 0 for both. Time is cut to whole seconds, so 89.9 held out counts as 89.
    /// </summary>
    private static DAEventData AddGoal(this DAEventData data, LevelInfo level, MissionStage stage)
    {
        (int goal, int reached) = level.Goal switch
        {
            GoalType.ForGolds => (level.goals.gold, PlayerLevelData.GetGameSceneTotalGolds()),
            GoalType.ForLikes => (level.goals.likes, PlayerLevelData.CurGoodCount),
            GoalType.ForDishes => (level.goals.dishes, PlayerLevelData.CurProductCount),
            GoalType.ForComboGolds => (level.goals.combo, PlayerLevelData.CurComboGolds),
            GoalType.ForTime => (level.goals.time, (int)PlayerLevelData.KeepGoalTime),
            _ => (0, 0),
        };
        // The cast goes by number, so GoalType and EGoalType must keep matching values or the
        // reported name will be wrong.
        data.Add("missionGoalType", level.Goal == GoalType.Undefined ? Nothing : $"{(EGoalType)level.Goal}");
        // A start reports only the demand, as there is no progress to tell. The other stages send
        // both values, though in a different order.
        return stage switch
        {
            MissionStage.Started => data.Add("missionGoal", goal),
            MissionStage.Failed or MissionStage.Completed => data.Add("missionGoal", goal).Add("missionGoalReached", reached),
            _ => data.Add("missionGoalReached", reached).Add("missionGoal", goal),
        };
    }

    /// <summary>
    /// Sends bare levels without their ids, so a number can be matched to its machine or ingredient
    /// only by its place in the list that the table returns for the restaurant.
    /// </summary>
    private static DAEventData AddUpgrades(this DAEventData data, int restaurant)
    {
        MachineInfoTable deviceTable = CDManager.Table<MachineInfoTable>();
        IngredientInfoTable ingredientTable = CDManager.Table<IngredientInfoTable>();
        deviceTable.GetDeviceIDsByShop(restaurant, out List<int> devices);
        ingredientTable.GetIngredientIDsByShop(restaurant, out List<int> ingredients);
        return data
            .Add("regionMachineLevels", Joined(devices.ConvertAll(deviceTable.PlayerLevelOf)))
            .Add("regionFoodLevels", Joined(ingredients.ConvertAll(ingredientTable.PlayerLevelOf)));
    }

    private static DAEventData AddEarnings(this DAEventData data) => data
        .Add("missionDishCoins", PlayerLevelData.CurEarnGolds).Add("missionComboCoins", PlayerLevelData.CurComboGolds)
        .Add("missionTipsCoins", PlayerLevelData.CurTip).Add("missionTotalCoins", PlayerLevelData.GetGameSceneTotalGolds());

    /// <summary>
    /// Turns 3 and 1 into "3,1". An empty list gives "None", so the parameter is never blank.
    /// </summary>
    private static string Joined(List<int> numbers) => numbers.Count == 0 ? Nothing : string.Join(',', numbers);
}
