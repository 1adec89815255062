using Harborbite.ConfigureTable;
using Harborbite.Core.Features;

namespace Harborbite.Tests;

/// <summary>A feature that notes down what it hears.</summary>
public sealed class ListeningFeature : Feature
{
    public List<string> Moments { get; } = [];

    public List<LevelOutcome> Outcomes { get; } = [];

    public List<(Enum Task, int Amount)> Deeds { get; } = [];

    public override void LevelBegan(LevelInfo level) => Moments.Add(nameof(LevelBegan));

    public override void LevelEnded(LevelOutcome outcome)
    {
        Moments.Add(nameof(LevelEnded));
        Outcomes.Add(outcome);
    }

    public override void MapEntered(int city) => Moments.Add(nameof(MapEntered));

    /// <summary>Has news for every map, and notes down when they come up.</summary>
    public override MapNews GetNews() => new(NewsKind.Request, () => Moments.Add(nameof(MapNews)));

    public override void TaskProgressed(Enum task, int amount) => Deeds.Add((task, amount));
}
