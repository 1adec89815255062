namespace Harborbite.Save;

// The fixed step: the day change, the hearts' count-down and the queue of things that work once a second.
public static partial class PlayerRuntimeData
{
    public const int CheckSysTimeDelay = 300;
    public const int contCommonCD60s = 60;
    public const int contCommonCD30s = 30;
    public const int contLowerDispathDelay = 1;

    private static ClockState Clock => Session.Get<ClockState>();

    /// <summary>One fixed step of the player's state, once the game is initialised.</summary>
    public static void FixedTick()
    {
        var clock = Clock;
        if (Time.Now > clock.NextDayCheck)
        {
            clock.NextDayCheck += CheckSysTimeDelay;
            UpdateCrossDay();
        }
        HeartSave.TickEnergy();
        if (clock.IsPaused)
            return;

        TickQueue(clock);
        FeatureList.Tell(feature => feature.Tick());
    }

    public static void AddToUpdateQueue(Updatable? obj)
    {
        if (obj is not null && !Clock.Queue.Exists(queued => queued.GetUpdatorID() == obj.GetUpdatorID()))
            Clock.Queue.Add(obj);
    }

    public static void DelFromUpdateQueue(Updatable? obj)
    {
        if (obj is not null)
            DelFromUpdateQueue(obj.GetUpdatorID());
    }

    public static void DelFromUpdateQueue(int updatorID) => Clock.Queue.RemoveAll(queued => queued.GetUpdatorID() == updatorID);

    public static void PauseUpdateFromID(int updatorID, bool value) =>
        Clock.Queue.Find(queued => queued.GetUpdatorID() == updatorID)?.Pause(value);

    /// <summary>Holds the queue, its cool-downs and the features' steps; hearts and the day change go on.</summary>
    public static void Pause(bool value) => Clock.IsPaused = value;

    /// <summary>Starts the shared cool-down of a minute; false while it runs.</summary>
    public static bool LockCommonCD60() => StartCoolDown(ref Clock.CoolDown60, contCommonCD60s);

    /// <summary>Starts the shared cool-down of half a minute; false while it runs.</summary>
    public static bool LockCommonCD30() => StartCoolDown(ref Clock.CoolDown30, contCommonCD30s);

    /// <summary>Restores the daily allowances when a later day has come than that of the last reset.</summary>
    public static void UpdateCrossDay()
    {
        if (SaveDataRef is { } record)
            TimeZoneChange.Apply(record);
        var today = PlayerDay.Today;

        // A save without a readable date would otherwise never see a new day.
        var lastReset = SaveDates.NotFarAhead(SaveDates.Parse(PlayerResettingTime()) ?? today, today);
        if (lastReset < today)
        {
            lastReset = today;
            PlayerRuntimeData.ResetRuzInfo();
            FeatureList.Tell(feature => feature.NewDay());
        }
        PlayerResettingTime(SaveDates.ToText(lastReset));
    }

    public static string PlayerResettingTime() => SaveDataRef?.LastResettingTime ?? Common.InvalidTimeStamp;

    public static void PlayerResettingTime(string TimeStamp) => SaveDataRef?.LastResettingTime = TimeStamp;

    private static void TickQueue(ClockState clock)
    {
        if (clock.NextPass <= 0)
            clock.NextPass = Time.Now + contLowerDispathDelay;
        if (Time.Now < clock.NextPass)
            return;
        clock.NextPass += contLowerDispathDelay;

        // By position, since an update may add to the queue or take from it.
        for (var i = 0; i < clock.Queue.Count; i++)
        {
            if (!clock.Queue[i].IsPending())
                clock.Queue[i].RuntimeUpdate();
        }
        clock.CoolDown60 = Math.Max(clock.CoolDown60 - contLowerDispathDelay, 0);
        clock.CoolDown30 = Math.Max(clock.CoolDown30 - contLowerDispathDelay, 0);
    }

    private static bool StartCoolDown(ref int secondsLeft, int seconds)
    {
        if (secondsLeft > 0)
            return false;
        secondsLeft = seconds;
        return true;
    }

    private sealed class ClockState
    {
        public readonly List<Updatable> Queue = [];
        public bool IsPaused;
        public double NextDayCheck;
        public double NextPass;
        public int CoolDown60;
        public int CoolDown30;
    }
}
