using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Contests;

/// <summary>Leads the contests through the game's moments, always in the same order.</summary>
public sealed class EventStateManager : Feature<EventStateManager>
{
    private static IEnumerable<EventActivityBaseManager> Contests => FeatureList.Of<EventActivityBaseManager>();

    /// <summary>The server's time in whole seconds since 1970.</summary>
    public static long GetUtcTime() => (long)SaveDates.SecondsSince1970(Global.GetServerTimeUtc());

    /// <summary>Lifts the cover behind which a contest waits for the server.</summary>
    public static void CloseLoadingPanel()
    {
        if (UIManager.CheckPanelOpeningByName(Common.BusynessDialog))
            UIManager.ClosePanel(Common.BusynessDialog);
    }

    public override void GameStarted() => ESManagerLocalInit();

    public override void LoggedIn() => ESManagerSeverInit();

    public override void PlayerChanged() => ForEach(contest => contest.ResumeRun());

    /// <summary>A contest that has ended meanwhile may have news for the map.</summary>
    public override void MapEntered(int city) => ForEach(contest => contest.CheckActivityStatus());

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, CountsForEvents: true })
            AfterGameWinActProcess(outcome);
        else if (outcome.Ending == LevelEnding.Quit || outcome.CountsForEvents)
            RefreshActivitySeverData();
    }

    public void ESManagerLocalInit() => ForEach(contest => contest.ActLocalInit());

    /// <summary>Takes the runs up with the server, for the account that has just logged in.</summary>
    public void ESManagerSeverInit()
    {
        if (Global.FBPFmanager.GetPlayFabSessionTicket() is not { Length: > 0 } ticket)
            return;
        HBRequestData.sessionTicket = ticket;
        ForEach(contest => contest.SeverInitGetEventData());
    }

    public void AfterGameWinActProcess(LevelOutcome win) => ForEach(contest => contest.ActProcessDataAfterWin(win));

    public void RefreshActivitySeverData() => ForEach(contest => contest.RefreshSeverData());

    private static void ForEach(Action<EventActivityBaseManager> step)
    {
        foreach (EventActivityBaseManager contest in Contests)
            Log.Guard(() => step(contest), contest);
    }
}
