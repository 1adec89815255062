using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>A pack of diamonds that the store has sold.</summary>
public sealed class OrderedPack : OwedDiamonds
{
    public override string Name => "an ordered pack";

    /// <summary>The smallest pack, with the bonus for the first one.</summary>
    public override int Due => 30;

    public override void Earn(GameDriver game) => game.Tap(GameDriver.PayButton);

    protected override void Prepare(GameDriver game)
    {
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle("diamond_pack1/BuyBtn");
    }
}
