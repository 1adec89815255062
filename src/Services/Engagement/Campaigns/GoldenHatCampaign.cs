/*
 * Announces a golden hat run by its id and end alone, with the end taken from EndOf, not straight
 * from the run.
 */
using Harborbite.Events.GoldenHat;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The golden hat.</summary>
internal sealed class GoldenHatCampaign() : ContestCampaign("goldenhat")
{
    public override void Announce(Run run, CampaignMail mail) =>
        mail.Add(GoldenHatActivity.goldenHatEvent, new { eventId = run.Id, endDate = EndOf(run) });
}
