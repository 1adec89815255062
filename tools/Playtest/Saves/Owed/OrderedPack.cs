using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>A pack of diamonds that the store has sold.</summary>
public sealed class OrderedPack : IOwed
{
    public string Name => "an ordered pack";

    /// <summary>The smallest pack, with the bonus for the first one.</summary>
    public int Due => 30;

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public bool IsSent => true;

    public void Approach(GameDriver game)
    {
        game.EnterBareCity(new LevelStart(22));
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle("diamond_pack1/BuyBtn");
    }

    public void Earn(GameDriver game) => game.Tap(GameDriver.PayButton);
}
