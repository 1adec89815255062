using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;

namespace Harborbite.Events.Tournament;

/// <summary>The tournament on the map, with the player's place.</summary>
public sealed class TournamentEntry : ContestEntry
{
    [Child("Rank")] private readonly Node rank = null!;
    [Child("Rank/Text")] private readonly Label rankText = null!;

    protected override EventActivityBaseManager Contest => TournamentActivity.Instance;

    protected override void RefreshAppearance()
    {
        rankText.Text = TournamentActivity.Instance.GetNowMySelfRank();
        rank.Active = rankText.Text != "";
    }
}
