using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>Before the globe, with the ship in some city and the way on open or not.</summary>
public sealed class OnTheWorldMap : IStartingPoint
{
    private const int MaxGold = 500;

    public string Name => "world-map";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        var random = new Random(game.Options.Seed);
        int city = random.Next(1, Places.Cities().Count());
        int keys = CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city) - random.Next(2);

        // Or a restart would send a player of a later city into the very first level.
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
        game.EnterWorldMap(keys, random.Next(MaxGold), city);
    }
}
