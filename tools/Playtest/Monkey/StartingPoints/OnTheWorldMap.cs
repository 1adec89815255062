using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>Before the globe, with the ship in some city and the way on open or not.</summary>
public sealed class OnTheWorldMap : IStartingPoint
{
    private const int MostGold = 500;

    public string Name => "world-map";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        var random = new Random(game.Options.Seed);
        int city = random.Next(1, Places.Cities().Count());
        int keys = CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city) - random.Next(2);
        game.EnterWorldMap(keys, random.Next(MostGold), city);
    }
}
