using Harborbite.Playtest.Clicks;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Evening;

namespace Harborbite.Tests.Core;

public sealed class LeftScenesTests
{
    /// <summary>Whoever remembers one object of a scene keeps all of it, with its pictures.</summary>
    [Fact]
    public void No_scene_stays_in_memory_when_it_was_left()
    {
        using var game = new GameDriver();
        List<(string Name, WeakReference Scene)> left = [];
        Scenes.Unloaded += scene => left.Add((scene.Name, new WeakReference(scene)));
        game.WaitForTitle();

        string[] places = ["city-2", "kitchen-5", "yacht-1", "festival", "festival-deck", "world", "city-1"];
        List<Stop> stops = new Tour(game).Stops();
        foreach (string place in places)
        {
            stops.Single(stop => stop.Name == place).Arrive();
            game.Seconds(1);
            Click(game);
        }
        stops[0].Arrive();
        game.Seconds(1);
        GC.Collect();

        Assert.True(left.Count > places.Length);
        Assert.Empty(left.Where(scene => scene.Scene.IsAlive).Select(scene => scene.Name));
    }

    /// <summary>On its own, so that the test itself remembers nothing.</summary>
    private static void Click(GameDriver game)
    {
        foreach ((_, Vector2 middle) in Spot.ButtonsInReach().Take(1))
            game.TapAt(middle);
    }
}
