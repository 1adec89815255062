using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>Tells how a purchase has ended.</summary>
[NotYet]
public sealed class BuyResultDialog : WinBase
{
    public void FillInfo(bool isSuccess, bool isCancelled)
    {
    }
}
