using Harborbite.ConfigureTable;

namespace Harborbite.Tests.Config;

/// <summary>
/// Small tables for tests. Put one in place with <c>CDManager.Put(new BoosterInfoTable { Rows = [new() { id = 100101 }] })</c>;
/// <c>CDManager.Load()</c> loads the game's real ones.
/// </summary>
internal static class Fixtures
{
    /// <summary>
    /// Puts cities and their levels in place, each city given as the level counts of its restaurants, which are numbered through from 1.
    /// Every level has its key on sub-level 1 and its ticket on sub-level 2, and every tenth is followed by a gate.
    /// </summary>
    public static LevelInfoTable PutCities(params int[][] cities)
    {
        var cityTable = new CityInfoTable();
        var levels = new LevelInfoTable();
        var restaurant = 0;
        foreach (var levelCounts in cities)
        {
            var city = new CityInfo { id = cityTable.Rows.Count + 1 };
            cityTable.Rows.Add(city);
            var level = 0;
            foreach (var count in levelCounts)
            {
                city.regions.Add(new Region { id = ++restaurant, exchangeRate = 10, combo = [.. CityInfoTable.activityCombos] });
                for (var i = 0; i < count; i++)
                    levels.Rows.AddRange(MainLevel(city.id, restaurant, ++level));
            }
        }
        CDManager.Put(cityTable);
        return CDManager.Put(levels);
    }

    public static IEnumerable<LevelInfo> MainLevel(int city, int restaurant, int level) =>
        Enumerable.Range(1, 3).Select(sub => new LevelInfo
        {
            id = LevelInfoTable.MakeLevelID(restaurant, level, sub),
            cityId = city,
            region = restaurant,
            lvl = level,
            subLvl = sub,
            goldCardsNeeded = level % 10 == 1 ? level - 1 : 0,
            grindGroup = (level + 9) / 10,
            goals = { gold = 100 },
            limits = { timer = 60 },
            rewards = { goldCard = sub == 1 ? 1 : 0, star = sub == 2 ? 1 : 0 },
        });
}
