using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Services.Calendar;
using Harborbite.Services.Engagement;

namespace Harborbite.Playtest.Maps;

/// <summary>Lets events begin at a moment that suits a test or a picture.</summary>
public static class Announcing
{
    private const int Days = 2;

    /// <summary>Sends what the campaign sends for a run of two days that has just begun.</summary>
    public static void Begin(string kind, int id = 1, DateTime? start = null) => Send(RunOf(kind, id, start));

    /// <summary>Sends what the campaign has to say now: of the present run, or of an older one that still owes something.</summary>
    public static void Resume(string kind)
    {
        if (CampaignOf(kind).Choose() is { } run)
            Send(run);
    }

    private static void Send(Run run)
    {
        var mail = new CampaignMail();
        CampaignOf(run.Kind).Announce(run, mail);
        DDNAManager.DefaultGameParameterHandler(mail.Parameters);
        foreach (ImageMessage message in mail.Messages.Values)
            DDNAManager.DefaultImageMessageHandler(message);
    }

    /// <summary>Puts a sale pack on sale that belongs to a festival.</summary>
    public static void Sell(string offer, string festival) =>
        DDNAManager.DefaultImageMessageHandler(PackMail.SaleMessage(RunOf(offer), offer, festival));

    private static Campaign CampaignOf(string kind) => Session.Find<LocalEngagement>()!.Campaigns.Find(campaign => campaign.Kind == kind)!;

    private static Run RunOf(string kind, int id = 1, DateTime? start = null)
    {
        DateTime begin = start ?? Global.GetServerTimeUtc().AddMinutes(-1);
        return new Run(new LiveRunInfo { kind = kind }, id, begin, begin.AddDays(Days));
    }
}
