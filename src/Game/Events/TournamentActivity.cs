namespace Harborbite.Events;

/// <summary>The tournament.</summary>
[NotYet]
public sealed class TournamentActivity : Singleton<TournamentActivity>
{
    public int GetActivityPoolIdx() => 0;

    public EventActivityStatus GetActivityStatus() => EventActivityStatus.None;

    public bool ActivityIsNeedDDNAInfo() => true;
}
