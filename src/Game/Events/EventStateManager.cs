using Harborbite.Online.HarborbiteApi;

namespace Harborbite.Events;

/// <summary>The way into the ranked server events.</summary>
[NotYet]
public sealed class EventStateManager : Singleton<EventStateManager>
{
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
}
