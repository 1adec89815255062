/*
 * Offers the gold ticket and lists what it would give. Fill shows the goods and the price, Buy
 * starts the payment, and OnBought records the ticket and shows the result. The panel may be gone
 * when the payment answers, so OnBought touches it only through Alive.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.Retention.Season;

/// <summary>Sells the gold ticket: what it pays at once, and what waits on the stages reached, or before the first, on all.</summary>
public sealed class BattlePassPurchaseDialog : StandardPanel
{
    [Child("BG/Picture")] private readonly Image picture = null!;
    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/Card/Now")] private readonly Node now = null!;
    [Child("BG/Items/Viewport/Content")] private readonly Node Content = null!;
    [Child("BG/Price")] private readonly SalePrice price = null!;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public void Buy()
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        // The sale can end while the panel is open, so it is checked again at the click.
        if (!Season.IsTicketOnSale)
        {
            Close();
            return;
        }
        price.Disable();
        string name = LanguageManager.Instance.GetText(TextIds.GoldTicket);
        PurchaseManager.OnPurchaseClicked(BattlePassActivity.GoldTicket, OnBought, banDialog: false, picture, name, giftImage: null);
    }

    protected override void Fill()
    {
        if (Season.Ladder is not { } ladder)
            return;
        int reached = Season.GetBattlePassCurLevel();
        // With the chest at 30, a player on stage 12 sees the sum of stages 0 to 12; one on stage
        // 0 or on the last ordinary stage, 29, sees 0 to 30.
        int last = reached == 0 || reached == ladder.Last ? ladder.Chest : reached;
        description.Text = LanguageManager.Instance.GetText(reached == 0 ? TextIds.GoldTicketHolds : TextIds.GoldTicketOpens);
        ItemList.Show(now, [BattlePassActivity.PaidWithTicket]);
        ItemList.Show(
            Content, Reward.Sum(Enumerable.Range(0, last + 1).SelectMany(stage => ladder.RewardsOf(stage, isTicket: true))),
            city: PlayerRuntimeData.CanSelectWorld());
        price.Show(BattlePassActivity.GoldTicket, discount: 0);
    }

    private void OnBought(bool isSuccess, string info, int giftID)
    {
        if (!isSuccess)
        {
            // Brings back the price that Buy disabled, so that the player can try again.
            this.Alive()?.price.Show(BattlePassActivity.GoldTicket, discount: 0);
            return;
        }
        // Done whether or not the panel still lives, as the ticket is paid for.
        Payment paid = Season.BuyBattlePassTicks();
        BuyResultDialog.Shown?.ShowItems(paid, LanguageManager.Instance.GetText(TextIds.GoldTicketWaits));
        this.Alive()?.Close();
    }
}
