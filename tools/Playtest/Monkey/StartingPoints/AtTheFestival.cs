using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>On the festival's map, somewhere on its path, with the gift boxes on the way still closed.</summary>
public sealed class AtTheFestival : IStartingPoint
{
    private const int Levels = 26;

    public string Name => "festival";

    public void Reach(GameDriver game) => game.EnterFestival(Enumerable.Range(1, new Random(game.Options.Seed).Next(Levels)));
}
