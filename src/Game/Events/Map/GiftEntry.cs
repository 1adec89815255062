using Harborbite.Gifts;
using Harborbite.Online.Gifts;

namespace Harborbite.Events.Map;

/// <summary>A gift that was sent to the player and waits in the queue.</summary>
public sealed class GiftEntry : EventEntry
{
    public override bool IsOffered => PushGiftManager.Instance.IsHaveEffectiveGift();

    protected override bool HasPrize => true;

    public override void Enter() => CompensationGiftPanel.OpenNext(closeCallBack: null);
}
