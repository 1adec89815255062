using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Kitchen.Description;

namespace Harborbite.Playtest.Driving;

/// <summary>Finds the kitchens that the content has, and levels in which to see them.</summary>
public static class KitchenLevels
{
    private const int LastRestaurant = 999;

    /// <summary>The restaurants that have a kitchen, in the running game.</summary>
    public static List<int> Restaurants =>
        [.. Enumerable.Range(1, LastRestaurant).Where(number => Assets.Exists<KitchenDescription>(KitchenDescription.PathOf(number)))];

    /// <summary>The kitchens, read in a game of their own.</summary>
    public static List<KitchenDescription> ReadAll()
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => { } });
        return Restaurants.ConvertAll(KitchenDescription.Of);
    }

    /// <summary>
    /// A level of a restaurant, from its first at 0 to its last at 1. One whose levels are not written yet borrows those of the first city.
    /// </summary>
    public static LevelStart Of(int restaurant, double progress = 1)
    {
        var all = CDManager.Table<LevelInfoTable>().Rows;
        var levels = all.FindAll(level => level.region == restaurant);
        if (levels is [])
        {
            int opening = KitchenDescription.Of(restaurant).Devices.Min(device => device.From);
            levels = all.FindAll(level => level.cityId == 1 && level.lvl >= opening);
        }
        LevelInfo chosen = levels[Math.Min(levels.Count - 1, (int)(progress * levels.Count))];
        return new LevelStart(chosen.lvl, chosen.subLvl, chosen.cityId) { Restaurant = restaurant };
    }
}
