using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>A nap in the bed, which brings a heart as often a day as the bed can be used.</summary>
public sealed class HomeBedDialog : StandardDialog
{
    [Child("BG/Heart")] private readonly Node heart = null!;
    [Child("BG/EnterBtn")] private readonly Button enterBtn = null!;
    [Child("BG/TomorrowTxt")] private readonly Node tomorrowTxt = null!;

    private static YachtItemManager Furniture => YachtItemManager.Instance;

    public void Nap() => CloseAfter(() =>
    {
        if (Furniture.Use(Furniture.UsedItem))
            Wallet.Pay([new(Reward.Hearts, 1)], Flight.From(heart));
    });

    protected override void Fill()
    {
        enterBtn.Node.Active = Furniture.UsesLeft(Furniture.UsedItem) > 0;
        tomorrowTxt.Active = !enterBtn.Node.Active;
    }

    protected override void Closing() => Furniture.OnListenLeaveUsingYachtItem();
}
