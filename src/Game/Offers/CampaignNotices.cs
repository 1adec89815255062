using Harborbite.Engagement;

namespace Harborbite.Offers;

/// <summary>Shows on the map the pictures that campaigns have sent for no feature in particular.</summary>
public sealed class CampaignNotices : Offer<CampaignNotices>
{
    protected override Action? GetShowIfDue() =>
        DDNAManager.GetAllNoticeImgMsgList().Count > 0 ? DDNAManager.CheckAndOpenNoticeImgMsg : null;
}
