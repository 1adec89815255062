/*
 * Fills the result dialog before opening it; the item's picture and name are handed over
 * separately, through SetItem, before the outcome is shown.
 */
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>Tells the player how a purchase has ended.</summary>
public static class PurchaseOutcome
{
    extension(Common)
    {
        public static void OpenCommPurchaseDialog(bool isSuccess, bool isCancelled = false)
        {
            UIManager.GetPanelByName<BuyResultDialog>(Common.BuyResultDialog)?.FillInfo(isSuccess, isCancelled);
            UIManager.OpenPanel(Common.BuyResultDialog);
        }
    }
}
