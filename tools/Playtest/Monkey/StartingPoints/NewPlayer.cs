using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>The very first start, from its first frame.</summary>
public sealed class NewPlayer : IStartingPoint
{
    public string Name => "new";

    public bool Tutorial => true;

    public void Reach(GameDriver game) => game.Frames();
}
