/*
 * Announces a fruit run with its id, start and end; for an owed run that is over, EndOf gives a
 * day from now.
 */
using Harborbite.Events.FruitRun;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The fruit run.</summary>
internal sealed class FruitRunCampaign() : ContestCampaign("fruitrun")
{
    public override void Announce(Run run, CampaignMail mail) => mail.Add(
        FruitRunDataMgr.fruitRunEvent, new { eventId = run.Id, startTime = CampaignMail.Date(run.Start), endTime = EndOf(run) });
}
