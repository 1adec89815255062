using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>On the festival's map, somewhere on its path, with the gift boxes on the way still closed.</summary>
public sealed class AtTheFestival : IStartingPoint
{
    public string Name => "festival";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        List<int> levels = [.. FestivalWays.AllLevels];
        game.EnterFestival(levels.Take(new Random(game.Options.Seed).Next(levels.Count)));
    }
}
