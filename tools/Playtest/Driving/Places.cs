using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Kitchen.Description;

namespace Harborbite.Playtest.Driving;

/// <summary>The cities and kitchens that the game has, for checks that visit them all.</summary>
public static class Places
{
    private const int LastRestaurant = 999;

    private static List<LevelInfo> Levels => CDManager.Table<LevelInfoTable>().Rows;

    /// <summary>Takes something out of the tables of a game of its own, so none may be running on this thread.</summary>
    public static T Read<T>(Func<T> fromTables)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        return fromTables();
    }

    /// <summary>Reads a sequence to its end while that game still runs.</summary>
    public static List<T> ReadList<T>(Func<IEnumerable<T>> question) => Read(() => question().ToList());

    public static IEnumerable<int> Cities() => Levels.Select(level => level.cityId).Distinct().Where(MainSceneManager.CanShow);

    /// <summary>The levels that introduce a booster. They wait until the player has taken the first few of it.</summary>
    public static IEnumerable<(int City, int Level)> Gifts() => Levels
        .Where(level => level.lvl > 1 && CDManager.Table<BoosterInfoTable>().GetItemFromUnlockLevel(level.id) is not null)
        .Select(level => (level.cityId, level.lvl));

    /// <summary>The restaurants that have a kitchen, also those whose levels are not written yet.</summary>
    public static List<int> Restaurants() =>
        [.. Enumerable.Range(1, LastRestaurant).Where(number => Assets.Exists<KitchenDescription>(KitchenDescription.PathOf(number)))];

    /// <summary>By restaurant. There every device and ingredient has arrived.</summary>
    public static Dictionary<int, LevelStart> LastLevelOfEachKitchen() => Restaurants().ToDictionary(each => each, each => LevelOf(each));

    /// <summary>A level of a restaurant, from its first at 0 to its last at 1. One without levels borrows the first city's.</summary>
    public static LevelStart LevelOf(int restaurant, double progress = 1)
    {
        var levels = CDManager.Table<LevelInfoTable>().RegionLevelInfos.GetValueOrDefault(restaurant, []);
        if (levels is [])
        {
            int opening = KitchenDescription.Of(restaurant).Devices.Min(device => device.From);
            levels = Levels.FindAll(level => level.cityId == 1 && level.lvl >= opening);
        }
        LevelInfo chosen = levels[Math.Min(levels.Count - 1, (int)(progress * levels.Count))];
        return new LevelStart(chosen.lvl, chosen.subLvl, chosen.cityId) { Restaurant = restaurant };
    }
}
