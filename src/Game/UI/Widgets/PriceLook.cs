using Harborbite.Engine.Text;

namespace Harborbite.UI.Widgets;

/// <summary>The one look of prices, which all stand on green buttons.</summary>
public static class PriceLook
{
    private static readonly Color leaf = Color.Rgb(0x2A6A20), alarm = Color.Rgb(0x9C1C1A);

    /// <summary>An amount that the player does not have is yellow on red. Its button still leads to more.</summary>
    public static void MarkPrice(this Label amount, bool isAffordable) =>
        (amount.Color, amount.Outline) = isAffordable ? (Color.White, leaf) : (Global.NotEnoughMoney, alarm);
}
