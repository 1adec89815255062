using Harborbite.Events.Tournament;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The tournament. It is announced a little before a player may enter, as something to look forward to.</summary>
internal sealed class TournamentCampaign() : ContestCampaign("tournament")
{
    /// <summary>All keys of the first city, and those of the first restaurant of the second.</summary>
    private const int KeysToEnter = 120;

    public override void Announce(Run run, CampaignMail mail) => mail.Add(
        TournamentActivity.tournamentOfChampionsEvent, new { eventId = run.Id, endDate = EndOf(run), needKeys = KeysToEnter });
}
