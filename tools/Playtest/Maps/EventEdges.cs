using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Events.Map;

namespace Harborbite.Playtest.Maps;

/// <summary>Puts so many entries at the edges of the map that is shown as it has room for, whatever the calendar says.</summary>
public static class EventEdges
{
    private const string FillerName = "Stuffing";

    public static void Fill()
    {
        Template entry = Assets.Load<Template>(Template.FullPath("Events/Entry"))!;
        foreach (EventColumn column in Scenes.FindAll<EventColumn>())
        {
            column.Refresh();
            while (column.Node.Size.Y < column.HighestView)
            {
                Node filler = entry.Instantiate(column.Content);
                filler.Name = FillerName;
                filler.Require<Button>().Interactable = false;
                column.Refresh();
            }
        }
    }
}
