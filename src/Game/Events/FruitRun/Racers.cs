using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;

namespace Harborbite.Events.FruitRun;

/// <summary>The eight fruits that run, and what they can do.</summary>
internal static class Racers
{
    public const string Waiting = "idle", Jogging = "run1", Sprinting = "run2", Cheering = "cheer", Exhausted = "tired";

    /// <summary>By the numbers that the game server knows.</summary>
    private static IReadOnlyList<string> Names => ["strawberry", "eggplant", "lemon", "pitaya", "pineapple", "radish", "banana", "apple"];

    public static void Show(this Puppet figure, int racer, string clip)
    {
        figure.Rig = Assets.Load<Rig>($"fruit-run/{Names[racer]}");
        figure.Play(clip);
        figure.Advance(0);
    }
}
