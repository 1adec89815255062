using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>Back on the first map with the tenth key, which sends the ship to the second restaurant.</summary>
public sealed class OnTheMap : IStartingPoint
{
    public string Name => "map";

    public void Reach(GameDriver game)
    {
        game.EnterCity(keys: 9);
        game.ReturnFromWin(10);
    }
}
