using Harborbite.ConfigureTable;
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>Sells hearts.</summary>
[NotYet]
public sealed class EnergyBuyPanel : WinBase
{
    public void SetCloseCallback(Action? callback)
    {
    }
}
