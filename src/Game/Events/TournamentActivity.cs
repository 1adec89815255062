using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;

namespace Harborbite.Events;

/// <summary>The tournament.</summary>
[NotYet]
public sealed class TournamentActivity : Feature<TournamentActivity>, ICampaignListener, ILevelPanelGuest, IPurchaseContext
{
    public const string tournamentOfChampionsEvent = "tournamentOfChampionsEvent";

    public void Announced(Announcement announcement) => announcement.Read(
        tournamentOfChampionsEvent,
        text => EventStateManager.Instance.Announce(ActivityEventType.tournament, ActivityIsNeedDDNAInfo(), text),
        alias: "isQualifiedForTournamentEvent");

    public void Dress(LevelSelectFillInfo description)
    {
        if (description.Kind == LevelType.LT_Tournament)
            description.ShowNumber($"{GetActivityPoolIdx() + 1}");
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isTournamentOn", GetActivityStatus() == EventActivityStatus.IsAcitve);

    public int GetActivityPoolIdx() => 0;

    public EventActivityStatus GetActivityStatus() => EventActivityStatus.None;

    public bool ActivityIsNeedDDNAInfo() => true;
}
