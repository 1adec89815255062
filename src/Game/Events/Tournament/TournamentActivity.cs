using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.Engagement;
using Harborbite.Events.Contests;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Tournament;

/// <summary>
/// The contest with an endless run of hard levels of its own, drawn from the restaurants that the player has finished. Each win leads on to
/// the next.
/// </summary>
public sealed class TournamentActivity : EventActivityBaseManager<TournamentActivity>, ILevelPanelGuest, IPurchaseContext
{
    public const string tournamentOfChampionsEvent = "tournamentOfChampionsEvent";

    private const int PointsOfLevel = 1;
    private const int PointsOfChallenge = 3;

    /// <summary>Once made, the run of levels stays the same until the game is closed.</summary>
    private TournamentLevelGenerator? tournamentlevelGenerator;

    private bool VezevShownMainActUIPanel;

    public override ActivityEventType eventType => ActivityEventType.tournament;

    public override string IntroductionPanel => Common.StageClearEventFirstPanel;

    public override string MainPanel => Common.StageClearEventDialog;

    /// <summary>The points won since the ranking was last shown.</summary>
    public int NewPoints { get; private set; }

    protected override string Parameter => tournamentOfChampionsEvent;

    protected override string ParameterAlias => "isQualifiedForTournamentEvent";

    protected override ContestCalls Calls { get; } = new(
        ServerApi.GetTournamentData, ServerApi.GetTournamentUserData, ServerApi.UpdateTournamentUserScore,
        ServerApi.GrantTournamentUserRewards);

    /// <summary>The newest restaurant of which the player has passed every level.</summary>
    public static int GetCanRandomMaxShopID()
    {
        int newest = PlayerRuntimeData.CanSelectMaxShopType();
        return PlayerRuntimeData.isPassedLevelInShopId(newest) ? newest : newest - 1;
    }

    /// <summary>Another player has finished other restaurants.</summary>
    public override void PlayerChanged() => tournamentlevelGenerator = null;

    /// <summary>After one of its levels the ranking comes up once more.</summary>
    public override void LevelBegan(LevelInfo level) => VezevShownMainActUIPanel &= !IsOwn(level);

    public override MapNews? GetNews()
    {
        if (base.GetNews() is { } news)
            return news;
        bool isRankingNew = IsRunning && !VezevShownMainActUIPanel;
        return isRankingNew ? new MapNews(NewsKind.Event, () => UIManager.OpenPanel(MainPanel)) : null;
    }

    public void Fill(LevelSelectFillInfo description)
    {
        if (description.Kind == LevelType.LT_Tournament)
            description.ShowNumber($"{GetActivityPoolIdx() + 1}");
    }

    public void AddTo(DAEventData purchase) => purchase.Add("isTournamentOn", IsRunning);

    /// <summary>How far the player has come in the run of levels. Without a record his score tells.</summary>
    public int GetActivityPoolIdx() =>
        Record.LevelPoolIndex > 0 ? Record.LevelPoolIndex : TournamentLevelGenerator.ComputePoolIdxFromScore(GetSelfScore());

    /// <summary>The place as the map shows it; empty while it is not known.</summary>
    public string GetNowMySelfRank() => CheckNetwork.Check() && SelfRank > 0 ? $"{SelfRank}" : "";

    /// <summary>
    /// The level that is to be won next; null if there is none. A player for whom none can be found does not qualify after all.
    /// </summary>
    public LevelInfo? GetTopRankActivityLevelInfo()
    {
        if (!IsRunning || !TornamentLevelPoolInit())
            return null;
        LevelInfo level = tournamentlevelGenerator!.GenerateLevel(GetActivityPoolIdx());
        level.levelType = (int)LevelType.LT_Tournament;
        Record.CurrentSelectLevelID = level.id;
        return level;
    }

    /// <summary>The player has seen how things stand.</summary>
    public void SetVezevShownMainActUIPanel() => VezevShownMainActUIPanel = true;

    public void ForgetNewPoints() => NewPoints = 0;

    protected override bool CheckIfIsQualified(CampaignJson announcement) =>
        PlayerRuntimeData.PlayerAllKeys() >= announcement.Number("needKeys")
        && GetCanRandomMaxShopID() >= TournamentLevelGenerator.MinRegion;

    protected override int ComputGetScore(LevelOutcome win)
    {
        if (!IsOwn(win.Level))
            return 0;
        Record.LevelPoolIndex = GetActivityPoolIdx() + 1;
        int points = win.Level.goals.time > 0 ? PointsOfChallenge : PointsOfLevel;
        NewPoints += points;
        return points;
    }

    protected override void ClearActTempData()
    {
        NewPoints = 0;
        VezevShownMainActUIPanel = false;
    }

    private static bool IsOwn(LevelInfo level) => level.levelType == (int)LevelType.LT_Tournament;

    private bool TornamentLevelPoolInit()
    {
        try
        {
            tournamentlevelGenerator ??= new TournamentLevelGenerator(
                unchecked((int)Record.EndTime), GetCanRandomMaxShopID(), CDManager.Table<LevelInfoTable>().RegionLevelInfos);
            return true;
        }
        catch (ArgumentException failure)
        {
            Disqualify();
            DataAnalysis.RecordLogMessage($"本地存档有问题,冠排创建随机池失败,清除冠排本地存储{failure.Message}");
            return false;
        }
    }
}
