/*
 * Offers the booster bar's calls with empty bodies, so a call changes neither the customer nor the
 * buttons.
 */
using Harborbite.Level.Customers;
using Harborbite.UI;

namespace Harborbite.LevelUI;

/// <summary>The booster bar of a level.</summary>
[NotYet]
public sealed class InteractionPanel : WinBase
{
    public void UseCandySingle(Customer customer, bool isCandy)
    {
    }

    public void AllPropBtnCanUse(bool canUse)
    {
    }

    public void ChangeTipBtnStatus(int count)
    {
    }

    public void ChangeOnlyDrinkBtnStatus(bool canUse)
    {
    }
}
