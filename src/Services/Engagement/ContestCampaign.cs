using Harborbite.Core;
using Harborbite.Online;
using Harborbite.Services.Calendar;
using Harborbite.Services.GameServer;

namespace Harborbite.Services.Engagement;

/// <summary>
/// Announces a contest. A run that still owes the player a reward comes again, in place of the next, until he has had it.
/// </summary>
internal abstract class ContestCampaign(string kind) : Campaign(kind)
{
    private static readonly TimeSpan timeToClaim = TimeSpan.FromDays(1);

    public override Run? Choose() => Session.Get<ContestBook>().Owed(Global.FBPFmanager.GetLocalPlayFabID(), Kind) ?? base.Choose();

    /// <summary>Until when the game has to deal with the run; the server tells when it really ended.</summary>
    protected static string EndOf(Run run)
    {
        DateTime now = Global.GetServerTimeUtc();
        return CampaignMail.Date(run.End > now ? run.End : now + timeToClaim);
    }
}
