namespace Harborbite.Events;

/// <summary>When the festival's map and its tasks are open.</summary>
[NotYet]
public sealed class FestivalActivityData : Singleton<FestivalActivityData>
{
    public void MapInitialzed(string json)
    {
    }

    public void TaskInitialzed(string json)
    {
    }
}
