using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The achievements. One is running, then waits for its reward to be collected, then is completed.</summary>
public static class AchievementSave
{
    private static AchievementState Achievements => Session.Get<AchievementState>();
    private static AchievementInfoTable AchievementTable => CDManager.Table<AchievementInfoTable>();
    private static bool HasAchievements => Achievements.Running.Count + Achievements.Waiting.Count + Achievements.Completed.Count > 0;

    extension(PlayerRuntimeData)
    {
        /// <summary>The achievements still running, by id.</summary>
        public static OrderedDictionary<int, AchievementRData> Runnings => Achievements.Running;

        /// <summary>The achievements whose reward waits, by id: 2 while the pop-up is still to be shown, else 1.</summary>
        public static OrderedDictionary<int, int> WaitNotifications => Achievements.Waiting;

        /// <summary>The achievements whose reward was collected.</summary>
        public static List<int> Completeds => Achievements.Completed;

        /// <summary>Rebuilds the three collections from the record.</summary>
        public static bool LoadAchievement()
        {
            ClearAchievements();
            foreach (var node in (SaveDataRef?.AchieventData.ASDNode ?? []).DistinctBy(node => node.Id))
            {
                switch ((EAchievementRuntimeStatus)node.Status)
                {
                    case EAchievementRuntimeStatus.EARS_Running:
                        var conditions = node.Condition?.ConvertAll(saved =>
                            new AchievementData { Counts = saved.Count, Status = saved.Status });
                        Achievements.Running[node.Id] = new() { mID = node.Id, Data = conditions ?? [] };
                        break;
                    case EAchievementRuntimeStatus.EARS_WaitNotification or EAchievementRuntimeStatus.EARS_Noticing:
                        Achievements.Waiting[node.Id] = node.Status;
                        break;
                    case EAchievementRuntimeStatus.EARS_Completed:
                        Achievements.Completed.Add(node.Id);
                        break;
                }
            }
            Achievements.Completed.Sort();
            return true;
        }

        /// <summary>Starts every achievement of the table, for a player who has none yet.</summary>
        public static bool SetupAcievement(bool isDebugClean = false)
        {
            if (isDebugClean)
                ClearAchievements();
            if (HasAchievements)
                return true;
            foreach (var row in AchievementTable.AchievementInfo.Where(row => row.flag != 0))
            {
                var conditions = row.completeCondition.Where(condition => condition.type > 0).Select(_ => new AchievementData());
                Achievements.Running[row.id] = new() { mID = row.id, Data = [.. conditions] };
            }
            return true;
        }

        /// <summary>Writes the three collections into the record; false when there is nothing to write.</summary>
        public static bool SaveAchievement()
        {
            if (!HasAchievements || SaveDataRef is not { AchieventData.ASDNode: var nodes })
                return false;
            nodes.Clear();
            foreach (int id in Achievements.Completed.Order())
                nodes.Add(new() { Id = id, Status = (int)EAchievementRuntimeStatus.EARS_Completed });
            foreach (var (id, running) in Achievements.Running)
            {
                var conditions = running.Data.ConvertAll(data => new TmSaveData.SubCondition { Count = data.Counts, Status = data.Status });
                nodes.Add(new() { Id = id, Status = (int)EAchievementRuntimeStatus.EARS_Running, Condition = conditions });
            }
            foreach (var (id, status) in Achievements.Waiting)
                nodes.Add(new() { Id = id, Status = status });
            MarkDirty();
            return true;
        }

        /// <summary>Moves a running achievement whose conditions are all done to the waiting ones.</summary>
        public static bool PushWaitNotification(int AchievementID)
        {
            if (!Achievements.Running.TryGetValue(AchievementID, out var running)
                || running.Data.Exists(condition => !condition.IsDone))
                return false;
            var hasPopUp = AchievementTable.GetTipsID(AchievementID) != 0;
            Achievements.Running.Remove(AchievementID);
            Achievements.Waiting[AchievementID] =
                (int)(hasPopUp ? EAchievementRuntimeStatus.EARS_Noticing : EAchievementRuntimeStatus.EARS_WaitNotification);
            return true;
        }

        public static bool IsHaveWaitNoticeAchi() => Achievements.Waiting.ContainsValue((int)EAchievementRuntimeStatus.EARS_Noticing);

        /// <summary>Notes that a waiting achievement's pop-up was shown.</summary>
        public static void RecordNoticedAchi(int id)
        {
            if (!Achievements.Waiting.ContainsKey(id))
                return;
            Achievements.Waiting[id] = (int)EAchievementRuntimeStatus.EARS_WaitNotification;
            PlayerRuntimeData.Save();
        }

        /// <summary>2 while the pop-up of a waiting achievement is still to be shown, then 1; -1 for one that does not wait.</summary>
        public static int GetAchievementStatus(int id) => Achievements.Waiting.GetValueOrDefault(id, -1);

        /// <summary>For developers: brings every open count of a running achievement to one short of its goal.</summary>
        public static void CopeAchievementDebug(int achiID, int debugType = 0)
        {
            if (!Achievements.Running.TryGetValue(achiID, out var running))
                return;
            foreach (var (i, condition) in running.Data.Index())
            {
                int goal = AchievementTable.GetCondiMaxNum(achiID, i);
                if (!condition.IsDone && goal > 1)
                    condition.Counts = goal - 1;
            }
        }
    }

    private static void ClearAchievements()
    {
        Achievements.Running.Clear();
        Achievements.Waiting.Clear();
        Achievements.Completed.Clear();
    }

    /// <summary>A running achievement; its conditions match those of its table row by position.</summary>
    public sealed class AchievementRData
    {
        public int mID { get; init; }
        public List<AchievementData> Data { get; init; } = [];
    }

    /// <summary>The progress of one condition; status 1 is done.</summary>
    public sealed class AchievementData
    {
        public int Counts { get; set; }
        public int Status { get; set; }

        public bool IsDone
        {
            get => Status != 0;
            set => Status = value ? 1 : 0;
        }
    }

    private sealed class AchievementState
    {
        public readonly OrderedDictionary<int, AchievementRData> Running = [];
        public readonly OrderedDictionary<int, int> Waiting = [];
        public readonly List<int> Completed = [];
    }
}
