using Harborbite.Online.Gifts;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds that a campaign has sent to this device.</summary>
public sealed class CampaignGift : SentGift
{
    public override string Name => "a campaign's gift";

    public override int Due => 5;

    public override void Approach(GameDriver game)
    {
        PushGiftManager.Instance.AddGiftInfo(new(RewardGiftType.RGT_PushNotificationGift, "", new() { ["100401"] = $"{Due}" }));
        base.Approach(game);
    }
}
