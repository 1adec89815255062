using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>The yacht, furnished up to some task, with tickets and diamonds for more.</summary>
public sealed class OnTheYacht : IStartingPoint
{
    private const int MaxTasks = 72;

    public string Name => "yacht";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        var random = new Random(game.Options.Seed);
        game.EnterYacht(tasksDone: random.Next(MaxTasks), tickets: 60, floor: random.Next(1, 3));
        PlayerRuntimeData.PlayerDiamons(50);
        PlayerRuntimeData.YachtGolds(300);
    }
}
