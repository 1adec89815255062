using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Retention.Season;

/// <summary>What the save keeps of the season pass.</summary>
public static class SeasonSave
{
    private static TmSaveData.BattlePassPlayerData? Season => SaveDataRef?.BattlePassPlayerData;

    private static DateTime NoSeasonDate => DateTime.UnixEpoch.AddHours(8);

    extension(PlayerRuntimeData)
    {
        /// <summary>Begins a season, or goes on with it.</summary>
        public static void CreatNewBattlePassDataInfo(
            string startTime, string endtime, string? rewardEndtime, int phaseNum, int eventType) =>
            ChangeAndSave(SaveDataRef, record =>
            {
                TmSaveData.BattlePassPlayerData? leaving = record.BattlePassPlayerData is { phaseNum: > 0 } last ? last : null;
                TmSaveData.BattlePassPlayerData? coming = record.Aside.Seasons.Exchange(leaving, season => season.phaseNum == phaseNum);
                record.BattlePassPlayerData = coming ?? new()
                {
                    eventType = eventType,
                    endtime = endtime,
                    startTime = startTime,
                    phaseNum = phaseNum,
                    payRewardGetList = [],
                    freeRewardGetList = [],
                    passedLevelIDLIst = [],
                };
            });

        /// <summary>Whether the player has begun the season, and another has taken its place.</summary>
        public static bool IsBattlePassAside(int phaseNum) =>
            SaveDataRef?.Aside.Seasons.Exists(season => season.phaseNum == phaseNum) == true;

        /// <summary>Takes a gold ticket that has not paid anything yet out of its season, and answers whether there was one.</summary>
        public static bool TakeBackBattlePassTicket()
        {
            if (Season is not { ticksState: true, payRewardGetList: null or [] })
                return false;
            Season.ticksState = false;
            return true;
        }

        /// <summary>Whether a season with this end is later than the stored one.</summary>
        public static bool CheckRefreshBattlePassDataInfo(DateTime endTime)
        {
            if (SaveDates.Parse(Season?.endtime) is not { } storedEnd)
                return true;
            Log.Info($"【BattlePass】存档时间 ： {SaveDates.ToText(storedEnd)}");
            Log.Info($"【BattlePass】收到活动时间 ： {SaveDates.ToText(endTime)}");
            return storedEnd < endTime;
        }

        public static int GetBattlePassDataEventType() => Season?.eventType ?? 0;

        /// <summary>Whether the gold ticket was bought.</summary>
        public static bool GetBattlePassDataTicksState() => Season?.ticksState ?? false;

        public static bool BuyBattlePassTicks() => ChangeAndSave(Season, season => season.ticksState = true);

        public static string GetBattlePassDataInfoEndTime() => Season?.endtime ?? "";

        public static DateTime GetBattlePassStartTime() => SaveDates.Parse(Season?.startTime) ?? NoSeasonDate;

        public static DateTime GetBattlePassEndTime() => SaveDates.Parse(Season?.endtime) ?? NoSeasonDate;

        public static int GetBattlePassPhaseNum() => Season?.phaseNum ?? 0;

        /// <summary>Notes that a level was tried in this season, from its start on.</summary>
        public static void CheckUpdateBattlePassFirstWinList(int levelID)
        {
            if (Season is { } season)
                AddOnce(season.passedLevelIDLIst ??= [], levelID);
        }

        public static bool CheckBattlePassIsFirstWin(int levelID) =>
            Season is { } season && season.passedLevelIDLIst?.Contains(levelID) != true;

        /// <summary>What a win of the level scores: more for a harder one, and one more at its first try of the season.</summary>
        public static int GetBattlePassWinScore(int levelID, bool isPass = false)
        {
            if (Season is null)
                return 0;
            var score = CDManager.Table<LevelInfoTable>().GetLevelInfo(levelID)?.diff switch
            {
                2 => 4,
                1 => 3,
                _ => 1,
            };
            return CheckBattlePassIsFirstWin(levelID) ? score + 1 : score;
        }

        public static int GetBattlePassScore() => Season?.score ?? 0;

        public static void AddBattlePassScore(int addScore) => Season?.score = ClampBalance((long)Season.score + addScore);

        public static bool CheckBattlePassRewardIsReceived(int id, bool isPayReward)
        {
            List<int>? claimed = isPayReward ? Season?.payRewardGetList : Season?.freeRewardGetList;
            return claimed?.Contains(id) == true;
        }

        /// <summary>Claims a stage's reward; false when it was claimed before. The caller grants it and saves.</summary>
        public static bool GetBattlePassRewardIsReceived(int id, bool isPayReward)
        {
            if (Season is not { } season)
                return false;
            season.payRewardGetList ??= [];
            season.freeRewardGetList ??= [];
            return AddOnce(isPayReward ? season.payRewardGetList : season.freeRewardGetList, id);
        }
    }
}
