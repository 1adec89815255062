using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Checks;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Cities;

/// <summary>A city's buildings open exactly its levels, and each restaurant stands where its levels begin.</summary>
public sealed class CheckCityMaps : TableCheck
{
    protected override void Check()
    {
        foreach ((CityDescription city, string file) in Build.Shared<CityDescriptions>())
        {
            var levels = CityLevels.Where(level => level.cityId == city.Id && level.subLvl == 1).OrderBy(level => level.lvl).ToList();

            // A map may be drawn before its kitchens are there; the world map keeps such a city closed.
            if (levels is [])
                continue;
            int[] opening = [.. levels.Chunk(LevelInfoTable.LevelsPerBlock).Select(block => block[0].region)];
            int[] expected = [.. opening.Select((restaurant, i) => i > 0 && opening[i - 1] == restaurant ? 0 : restaurant)];
            if (levels.Count != city.Levels || !expected.SequenceEqual(city.Building.Select(building => building.Restaurant)))
                Build.Fault(new SourcePlace(file),
                    $"the city's {levels.Count} levels ask for buildings of the restaurants {string.Join(' ', expected)}");
        }
    }
}
