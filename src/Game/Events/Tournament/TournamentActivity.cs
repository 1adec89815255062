using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.Events.Contests;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;

namespace Harborbite.Events.Tournament;

/// <summary>The contest with an endless run of hard levels of its own.</summary>
[NotYet]
public sealed class TournamentActivity : EventActivityBaseManager<TournamentActivity>, ILevelPanelGuest, IPurchaseContext
{
    public const string tournamentOfChampionsEvent = "tournamentOfChampionsEvent";

    public override ActivityEventType eventType => ActivityEventType.tournament;

    public override string IntroductionPanel => Common.StageClearEventFirstPanel;

    public override string MainPanel => Common.StageClearEventDialog;

    protected override string Parameter => tournamentOfChampionsEvent;

    protected override string ParameterAlias => "isQualifiedForTournamentEvent";

    protected override ContestCalls Calls { get; } = new(
        ServerApi.GetTournamentData, ServerApi.GetTournamentUserData, ServerApi.UpdateTournamentUserScore,
        ServerApi.GrantTournamentUserRewards);

    public void Dress(LevelSelectFillInfo description)
    {
        if (description.Kind == LevelType.LT_Tournament)
            description.ShowNumber($"{GetActivityPoolIdx() + 1}");
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isTournamentOn", GetActivityStatus() == EventActivityStatus.IsAcitve);

    public int GetActivityPoolIdx() => Record.LevelPoolIndex;

    protected override bool CheckIfIsQualified(CampaignJson announcement) =>
        PlayerRuntimeData.PlayerAllKeys() >= announcement.Number("needKeys");

    protected override int ComputGetScore(LevelOutcome win) => 0;
}
