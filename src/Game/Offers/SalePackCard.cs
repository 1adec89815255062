/*
 * Draws one pack and carries it through a purchase. Show stores the pack and fills the card, and
 * Buy hands it to PackSeller. Both end in Refresh, which swaps price and bought mark, so Show has
 * to come before Buy.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>The card of a pack, with its goods and its price.</summary>
public sealed class SalePackCard : Component
{
    [Child("Picture")] private readonly Image picture = null!;
    [Child("NameTxt")] private readonly Label nameText = null!;
    [Child("Items")] private readonly Node items = null!;
    [Child("Badge")] private readonly Node badge = null!;
    [Child("Badge/Text")] private readonly Label discount = null!;
    [Child("Price")] private readonly SalePrice price = null!;
    [Child("Bought")] private readonly Node bought = null!;
    private TmSaveData.SalePackData pack;

    public void Show(TmSaveData.SalePackData shown)
    {
        pack = shown;
        nameText.Text = pack.Looks is { } looks ? LanguageManager.Instance.GetText(looks.textId) : "";
        // Without a row or a loadable picture, the sprite already on the card stays.
        picture.Sprite = Assets.TryLoad<Sprite>(pack.Looks?.picture ?? "") ?? picture.Sprite;
        discount.Text = LocalNumbers.Discount(pack.Discount);
        ItemList.Show(items, pack.Goods);
        Refresh();
    }

    public void Buy()
    {
        if (pack.IsBought || Common.OpenCommNetErrorDialog())
            return;
        // Blocks a second click while the order is running.
        price.Disable();
        // The callback also comes after a failed purchase, where Refresh asks for the price again
        // and so reopens the button.
        PackSeller.Buy(pack, picture, nameText.Text, () => this.Alive()?.Refresh());
    }

    private void Refresh()
    {
        bool isBought = pack.IsBought;
        bought.Active = isBought;
        price.Node.Active = !isBought;
        badge.Active = !isBought && pack.Discount > 0;
        if (!isBought)
            price.Show(pack.ProductnName!, pack.Discount);
    }
}
