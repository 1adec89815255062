using Harborbite.Events.Festival;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>
/// The winter festival: its map, its tasks and its sale pack. Every festival has the number 0; the next one is known by its start.
/// </summary>
internal sealed class FestivalCampaign() : Campaign("festival")
{
    public override void Announce(Run run, CampaignMail mail)
    {
        string start = CampaignMail.Date(run.Start);
        string end = CampaignMail.Date(run.End);
        mail.Add(FestivalActivityData.foodFestivalEvent, new { eventId = 0, starTime = start, endTime = end });
        mail.Add(FestivalActivityData.christmasTaskEvent, new { startDate = start, endDate = end });
        mail.Messages[run.Mark] = PackMail.SaleMessage(run, Kind, FestivalActivityData.ActivityName);
    }
}
