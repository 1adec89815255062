/*
 * Asks the player to confirm a purchase and passes the yes or no to the caller's callback. Ask
 * opens the window, and Fill takes the callback from its arguments. Whichever of Confirm, Closing
 * and Destroyed answers first uses that callback up.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online.Outside;
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>The window of the local store, which says that nothing is charged. However it goes away, it answers once.</summary>
public sealed class StoreDialog : StandardDialog
{
    [Child("BG/Product/Picture")] private readonly Image picture = null!;
    [Child("BG/Product/NameTxt")] private readonly Label nameText = null!;
    [Child("BG/Product/PriceTxt")] private readonly Label priceText = null!;
    private Action<bool>? answer;

    public static void Ask(StoreProduct product, Action<bool> answer)
    {
        // A second request is refused while the window is open, so the callback waiting there is
        // not replaced.
        if (UIManager.CheckPanelOpeningByName(Common.StoreDialog))
            answer(false);
        else
            UIManager.Open(new Args(product, answer));
    }

    public void Confirm() => CloseAfter(() => Answer(true));

    protected override void Fill()
    {
        Args args = Given<Args>()!;
        StoreProduct product = args.Product;
        answer = args.Answer;
        // Without an open result dialog the present picture stays and the product's id serves as
        // the name.
        BuyResultDialog? item = UIManager.GetExistencePanelByName<BuyResultDialog>(Common.BuyResultDialog);
        picture.Sprite = item?.ItemPicture ?? picture.Sprite;
        nameText.Text = item?.ItemName ?? product.Id;
        priceText.Text = product.PriceText;
    }

    protected override void Closing() => Answer(false);

    protected override void Destroyed()
    {
        base.Destroyed();
        Answer(false);
    }

    private void Answer(bool isConfirmed)
    {
        // Emptied before the call, so a callback that leads back here finds null and is not run
        // twice.
        Action<bool>? waiting = answer;
        answer = null;
        waiting?.Invoke(isConfirmed);
    }

    public sealed record Args(StoreProduct Product, Action<bool> Answer) : PanelArgs(Common.StoreDialog);
}
