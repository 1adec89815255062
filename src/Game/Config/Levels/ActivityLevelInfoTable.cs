namespace Harborbite.ConfigureTable;

/// <summary>The levels of the festival map. The loader merges them into <see cref="LevelInfoTable"/>.</summary>
public sealed class ActivityLevelInfoTable : LevelTable
{
    /// <summary>Here the sub-level counts from 0.</summary>
    public override LevelInfo GetLevelInfo(int city, int level, int subLevel)
    {
        var row = CityLevelInfos[city][level][subLevel];
        row.levelType = (int)LevelType.LT_ActivityMap;
        return row;
    }

    public List<int>? GetLevelNextID(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).nextId;
}
