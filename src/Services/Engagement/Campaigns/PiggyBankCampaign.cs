using Harborbite.Core;
using Harborbite.Events.PiggyBank;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The piggy bank, with its prices.</summary>
internal sealed class PiggyBankCampaign() : Campaign("piggybank")
{
    private const int Rate = 10;

    /// <summary>The diamonds from which on each price holds; the first bank cannot be opened, and the last is full.</summary>
    private static IReadOnlyList<int> Limits => [0, 60, 120, 200];

    public override void Announce(Run run, CampaignMail mail) => mail.Add(ActivityForPiggyBankManager.piggyBankEvent, new
    {
        startDate = CampaignMail.Date(run.Start),
        endDate = CampaignMail.Date(run.End),
        rate = Rate,
        max = Limits[^1],
        products = Limits.Select((min, tier) => new
        {
            name = tier == 0 ? "" : $"piggybank{tier}",
            min,
            textId = tier == 0 ? TextIds.PiggyBankOpensAt : TextIds.PiggyBankGrows,
        }),
    });
}
