using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events;

/// <summary>What the save keeps of the running score-rank event and of the one before.</summary>
public static class ScoreRankSave
{
    /// <summary>The kind of server event in which a level's failed attempts weigh on its score.</summary>
    internal const int ScoreRankEvent = 2;

    private const int LastPromotedRank = 10;
    private const int FirstRelegatedRank = 40;

    private static TmSaveData.TopActivityData? RunningEvent => SaveDataRef?.RunningTopData;

    private static TmSaveData.TopActivityData? PreviousEvent => SaveDataRef?.PreviousTopData;

    extension(PlayerRuntimeData)
    {
        public static int EventID() => RunningEvent?.id ?? -1;

        /// <summary>Starts a ranked event; the one that ran becomes the previous one.</summary>
        public static void AddNewEvent(int eventID, int eventType, bool isForce = false)
        {
            if (SaveDataRef is not { } record || (!isForce && eventID == record.RunningTopData.id))
                return;
            TmSaveData.TopActivityData ended = record.RunningTopData;
            ended.status = (int)ETopEventStatus.ETES_Gameover;
            ended.activityData = null;
            record.PreviousTopData = ended;
            record.RunningTopData = new() { id = eventID, status = (int)ETopEventStatus.ETES_Running, actype = eventType };
            PlayerRuntimeData.Save();
        }

        public static int GetPreviousEventID() => PreviousEvent?.id ?? 0;

        public static int GetPreviousEventProgress() => PreviousEvent?.progress ?? 0;

        public static int GetPreviousEventRank() => PreviousEvent?.rank ?? 0;

        public static List<TmSaveData.FailureRecord>? GetRunningActivityData() => RunningEvent?.activityData;

        public static List<TmSaveData.FailureRecord>? GetPreviousActivityData() => PreviousEvent?.activityData;

        public static int EventProgress() => RunningEvent?.progress ?? -1;

        public static void EventProgress(int Progress, bool isInc)
        {
            RunningEvent?.progress = isInc ? SaturatingSum(EventProgress(), Progress) : Progress;
            MarkDirty();
        }

        public static int GetEventType() => RunningEvent?.actype ?? -1;

        public static int GetEventRank() => RunningEvent?.rank ?? -1;

        /// <summary>Stores the final rank; a high one raises the cooking level, a low one lowers it.</summary>
        public static void SetEventRank(int value)
        {
            RunningEvent?.rank = value;
            if (value <= LastPromotedRank)
                PlayerRuntimeData.SetCookingLevel(PlayerRuntimeData.GetCookingLevel() + 1);
            else if (value >= FirstRelegatedRank)
                PlayerRuntimeData.SetCookingLevel(PlayerRuntimeData.GetCookingLevel() - 1);
        }

        public static ETopEventStatus GetEventStatus() => (ETopEventStatus?)RunningEvent?.status ?? ETopEventStatus.ETES_Gameover;

        public static void SetEventStatus(ETopEventStatus status) => RunningEvent?.status = (int)status;

        /// <summary>Counts +1 when a level starts and −1 when it is won, which leaves its failed attempts.</summary>
        public static void IncGameFailureToScoreRank(int level, int value)
        {
            if (RunningEvent is not { actype: ScoreRankEvent } running)
                return;
            if (FailuresOf(level) is { } failures)
            {
                failures.count += value;
                return;
            }
            (running.activityData ??= []).Add(new() { level = level, count = value });
            PlayerRuntimeData.Save();
        }

        public static int GetGameFailureCountFromScroeRank(int level) =>
            GetEventType() == ScoreRankEvent ? FailuresOf(level)?.count ?? 0 : 0;

        /// <summary>The restaurant before the highest selectable one, but at least the first.</summary>
        public static int GetActivityProgressLevel()
        {
            var highest = PlayerCanSelectShopType();
            return highest == 1 ? 1 : highest - 1;
        }
    }

    private static TmSaveData.FailureRecord? FailuresOf(int level) => GetRunningActivityData()?.Find(failures => failures.level == level);
}
