using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.Festival;

/// <summary>The festival map, which opens area by area and closes one again after a lost level. Map -1 is the stored one.</summary>
public static class FestivalMapSave
{
    private const int MapLevelShown = (int)ActivityMapLevelStatus.NotPass;
    private const int MapLevelOpen = (int)ActivityMapLevelStatus.PreSelect;
    private const int MapLevelPassed = (int)ActivityMapLevelStatus.Passed;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    extension(PlayerRuntimeData)
    {
        public static void MakeNewActivityMapInfo(int mapID) => ChangeAndSave(SaveDataRef, record =>
        {
            var levels = GetWatchMaxLevel(mapID, 1);
            levels[1] = MapLevelOpen;
            record.ActivityMapInfo = new() { MapID = mapID, RewardsList = [], Levels = levels };
        });

        /// <summary>Makes room for the map of the festival that begins then: an empty one, unless the player has been on it.</summary>
        public static void ChangeActivityMap(DateTime start) => ChangeAndSave(SaveDataRef, record =>
            record.ActivityMapInfo =
                record.Aside.FestivalMaps.Exchange(record.ActivityMapInfo, map => SaveDates.Parse(map.StartTime) == start) ?? new());

        public static TmSaveData.ActivityMapInfo? GetActivityMapInfo() => SaveDataRef?.ActivityMapInfo;

        public static int GetActivityMapID() => GetActivityMapInfo()?.MapID ?? -1;

        public static bool CheckMapID(int mapID) => GetActivityMapInfo()?.MapID == mapID;

        public static void SetActivityMapInfoTime(string? startTime, string? endTime) =>
            ChangeAndSave(GetActivityMapInfo(), map =>
            {
                map.StartTime = startTime;
                map.EndTime = endTime;
            });

        /// <summary>Marks a won level as passed and opens what follows it; a check point also shows the next area.</summary>
        public static void UpdateActivityMapMaxLevel(int mapID, int level)
        {
            if (!CheckMapID(mapID))
            {
                Log.Warning($"[RuntimeActivityMap]   UpdateActivityMaxLevel  mapID   different   savefile   Error!!!  mapID:{mapID}");
                return;
            }
            if (Levels.GetMaxLevelInCity(mapID) < level)
            {
                Log.Warning($"[RuntimeActivityMap]   UpdateActivityMaxLevel  level     More Than   Error!!!  level:{level}");
                return;
            }

            var levels = GetActivityMapLevels();
            if (!levels.ContainsKey(level))
                return;
            levels[level] = MapLevelPassed;
            if (Levels.CheckLevelIsCheckPoint(mapID, level))
            {
                foreach (var (shown, state) in GetWatchMaxLevel(mapID, level))
                    levels.TryAdd(shown, state);
            }
            foreach (var next in Levels.GetNextLevelInfo(mapID, level, 1))
                SetLevelAsPreSelect(next.lvl);
            PlayerRuntimeData.Save();
        }

        /// <summary>Opens a level that is on the map.</summary>
        public static void SetLevelAsPreSelect(int level)
        {
            if (GetLevelStatus(level) != -1)
                GetActivityMapLevels()[level] = MapLevelOpen;
        }

        /// <summary>Closes the area of a lost level again, back to its check point.</summary>
        public static void RoolBackActivityLevel(int mapID, int level)
        {
            var checkPoint = Levels.GetLastCheckPointByLevel(mapID, level);
            if (checkPoint == -1)
            {
                Log.Warning($"关卡错误！ mapID:{mapID}  level:{level}");
                return;
            }

            // The first area begins with level 1, which is no check point and is played again.
            var keepsCheckPoint = Levels.GetActCityFirstCheckPoint(mapID) < level;
            var area = Levels.GetLevelCheckPointAreaList(mapID, checkPoint, level).Skip(keepsCheckPoint ? 1 : 0);
            foreach (var (index, row) in area.Index())
            {
                FestivalGifts.Keep(mapID, row.lvl);
                GetActivityMapLevels()[row.lvl] = index == 0 ? MapLevelOpen : MapLevelShown;
            }
        }

        /// <summary>Notes that the gift box of a level was taken.</summary>
        public static void AddActivityMapReward(int mapID, int levelID)
        {
            if (GetActivityMapInfo() is { } map && map.MapID == mapID && AddOnce(map.RewardsList ??= [], levelID))
                PlayerRuntimeData.Save();
        }

        public static List<int> GetActivityMapRewards() => GetActivityMapInfo()?.RewardsList ?? [];

        /// <summary>The state of every level reached: 0 shown, 1 open to play, 2 passed.</summary>
        public static OrderedDictionary<int, int> GetActivityMapLevels() => GetActivityMapInfo()?.Levels ?? [];

        public static List<int> GetActPreSelectLevels(int mapID) => CheckMapID(mapID) ? [.. MapLevelsIn(MapLevelOpen)] : [];

        /// <summary>A level's state, or -1 when it is not reached.</summary>
        public static int GetLevelStatus(int level) => GetActivityMapInfo()?.Levels?.GetValueOrDefault(level, -1) ?? -1;

        public static int GetActLevelStatus(int mapID, int level) => CheckMapID(mapID) ? GetLevelStatus(level) : -1;

        /// <summary>The highest passed level of the main path, or 0.</summary>
        public static int LastPassedMaxActivityLevelByWorld(int mapID = -1) =>
            MapLevelsIn(MapLevelPassed).OrderDescending().FirstOrDefault(level => !Levels.CheckIsBranchLevel(OrStoredMap(mapID), level));

        /// <summary>The level on which the map centres: the next one of the main path, or the last when all are passed.</summary>
        public static int GetActivityMapPreSelectMaxLevel(int mapID = -1)
        {
            if (GetActivityMapInfo()?.Levels is null)
                return 1;
            var last = Levels.GetActivityMaxMainLevel(OrStoredMap(mapID));
            return LastPassedMaxActivityLevelByWorld(mapID) == last
                ? last
                : MapLevelsIn(MapLevelOpen).FirstOrDefault(level => level <= last, 1);
        }

        /// <summary>
        /// How many passed levels carry a reward; here -1 means the selected map, and another map than the stored one answers -1.
        /// </summary>
        public static int GetFinishedCheckPointNum(int mapID = -1)
        {
            mapID = OrSelected(mapID);
            return CheckMapID(mapID) ? MapLevelsIn(MapLevelPassed).Count(level => Levels.CheckLevelIsRewardPoint(mapID, level)) : -1;
        }

        /// <summary>The levels of the area that begins at a check point, all merely shown.</summary>
        public static OrderedDictionary<int, int> GetWatchMaxLevel(int mapID, int level)
        {
            var area = new OrderedDictionary<int, int>();
            foreach (var row in Levels.GetLevelCheckPointAreaList(mapID, level, -1))
                area.TryAdd(row.lvl, MapLevelShown);
            return area;
        }

        /// <summary>Whether a level of a city is run as an event level; none is.</summary>
        public static bool IsActivityLevel(int City, int Level) => false;
    }

    private static int OrStoredMap(int mapID) => mapID == -1 ? GetActivityMapID() : mapID;

    private static IEnumerable<int> MapLevelsIn(int state) =>
        GetActivityMapLevels().Where(level => level.Value == state).Select(level => level.Key);
}
