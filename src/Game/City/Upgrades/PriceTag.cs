using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI.Widgets;

namespace Harborbite.City.Upgrades;

/// <summary>A price in gold, diamonds or both. An amount that the player does not have stands out.</summary>
public sealed class PriceTag : Component
{
    [Child("coinImg")] private readonly Image coinImg = null!;
    [Child("GoldsTxt")] private readonly Label goldsTxt = null!;
    [Child("diamondImg")] private readonly Node diamondImg = null!;
    [Child("diamondTxt")] private readonly Label diamondTxt = null!;
    private (int Gold, int Diamonds) price;

    public void Show(int gold, int diamonds)
    {
        price = (gold, diamonds);
        goldsTxt.Text = $"{gold}";
        diamondTxt.Text = $"{diamonds}";
        coinImg.Sprite = ItemIcons.Gold();
        coinImg.Node.Active = gold > 0 || diamonds == 0;
        goldsTxt.Node.Active = gold > 0 || diamonds == 0;
        diamondImg.Active = diamonds > 0;
        diamondTxt.Node.Active = diamonds > 0;
        RefreshCostColor();
    }

    // The shop, videos and other purchases all change the purse while a price is shown.
    protected override void Update(float seconds) => RefreshCostColor();

    private void RefreshCostColor()
    {
        goldsTxt.MarkPrice(PlayerRuntimeData.PlayerGolds() >= price.Gold);
        diamondTxt.MarkPrice(PlayerRuntimeData.PlayerDiamons() >= price.Diamonds);
    }
}
