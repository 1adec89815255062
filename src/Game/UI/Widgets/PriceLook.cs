using Harborbite.Engine.Text;

namespace Harborbite.UI.Widgets;

/// <summary>The one look of prices, which all stand on green buttons.</summary>
public static class PriceLook
{
    private static readonly Color greenOutline = Color.Rgb(0x2A6A20);
    private static readonly Color redOutline = Color.Rgb(0x9C1C1A);

    /// <summary>An amount that the player does not have is yellow on red. Its button still leads to more.</summary>
    public static void MarkPrice(this Label amount, bool isAffordable)
    {
        amount.Color = isAffordable ? Color.White : Global.NotEnoughMoney;
        amount.Outline = isAffordable ? greenOutline : redOutline;
    }
}
