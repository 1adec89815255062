/*
 * Feeds the state, remaining time and reward flag of the static GrowthPackageDataMgr into the base
 * class's Refresh, and opens the package's panel on a click.
 */
using Harborbite.UI;
using static Harborbite.Offers.GrowthPackageDataMgr;

namespace Harborbite.Events.Map;

/// <summary>The growth package on the map.</summary>
public sealed class GrowthPackageEntry : EventEntry
{
    public override bool IsOffered => CheckGrowthPackageState();

    protected override int? SecondsLeft => (int)LeftTime.TotalSeconds;

    protected override bool HasPrize => HasReward;

    public override void Enter() => UIManager.OpenPanel(Common.GrowthPackagePanel);
}
