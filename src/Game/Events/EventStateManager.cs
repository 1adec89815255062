using Harborbite.Engagement;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;

namespace Harborbite.Events;

/// <summary>The way into the ranked server events.</summary>
[NotYet]
public sealed class EventStateManager : Feature<EventStateManager>
{
    private const int AllRankedEvents = 3;

    public override void GameStarted() => ESManagerLocalInit();

    public override void LoggedIn() => ESManagerSeverInit(AllRankedEvents);

    public override void PlayerChanged() => ClearActivitySaveAndTempData();

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, CountsForEvents: true })
            AfterGameWinActProcess(outcome.IsCityLevel ? ActivityEventType.goldenhat : ActivityEventType.actTotalCount);
        else if (outcome.Ending == LevelEnding.Quit || outcome.CountsForEvents)
            RefreshActivitySeverData();
    }

    public override void MapNewsDue() => AutoShowActivityPanel();

    public void ESManagerLocalInit()
    {
    }

    public void ClearActivitySaveAndTempData()
    {
    }

    public void AfterGameWinActProcess(ActivityEventType eventType)
    {
    }

    public void RefreshActivitySeverData()
    {
    }

    /// <summary>Opens the tournament's and then the golden hat's panel, if they have news.</summary>
    public void AutoShowActivityPanel()
    {
    }

    /// <summary>Starts the ranked events for the account that has just logged in, with its ticket.</summary>
    public void ESManagerSeverInit(int eventType) => HBRequestData.sessionTicket = Global.FBPFmanager.GetPlayFabSessionTicket();

    public void SetDDNAMsgCtrlInfo(ActivityEventType eventType, DateTime endDate, int eventId, string json)
    {
    }

    /// <summary>Takes a campaign's announcement of a ranked event, if that waits for one.</summary>
    internal void Announce(ActivityEventType type, bool isAwaited, string text)
    {
        if (!isAwaited)
            return;
        var json = CampaignJson.Parse(text);
        SetDDNAMsgCtrlInfo(type, json.Date("endDate"), json.Number("eventId"), text);
    }
}
