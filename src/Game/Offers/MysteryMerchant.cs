using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.Offers;

/// <summary>The merchant himself, who shows his goods to anybody who clicks him.</summary>
public sealed class MysteryMerchant : Component
{
    [Child] private readonly Button button = null!;

    protected override void Created() => button.Clicked.Add(BeCtrlMysteryShopManager.OpenMysteryMerchPanel);
}
