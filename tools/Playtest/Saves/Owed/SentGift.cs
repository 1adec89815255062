using Harborbite.Gifts;
using Harborbite.Online.Gifts;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>Diamonds that somebody has sent, and that the player takes out of the panel with the gifts.</summary>
public abstract class SentGift : IOwed
{
    public abstract string Name { get; }

    public abstract int Due { get; }

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public bool IsSent => true;

    public virtual void Approach(GameDriver game)
    {
        Fetch(game);
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        CompensationGiftPanel.OpenNext(null);
        game.Seconds(1);
    }

    public void Earn(GameDriver game) => game.Tap("CompensationGiftPanel/BG/EnterBtn");

    public void Take(GameDriver game)
    {
        Fetch(game);
        if (!PushGiftManager.Instance.IsHaveEffectiveGift())
            return;
        CompensationGiftPanel.OpenNext(null);
        game.Seconds(1);
        Earn(game);
    }

    /// <summary>Goes to where the gift can be opened.</summary>
    protected abstract void Fetch(GameDriver game);
}
