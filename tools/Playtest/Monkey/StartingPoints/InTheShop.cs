using Harborbite.Analytics;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Shop;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>A player who is short of hearts and diamonds, with the shop open above the map.</summary>
public sealed class InTheShop : IStartingPoint
{
    public string Name => "shop";

    public void Reach(GameDriver game)
    {
        game.EnterCity(keys: 15);
        game.WaitForQuietMap();
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        PlayerRuntimeData.PlayerEnergy(-4);
        ShopPanel.Enter(EShopEnterSource.BUTTON_DIAMOND_HUD);
    }
}
