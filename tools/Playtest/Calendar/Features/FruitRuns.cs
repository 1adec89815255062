/*
 * Adds to the common contest rounds what a fruit run needs: choosing a racer, joining late and
 * noticing a reward that came unasked. TryAnswer picks the racer while the choice is open and
 * leaves other panels to the base class. Visit lets the base class look for a result first and
 * then opens a run that still waits for the player.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Events.Contests;
using Harborbite.Events.FruitRun;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Runs in every fruit run: the banana, for luck.</summary>
public sealed class FruitRuns : ContestRounds
{
    private const string Racer = $"{Common.FruitRunPanel}/BG/SelectPlayerPanel/Bg/Players/6";
    private const string Go = $"{Common.FruitRunPanel}/BG/SelectPlayerPanel/Bg/ComformButton";

    protected override EventActivityBaseManager Contest => FruitRunDataMgr.Instance;

    protected override string Entry => "FruitRunBtn";

    protected override string Result => $"{Common.FruitRunPanel}/BG/Result/ClaimButton";

    public override bool TryAnswer(string panel, LivePlayer player)
    {
        // Only counts the income. The panel itself still goes on to the base class below.
        if (panel == Common.RewardsPanel)
            CountLateReward(player);
        if (panel != Common.FruitRunPanel || !player.Game.CanTap(Racer))
            return base.TryAnswer(panel, player);
        player.Game.Tap(Racer);
        player.Game.Frames(2);
        player.Game.Tap(Go);
        return true;
    }

    /// <summary>The invitation comes up once. A player who could not take it then joins later, from the map.</summary>
    public override void Visit(LivePlayer player)
    {
        base.Visit(player);
        // Offline, or once he has joined, there is nothing to open. Otherwise the tap brings up
        // the run's panels, which TryAnswer knows how to answer.
        if (Contest.GetActivityStatus() != EventActivityStatus.isWaitRegister || CheckNetwork.IsOffline || !player.Game.CanTap(Entry))
            return;
        player.Game.TapAndSettle(Entry);
        player.Settle();
    }
}
