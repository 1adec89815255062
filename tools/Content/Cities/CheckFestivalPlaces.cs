using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Checks;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Cities;

/// <summary>Each level of a festival has its button on the map, and each gift its box.</summary>
public sealed class CheckFestivalPlaces : TableCheck
{
    protected override void Check()
    {
        foreach ((FestivalDescription festival, string file) in Build.Shared<FestivalDescriptions>())
        {
            // A map may be drawn before its kitchen is there; until then nobody is led to it.
            var levels = Sources.Table<ActivityLevelInfoTable>().Rows.Where(level => level.cityId == festival.Id).ToList();
            if (levels is [])
                continue;
            if (levels.Count != festival.Level.Count)
                Build.Fault(new SourcePlace(file), $"the festival has {levels.Count} levels, and the map {festival.Level.Count}");
            foreach (LevelInfo level in levels)
            {
                bool hasBox = festival.Level.ElementAtOrDefault(level.lvl - 1)?.Gift is not null;
                bool hasTreasure = level.treasureId > 0;
                Require(hasBox == hasTreasure, level, "a level has a gift box on the map exactly if it has a treasure");
            }
        }
    }
}
