using Harborbite.Core.CommonDefine;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Items;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Plays every golden hat, and takes what is in its boxes as soon as they open.</summary>
public sealed class GoldenHats : ContestRounds
{
    protected override EventActivityBaseManager Contest => Hat;

    protected override string Entry => "GoldenHatBtn";

    /// <summary>The boxes that the player has left closed come with the place.</summary>
    protected override IReadOnlyList<Reward> Due => [.. base.Due, .. Hat.ReadyStages.SelectMany(Hat.RewardsOfStage)];

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    public override void Visit(LivePlayer player)
    {
        base.Visit(player);
        while (Hat.IsRunning && Hat.ReadyStages is [var stage, ..] && player.Game.CanTap(Entry))
        {
            player.Game.TapAndSettle(Entry);
            player.Game.Seconds(1.5);
            player.Collect(
                $"box {stage + 1} of the golden hat", Hat.RewardsOfStage(stage),
                () => player.Game.Tap($"{Common.ScoreRankDialog}/BG/Stages/Box{stage + 1}"));
        }
    }
}
