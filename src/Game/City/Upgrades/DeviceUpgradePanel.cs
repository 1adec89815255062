using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>A restaurant's upgrades.</summary>
[NotYet]
public sealed class DeviceUpgradePanel : WinBase
{
    /// <summary>The items that are to be greeted as new.</summary>
    public static List<int> UnlockItemIDs => [];
}
