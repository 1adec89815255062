/*
 * Carries the result of each ended level of the festival's map into the saved progress, and reads
 * that progress back for one map at a time. LevelEnded writes through PlayerRuntimeData, while
 * ReachedLevel and PassedLevel read from it, so the class keeps no progress of its own. As a stake
 * it counts only while the running level belongs to that map.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Loss;
using Harborbite.Save;

namespace Harborbite.Events;

/// <summary>When the festival's map and its tasks are open.</summary>
[NotYet]
public sealed class FestivalActivityData : Feature<FestivalActivityData>, ICampaignListener, IEventMap, IStake
{
    public const string foodFestivalEvent = "foodFestivalEvent";
    public const string christmasTaskEvent = "christmasTaskEvent";

    ResetRemindType IStake.Card => ResetRemindType.ActivityGameInfo;

    int IStake.Rank => 0;

    bool IStake.IsAtStake => RunningLevel.Type == LevelType.LT_ActivityMap;

    /// <summary>A win moves the player on along the festival's map; anything else throws the player back.</summary>
    public override void LevelEnded(LevelOutcome outcome)
    {
        // Without this check a level of another type would move the festival's progress or throw
        // it back, because the calls below get only the selected world and level.
        if (outcome.Level.levelType != (int)LevelType.LT_ActivityMap)
            return;
        if (outcome.IsWon)
            PlayerRuntimeData.UpdateActivityMapMaxLevel(PlayerRuntimeData.PlayerSelectedWorld, PlayerRuntimeData.PlayerSelectedLevel);
        else
            PlayerRuntimeData.RoolBackActivityLevel(PlayerRuntimeData.PlayerSelectedWorld, PlayerRuntimeData.PlayerSelectedLevel);
    }

    public void Announced(Announcement announcement)
    {
        announcement.Read(foodFestivalEvent, MapInitialzed);
        announcement.Read(christmasTaskEvent, TaskInitialzed);
    }

    public int ReachedLevel(int map) => PlayerRuntimeData.GetActivityMapPreSelectMaxLevel(map);

    public int PassedLevel(int map) => PlayerRuntimeData.LastPassedMaxActivityLevelByWorld(map);

    public void MapInitialzed(string json)
    {
    }

    public void TaskInitialzed(string json)
    {
    }
}
