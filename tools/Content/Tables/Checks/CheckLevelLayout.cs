/*
 * Checks the id of every level row, then groups the city levels by city and main level. Nothing is
 * sorted on the way, so the order of the rows is itself under test. The first row of each main
 * level stands for it in the count from 1 and in CheckRestaurants, which compares the levels with
 * the CityInfo rows.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>A city's main levels run from 1 without gaps, three rows each, through its restaurants in their order.</summary>
public sealed class CheckLevelLayout : TableCheck
{
    protected override void Check()
    {
        foreach (var row in Rows<LevelInfo>())
            Require(
                row.id == LevelInfoTable.MakeLevelID(row.region, row.lvl, row.subLvl), row, "the id does not fit region, lvl and subLvl");

        foreach (var city in CityLevels.GroupBy(row => row.cityId))
        {
            var levels = city.GroupBy(row => row.lvl).ToList();
            foreach (var level in levels)
            {
                Require(level.Select(row => row.subLvl).SequenceEqual([1, 2, 3]) && level.DistinctBy(row => row.region).Count() == 1,
                    level.First(), "a main level has the sub-levels 1, 2 and 3 in this order, in one restaurant");
            }
            RequireCounted(levels.Select(Enumerable.First), row => row.lvl, "the main levels of a city");
            Require(levels.Count >= LevelInfoTable.TicketsPerCity, city.Last(),
                $"a city needs {LevelInfoTable.TicketsPerCity} main levels, since it counts for as many tickets");
            CheckRestaurants(city.Key, [.. levels.Select(Enumerable.First)]);
        }
    }

    private void CheckRestaurants(int city, List<LevelInfo> levels)
    {
        // A main level opens a restaurant when its region differs from that of the level before.
        // Regions 4, 4, 5, 4 give the openings 4, 5, 4, so a restaurant in two pieces appears
        // twice and does not match a list that names it once.
        var openings = levels.Where((row, index) => index == 0 || levels[index - 1].region != row.region).ToList();
        foreach (var opening in openings)
            Require(opening.lvl % LevelInfoTable.LevelsPerBlock == 1, opening, "a restaurant begins at a main level that ends in 1");

        // A city without a CityInfo row gives an empty list, which fails below because there is at
        // least one opening.
        var listed = Rows<CityInfo>().Where(row => row.id == city).SelectMany(row => row.regions, (_, region) => region.id).ToList();
        Require(openings.Select(row => row.region).SequenceEqual(listed), levels[0],
            $"the levels run through the city's restaurants, each in one piece: {string.Join(", ", listed)}");
    }
}
