using Harborbite.Items;
using Harborbite.StatusBar;

namespace Harborbite.Home;

/// <summary>The status bar of the yacht: that of the maps, with the yacht's own gold.</summary>
public sealed class HomePlayerInfo : PlayerInfoPanel
{
    protected override int GoldItem => Reward.YachtGold;
}
