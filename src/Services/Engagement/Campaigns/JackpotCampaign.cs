/*
 * Announces the jackpot with wheels built from the prize table: rows that share both stage and
 * wins form one wheel, whose rewards keep the order of the rows. Two wheels can therefore have the
 * same id and differ only in levelNeeded.
 */
using Harborbite.ConfigureTable;
using Harborbite.Retention.Jackpot;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The jackpot, with its wheels.</summary>
internal sealed class JackpotCampaign() : Campaign("jackpot")
{
    public override void Announce(Run run, CampaignMail mail) => mail.Add(JackpotLuckyWheelManager.jackpotEvent, new
    {
        eventName = run.Mark,
        startDate = CampaignMail.Date(run.Start),
        endDate = CampaignMail.Date(run.End),
        stages = CDManager.Table<WheelPrizeInfoTable>().Rows.GroupBy(prize => (prize.stage, prize.wins)).Select(wheel => new
        {
            id = wheel.Key.stage,
            levelNeeded = wheel.Key.wins,
            rewards = wheel.Select(prize => new RewardsInfo(prize.itemId, prize.num, prize.wt)),
        }),
    });
}
