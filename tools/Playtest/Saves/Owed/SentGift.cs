using Harborbite.Gifts;
using Harborbite.Online.Gifts;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>Diamonds that somebody has sent, and that the player takes out of the panel with the gifts.</summary>
public abstract class SentGift : OwedDiamonds
{
    public override void Earn(GameDriver game) => game.Tap("CompensationGiftPanel/BG/EnterBtn");

    public override void Take(GameDriver game)
    {
        GoToMap(game);
        if (!PushGiftManager.Instance.IsHaveEffectiveGift())
            return;
        Prepare(game);
        Earn(game);
    }

    protected override void Prepare(GameDriver game)
    {
        CompensationGiftPanel.OpenNext(null);
        game.Seconds(1);
    }
}
