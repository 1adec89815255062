namespace Harborbite.ConfigureTable;

// The festival map is a graph: a main path with check points, and side branches that run to dead ends.
public sealed partial class LevelInfoTable
{
    /// <summary>For each festival city, the main levels that lie on a side branch.</summary>
    public Dictionary<int, Dictionary<int, LevelInfo>> BranchLevelsDic { get; } = [];

    public void InitBranchLevelsList()
    {
        foreach (var city in CityLevelInfos.Keys.Where(city => city >= FirstFestivalCity && !BranchLevelsDic.ContainsKey(city)))
        {
            var branchLevels = BranchLevelsDic.Group(city);
            foreach (var row in BranchPoints(city).SelectMany(point => FollowPath(point.nextId![1], Enumerable.First)))
                branchLevels[row.lvl] = row;
        }
    }

    public List<LevelInfo> GetNextLevelInfo(LevelInfo info) => [.. (info.nextId ?? []).Select(GetLevelInfo).OfType<LevelInfo>()];

    public List<LevelInfo> GetNextLevelInfo(int city, int level, int subLevel) => GetNextLevelInfo(GetLevelInfo(city, level, subLevel));

    public bool CheckIsBranchLevel(int city, int level) => BranchLevelsDic.GetValueOrDefault(city)?.ContainsKey(level) ?? false;

    public List<int> GetBranchPointLevels(int city) => [.. BranchPoints(city).Select(row => row.lvl)];

    public int GetTreasureLevelIDs(int city, int level) => GetLevelInfo(city, level, 1).treasureId;

    public int GetCheckPointReward(int city, int level) => GetLevelInfo(city, level, 1).checkPointReward;

    public bool CheckLevelIsCheckPoint(int city, int level) => level != 1 && GetLevelInfo(city, level, 1).checkPoint;

    public bool CheckLevelIsRewardPoint(int city, int level) => level != 1 && EndsArea(GetLevelInfo(city, level, 1));

    public int GetActCityFirstCheckPoint(int city) => MainLevels(city).FirstOrDefault(row => row.lvl != 1 && row.checkPoint)?.lvl ?? 0;

    /// <summary>
    /// A check point and the levels after it up to the next check point or dead end, by main level:
    /// on all paths when <paramref name="fixedLevel"/> is −1, otherwise on the one that holds that level.
    /// </summary>
    public List<LevelInfo> GetLevelCheckPointAreaList(int city, int level, int fixedLevel = -1)
    {
        if (!Common.CheckIsActivityWorld(city) || SubLevels(city, level) is not [var start, ..])
            return [];
        if (!start.checkPoint)
        {
            Log.Error($"当前关卡点不是CheckPoint 请检查  关卡点:{level}");
            return [];
        }

        var paths = (start.nextId ?? []).Select(PathToAreaEnd);
        if (fixedLevel != -1)
            paths = paths.Where(path => fixedLevel == level || path.Exists(row => row.lvl == fixedLevel)).Take(1);
        return [.. paths.SelectMany(path => path).Prepend(start).OrderBy(row => row.lvl)];
    }

    /// <summary>The check point, or for a side branch the branch point, that a lost level leads back to; −1 for none.</summary>
    public int GetLastCheckPointByLevel(int city, int level)
    {
        if (level == 1)
            return 1;
        var point = CheckIsBranchLevel(city, level)
            ? BranchPointBefore(city, level)
            : MainLevels(city).TakeWhile(row => row.lvl != level).LastOrDefault(row => row.checkPoint);
        return point?.lvl ?? -1;
    }

    /// <summary>How far the main path reaches in the area of the last branch point; −1 without one.</summary>
    public int GetActivityMaxMainLevel(int city)
    {
        var branchPoints = GetBranchPointLevels(city);
        if (branchPoints.Count == 0)
            return -1;
        var area = GetLevelCheckPointAreaList(city, branchPoints[^1]);
        return area.FindLast(row => !CheckIsBranchLevel(city, row.lvl))?.lvl ?? -1;
    }

    private static bool EndsArea(LevelInfo row) => row.checkPoint || (row.nextId is null or []);

    private IEnumerable<LevelInfo> BranchPoints(int city) => MainLevels(city).Where(row => row.nextId?.Count >= 2);

    private LevelInfo? BranchPointBefore(int city, int level) =>
        BranchPoints(city).FirstOrDefault(point => FollowPath(point.nextId![^1], Enumerable.Last).Any(row => row.lvl == level));

    private List<LevelInfo> PathToAreaEnd(int firstId)
    {
        var path = FollowPath(firstId, Enumerable.First).ToList();
        var end = path.FindIndex(EndsArea);
        return end < 0 ? path : path[..(end + 1)];
    }

    /// <summary>The rows from a level to its dead end, choosing one follower at each.</summary>
    private IEnumerable<LevelInfo> FollowPath(int firstId, Func<IEnumerable<int>, int> choose)
    {
        var row = GetLevelInfo(firstId);
        while (row is not null)
        {
            yield return row;
            row = row.nextId is null or [] ? null : GetLevelInfo(choose(row.nextId));
        }
    }
}
