using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;

namespace Harborbite.City.Upgrades;

/// <summary>A price in gold, diamonds or both. An amount that the player does not have stands out.</summary>
public sealed class PriceTag : Component
{
    [Child("coinImg")] private readonly Image coinImg = null!;
    [Child("GoldsTxt")] private readonly Label goldsTxt = null!;
    [Child("diamondImg")] private readonly Node diamondImg = null!;
    [Child("diamondTxt")] private readonly Label diamondTxt = null!;

    public void Show(int gold, int diamonds)
    {
        coinImg.Sprite = ItemIcons.Gold();
        coinImg.Node.Active = goldsTxt.Node.Active = gold > 0 || diamonds == 0;
        diamondImg.Active = diamondTxt.Node.Active = diamonds > 0;
        Write(goldsTxt, gold, PlayerRuntimeData.PlayerGolds());
        Write(diamondTxt, diamonds, PlayerRuntimeData.PlayerDiamons());
    }

    private static void Write(Label label, int amount, int held)
    {
        label.Text = $"{amount}";
        label.Color = held < amount ? Global.NotEnoughMoney : Color.White;
    }
}
