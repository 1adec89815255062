using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Offers;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The welcome offer, which has no days: the game starts its clock when the player has come far enough.</summary>
internal sealed class WelcomeCampaign() : Campaign("welcome")
{
    public override Run Choose() => new(new LiveRunInfo { kind = Kind }, 1, DateTime.UnixEpoch, DateTime.MaxValue);

    public override void Announce(Run run, CampaignMail mail)
    {
        SalePackInfo pack = PackMail.Of(Kind)[0];
        mail.Add(WelcomeOffer.welcomeSale, new
        {
            missionUID = Common.DefNoticeGiftUnlockLevelUID,
            durationInSeconds = Common.DefNoticeGiftCdTime,
            productName = pack.product,
            pack.discount,
            rewards = pack.Rewards(),
        });
    }
}
