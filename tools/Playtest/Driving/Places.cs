using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Playtest.Driving;

/// <summary>The cities and kitchens that the game has, for checks that visit them all.</summary>
public static class Places
{
    private static List<LevelInfo> Levels => CDManager.Table<LevelInfoTable>().Rows;

    /// <summary>Asks a game of its own, so none may be running on this thread.</summary>
    public static List<T> Ask<T>(Func<IEnumerable<T>> question)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        return [.. question()];
    }

    public static IEnumerable<int> Cities() =>
        Levels.Select(level => level.cityId).Distinct().Where(city => Scenes.Exists(Common.GetCitySceneName(city)));

    /// <summary>By restaurant. There every device and ingredient has arrived.</summary>
    public static Dictionary<int, LevelStart> LastLevelOfEachKitchen() => Levels.GroupBy(level => level.region)
        .Where(levels => Scenes.Exists(Common.GameScenePreName + levels.Key))
        .Select(levels => levels.Last())
        .ToDictionary(last => last.region, last => new LevelStart(last.lvl, last.subLvl, last.cityId));
}
