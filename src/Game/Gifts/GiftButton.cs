using Harborbite.Engine.Templates;
using Harborbite.Online.Gifts;

namespace Harborbite.Gifts;

/// <summary>Shows its button on the map for as long as a gift waits in the queue.</summary>
public sealed class GiftButton : Component
{
    [Child("GiftBtn")] private readonly Node button = null!;

    public void OpenGift() => CompensationGiftPanel.OpenNext(closeCallBack: null);

    protected override void Update(float seconds) => button.Active = PushGiftManager.Instance.IsHaveEffectiveGift();
}
