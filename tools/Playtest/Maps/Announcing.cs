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
    /// <summary>Sends what the campaign sends for a run that has just begun.</summary>
    public static void Begin(string kind, int id = 1, DateTime? start = null, int days = 2)
    {
        DateTime begin = start ?? Global.GetServerTimeUtc().AddMinutes(-1);
        Send(new Run(new LiveRunInfo { kind = kind }, id, begin, begin.AddDays(days)));
    }

    /// <summary>Sends what the campaign has to say now: of the present run, or of an older one that still owes something.</summary>
    public static void Resume(string kind)
    {
        if (CampaignOf(kind).Choose() is { } run)
            Send(run);
    }

    /// <summary>Has all campaigns running at once, those out of season too.</summary>
    public static void BeginAll()
    {
        foreach (Campaign campaign in Session.Find<LocalEngagement>()!.Campaigns)
        {
            if (campaign.Choose() is { } run)
                Send(run);
            else
                Begin(campaign.Kind);
        }
    }

    private static void Send(Run run)
    {
        var mail = new CampaignMail();
        CampaignOf(run.Kind).Announce(run, mail);
        DDNAManager.DefaultGameParameterHandler(mail.Parameters);
        foreach (ImageMessage message in mail.Messages.Values)
            DDNAManager.DefaultImageMessageHandler(message);
    }

    private static Campaign CampaignOf(string kind) => Session.Find<LocalEngagement>()!.Campaigns.Find(campaign => campaign.Kind == kind)!;
}
