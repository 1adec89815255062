using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>Puts the entries of events and offers on a city's map.</summary>
public sealed class EventButtons : Feature<EventButtons>
{
    public static ActivityPanelNew? Panel => UIManager.GetExistencePanelByName<ActivityPanelNew>(Common.ActivityPanelNew);

    public override void MapEntered(int city) => UIManager.OpenPanel(Common.ActivityPanelNew);
}
