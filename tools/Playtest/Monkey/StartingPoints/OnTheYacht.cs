using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>The yacht, furnished up to some task, with tickets and diamonds for more.</summary>
public sealed class OnTheYacht : IStartingPoint
{
    private const int MostTasks = 24;

    public string Name => "yacht";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        game.EnterYacht(tasksDone: new Random(game.Options.Seed).Next(MostTasks), tickets: 60);
        PlayerRuntimeData.PlayerDiamons(50);
    }
}
