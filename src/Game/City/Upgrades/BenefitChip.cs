/*
 * Fills one chip of a card from an upgrade and one of its benefits, with the icon chosen by the
 * upgrade's id and the kind of benefit.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.City.Upgrades;

/// <summary>On a card, a number as it is now and as the next step makes it.</summary>
public sealed class BenefitChip : Component
{
    [Child("Icon")] private readonly Image icon = null!;
    [Child("Now")] private readonly Label now = null!;
    [Child("Arrow")] private readonly Node arrow = null!;
    [Child("Next")] private readonly Label next = null!;

    public void Show(Upgrade upgrade, (UpgradeBenefitItem.EBenefit Kind, int Now, int Other) benefit)
    {
        icon.Sprite = UpgradeBenefitItem.IconOf(upgrade.Row.id, benefit.Kind);
        now.Text = UpgradeBenefitItem.AmountOf(benefit.Kind, benefit.Now);
        next.Text = UpgradeBenefitItem.AmountOf(benefit.Kind, benefit.Other);
        // At the top level there is no next step, so only the present number stays visible.
        arrow.Active = !upgrade.IsAtMax;
        next.Node.Active = !upgrade.IsAtMax;
    }
}
