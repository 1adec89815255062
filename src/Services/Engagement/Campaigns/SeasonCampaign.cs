using Harborbite.Retention.Season;
using Harborbite.Services.Calendar;
using Harborbite.Services.GameServer;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The season pass: in winter a dress of its own, else treasures.</summary>
internal sealed class SeasonCampaign() : Campaign("season")
{
    public override void Announce(Run run, CampaignMail mail) =>
        mail.Add(BattlePassActivity.seasonEvent, new { eventId = run.Id, eventName = SeasonEndpoints.NameOf(run) });
}
