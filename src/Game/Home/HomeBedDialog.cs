using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>A nap in the bed, which brings a heart as often a day as the bed can be used. With full hearts nobody is tired.</summary>
public sealed class HomeBedDialog : StandardDialog
{
    [Child("BG/Heart")] private readonly Node heart = null!;
    [Child("BG/EnterBtn")] private readonly Button enterBtn = null!;
    [Child("BG/TomorrowTxt")] private readonly UIText awakeTxt = null!;

    private static YachtItemManager Furniture => YachtItemManager.Instance;

    public void Nap() => CloseAfter(() =>
    {
        if (PlayerRuntimeData.HasRoomForHearts && Furniture.TryUse(Furniture.UsedItem))
            Wallet.Pay([new(Reward.Hearts, 1)], Flight.From(heart));
    });

    /// <summary>While it is open, the last heart may come back by itself, or a new day begin.</summary>
    protected override void Fill() => EverySecond(OfferNap);

    protected override void Closing() => Furniture.OnListenLeaveUsingYachtItem();

    private void OfferNap()
    {
        bool isUsable = Furniture.UsesLeft(Furniture.UsedItem) > 0;
        bool canNap = isUsable && PlayerRuntimeData.HasRoomForHearts;
        enterBtn.Node.Active = canNap;
        awakeTxt.Node.Active = !canNap;
        awakeTxt.ChangeKey(isUsable ? TextIds.HeartsAreFull : TextIds.SleepAgainTomorrow);
    }
}
