using Harborbite.ConfigureTable;
using Harborbite.Online;
using Harborbite.Online.Legacy;
using Harborbite.Save;

namespace Harborbite.Events.ScoreRank;

/// <summary>
/// The cooking contest of the older user server. It works on the lists that this server would fill; while they are empty, nothing runs.
/// </summary>
public sealed class TopActivityManager : Feature<TopActivityManager>, Updatable
{
    private const int SecondsBetweenRequests = 600;

    private bool isPaused;
    private int mCheckoutCount;

    public static ServerEvent? CurrentServerEvent => Global.ServerEvents is [var first, ..] ? first : null;

    /// <summary>Until the contest ends; null if none is known.</summary>
    public static int? SecondsLeft =>
        SaveDates.Parse(CurrentServerEvent?.EndDate) is { } end ? Global.SecondsUntil(end) : null;

    /// <summary>Points for a win, by the tries that had failed before.</summary>
    private static IReadOnlyList<int> PassedScores => [100, 70, 50];

    private static bool CountsScores => CurrentServerEvent is { ActType: ScoreRankSave.ScoreRankEvent };

    public override void SaveLoaded() => Setup();

    // Every try counts as a failure from its start, so that quitting does not help; a win takes it back.
    public override void LevelBegan(LevelInfo level) => CountFailure(level, 1);

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is not { IsWon: true, IsCityLevel: true })
            return;
        LevelInfo level = outcome.Level;
        CountFailure(level, -1);
        bool isFirstLevelOfGame = outcome.IsFirstWin && level is { cityId: 1, lvl: 1 };
        if (!isFirstLevelOfGame)
            IncScoreRankActivityProgress(level.lvl, level.id);
    }

    /// <summary>Joins the once-per-second queue.</summary>
    public void Setup() => PlayerRuntimeData.AddToUpdateQueue(this);

    public void RuntimeUpdate()
    {
        mCheckoutCount++;
        if (mCheckoutCount <= SecondsBetweenRequests)
            return;
        mCheckoutCount = 0;
        if (PlayerRuntimeData.GetEventStatus() == ETopEventStatus.ETES_Gameover)
            Global.MsgClient.QueryMyEventRank(PlayerRuntimeData.EventID(), OnResultQueryMyRank);
    }

    public int GetUpdatorID() => GetHashCode();

    public void Pause(bool value) => isPaused = value;

    public bool IsPending() => isPaused;

    public void IncScoreRankActivityProgress(int level, int levelTableID)
    {
        if (CountsScores && PlayerRuntimeData.PlayerGameID() > 0)
        {
            int failures = Math.Clamp(PlayerRuntimeData.GetGameFailureCountFromScroeRank(levelTableID), 0, PassedScores.Count - 1);
            PlayerRuntimeData.EventProgress(PassedScores[failures], isInc: true);
        }
        Global.MsgClient.UpdateMyEvent(
            CurrentServerEvent?.ID ?? 0, PlayerRuntimeData.EventProgress(), PlayerRuntimeData.PlayerSelectedWorld, level);
    }

    /// <summary>The player's place by his present points; -1 if he is not in the ranking.</summary>
    public int GetMyLocalRank()
    {
        UpdateLocalEventRank(CurrentServerEvent?.ID ?? 0);
        int index = Global.MyEventRank.RankInf.FindIndex(IsSelf);
        return index >= 0 ? index + 1 : -1;
    }

    /// <summary>Moves the player's row to where his points belong, ahead of equals.</summary>
    public void UpdateLocalEventRank(int eventID)
    {
        List<DispRankInf> ranking = Global.MyEventRank.RankInf;
        if (eventID != Global.MyEventRank.EventID || ranking.Find(IsSelf) is not { } self)
            return;
        ranking.Remove(self);
        int points = PlayerRuntimeData.EventProgress();
        int index = ranking.FindIndex(other => other.Count <= points);
        ranking.Insert(index < 0 ? ranking.Count : index, self with { Count = points });
    }

    public static bool IsSelf(DispRankInf row) => row.GameID == PlayerRuntimeData.PlayerGameID();

    /// <summary>The server has ranked the contest that the save remembers.</summary>
    private static void OnResultQueryMyRank()
    {
        if (Global.MyEvents.Find(known => known.EventID == PlayerRuntimeData.EventID()) is not { } over)
            return;
        PlayerRuntimeData.SetEventRank(over.Rank);
        PlayerRuntimeData.SetEventStatus(ETopEventStatus.ETES_WaitReward);
    }

    private static void CountFailure(LevelInfo level, int change)
    {
        if (CountsScores)
            PlayerRuntimeData.IncGameFailureToScoreRank(level.id, change);
    }
}
