/*
 * Keeps the shared state of the running level in one session object, which Initialize replaces as
 * a whole, so counters, clock and status start again together. SwitchStatus guards the status and
 * notes the moment at which play stops, from which PlayTime is worked out. Customers pass through
 * the counters in the order present, entering, waiting, leaving, killed. GameModeBase reads the
 * status, the clock and the killed count to judge each frame.
 */
using Harborbite.ConfigureTable;
using static Harborbite.Level.EGameStatus;

namespace Harborbite.Level;

/// <summary>The status and the clock of the running level, and how many of its customers are at which step of their visit.</summary>
public static class GameInstance
{
    public const string CustomerTag = "Customer";

    /// <summary>
    /// Only ever goes up within a level, since no later step of the visit takes from it. It is the
    /// count that the customer limit is held against.
    /// </summary>
    public static int CustomerPresentCount { get => State.Present; private set => State.Present = value; }
    public static int CustomerEnteringCount { get => State.Entering; private set => State.Entering = value; }
    public static int CustomerWaitingCount { get => State.Waiting; private set => State.Waiting = value; }
    public static int CustomerLeaveCount { get => State.Leaving; private set => State.Leaving = value; }
    /// <summary>
    /// Reaching the level's customer number plus the extra customers here is what ends a level with
    /// a customer limit.
    /// </summary>
    public static int CustomerKilledCount { get => State.Killed; private set => State.Killed = value; }

    /// <summary>The <see cref="Time.Now"/> at which play began.</summary>
    public static ref double StartTime => ref State.StartTime;

    /// <summary>The seconds of all pauses that are over.</summary>
    public static ref double PauseTime => ref State.PauseTime;

    /// <summary>Customers added to the level's limit during play.</summary>
    public static ref int AddExtraCustomer => ref State.ExtraCustomers;

    /// <summary>Seconds added to the level's limit during play.</summary>
    public static ref int AddExtraTime => ref State.ExtraSeconds;

    public static EGameStatus LevelCurrentStatus => State.Status;

    public static bool IsRunning => LevelCurrentStatus == EGSRunning;

    /// <summary>The seconds played so far. It stands still whenever the level does not run.</summary>
    public static double PlayTime => Math.Max(0, (IsRunning ? Time.Now : State.StoppedAt) - StartTime - PauseTime);

    private static LevelState State => Session.Get<LevelState>();

    private static bool IsOverCustomerLimit =>
        GameModeBase.HasCustomerLimit && CustomerPresentCount > GameModeBase.MaxCustomerNum + AddExtraCustomer;

    /// <summary>
    /// A new state has every count and time at 0 and the status at EGSUnknow, from which only
    /// EGSPresent is legal. A ref taken from the properties above before this call still points
    /// into the old state.
    /// </summary>
    public static void Initialize() => Session.Set(new LevelState());

    public static EGameStatus GetGameStatus() => LevelCurrentStatus;

    /// <summary>Moves on if that is legal from the current status. Nothing leads back to "unknown": asking for it does nothing.</summary>
    public static bool SwitchStatus(EGameStatus Status)
    {
        // A status outside the range from EGSPresent to EGSFinish counts as success, though
        // nothing changes.
        if (Status is < EGSPresent or > EGSFinish)
            return true;
        if (!IsLegalMove(LevelCurrentStatus, Status))
            return false;

        // Both branches need the old status, so they must come before the assignment below.
        // Stopping at 130 after a start at 100 freezes PlayTime at 30; on resuming, the combo
        // window is moved by the time spent stopped.
        if (IsRunning)
            State.StoppedAt = Time.Now;
        else if (Status == EGSRunning)
            ComboInfoTable.PostponeWindow(Time.Now - State.StoppedAt);
        State.Status = Status;
        return true;
    }

    /// <summary>
    /// A second call finds the status at EGSFinish already and changes nothing. The verdict itself
    /// is not kept here.
    /// </summary>
    public static void GameOverResponse(ECheckResult Result) => SwitchStatus(EGSFinish);

    public static void OnCustomerPresent()
    {
        if (IsOverCustomerLimit)
            Log.Warning("error: Current present customer count incorrect.");
        else
            CustomerPresentCount++;
    }

    public static void OnCustomerEntering()
    {
        if (IsOverCustomerLimit)
            Log.Warning("error: Current entering customer count incorrect.");
        else
            CustomerEnteringCount++;
    }

    public static void OnCustomerOnSeat() =>
        MoveOne(ref State.Entering, ref State.Waiting, "error: Entering customer is zero, can not customer will seat");

    public static void OnCustomerLeave(int Idx) =>
        MoveOne(ref State.Waiting, ref State.Leaving, "error: current havn't customer waiting.");

    public static void OnCustomerKilled() =>
        MoveOne(ref State.Leaving, ref State.Killed, "error: current havn't leaving customer.");

    public static bool IsSceneEmpty()
    {
        if (Scenes.FindByTag(CustomerTag) is not null)
            return false;
        Log.Info("current scene empty.");
        return true;
    }

    /// <summary>
    /// The last arm stands for EGSFinish, as SwitchStatus has filtered out EGSUnknow. Running may
    /// follow EGSWaitFinish, which lets a lost level continue, but nothing follows EGSFinish.
    /// </summary>
    private static bool IsLegalMove(EGameStatus from, EGameStatus to) => to switch
    {
        EGSPresent => from == EGSUnknow,
        EGSPaused or EGSWaitFinish => from == EGSRunning,
        EGSRunning => from is not (EGSUnknow or EGSFinish),
        _ => from is EGSPaused or EGSRunning or EGSWaitFinish,
    };

    /// <summary>
    /// Takes refs to two fields of the state, so a customer leaves one count exactly as it joins
    /// the next: 1 entering and 2 waiting become 0 and 3. An empty source changes neither, which
    /// keeps the counts from going below 0.
    /// </summary>
    private static void MoveOne(ref int from, ref int to, string complaint)
    {
        if (from == 0)
        {
            Log.Warning(complaint);
            return;
        }
        from--;
        to++;
    }

    private sealed class LevelState
    {
        /// <summary>
        /// These are fields, not properties, because the ref properties and MoveOne need their
        /// addresses.
        /// </summary>
        public EGameStatus Status;
        public int Present;
        public int Entering;
        public int Waiting;
        public int Leaving;
        public int Killed;
        public int ExtraCustomers;
        public int ExtraSeconds;
        public double StartTime;
        public double PauseTime;
        public double StoppedAt;
    }
}
