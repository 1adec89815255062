using System.Globalization;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Shop;

namespace Harborbite.Offers;

/// <summary>A button with the store's price, below the higher one that is struck out. It can be clicked once the price is known.</summary>
public sealed class SalePrice : Component
{
    [Child("OldPrice")] private readonly Label oldPrice = null!;
    [Child("BuyBtn")] private readonly Button buy = null!;
    [Child("BuyBtn/Text")] private readonly Label price = null!;

    public void Show(string product, int discount)
    {
        Disable();
        price.Text = "…";
        PurchaseManager.AddProductInitializePurchase(product, () => this.Alive()?.ShowPrice(product, discount));
    }

    /// <summary>Takes no clicks until the price is shown anew.</summary>
    public void Disable()
    {
        buy.Interactable = false;
        oldPrice.Node.Active = false;
    }

    private void ShowPrice(string product, int discount)
    {
        PurchaseManager.GetProductPriceAndText(product, out string? text, out decimal amount);
        if (text is null)
            return;
        price.Text = text;
        buy.Interactable = true;
        bool isDiscounted = discount is > 0 and < 100;
        oldPrice.Node.Active = isDiscounted;
        if (isDiscounted)
            oldPrice.Text = Reprice(text, amount, Math.Ceiling(amount * 100 / (100 - discount)) - 0.01m);
    }

    /// <summary>The store's text with another amount, whichever decimal sign the store has used.</summary>
    private static string Reprice(string text, decimal amount, decimal other)
    {
        string shown = amount.ToString(CultureInfo.InvariantCulture);
        string wanted = other.ToString(CultureInfo.InvariantCulture);
        return text.Replace(shown, wanted).Replace(shown.Replace('.', ','), wanted.Replace('.', ','));
    }
}
