namespace Harborbite.Save.TolmiraFile;

// What a wrong clock has put out of its time. Property names are the keys in the file.
public sealed partial class TmSaveData
{
    /// <summary>
    /// The runs that have given way to another of their event, each as it was left and the latest last; see <see cref="RunShelf"/>.
    /// </summary>
    public sealed class RunsAside
    {
        public List<JackpotPlayerData> Jackpots { get; set; } = [];
        public List<BattlePassPlayerData> Seasons { get; set; } = [];
        public List<PiggyBankData> PiggyBanks { get; set; } = [];
        public List<ActivityMapInfo> FestivalMaps { get; set; } = [];
        public List<FestivalTasksAside> FestivalTasks { get; set; } = [];
        public List<FestivalDayAside> FestivalDays { get; set; } = [];
        public List<GrowthPackagePlayerData> GrowthPackages { get; set; } = [];
        public List<GoldenHatPlayerData> GoldenHats { get; set; } = [];
        public List<FruitRunActivityInfo> FruitRuns { get; set; } = [];
        public List<DailyTasksAside> DailyTasks { get; set; } = [];
        public List<LoginWeekAside> LoginWeeks { get; set; } = [];
    }

    /// <summary>A festival's tasks, with all that is kept beside them.</summary>
    public sealed class FestivalTasksAside
    {
        public ActivityTaskInfo Tasks { get; set; } = new();
        public string? FirstDay { get; set; }
        public string? LastDay { get; set; }
        public int Points { get; set; }
    }

    /// <summary>The tasks of one day of a festival, as parallel lists.</summary>
    public sealed class FestivalDayAside
    {
        public string? Day { get; set; }
        public List<int> Ids { get; set; } = [];
        public List<int> Progress { get; set; } = [];
        public List<int> DoneToday { get; set; } = [];
    }

    /// <summary>The tasks of one day.</summary>
    public sealed class DailyTasksAside
    {
        public string? Day { get; set; }
        public DailyTaskInfo Tasks { get; set; } = new();
    }

    /// <summary>A week of login rewards that was not finished.</summary>
    public sealed class LoginWeekAside
    {
        public string? LastDay { get; set; }
        public DailyReward Rewards { get; set; } = new();
    }

    /// <summary>What the game knows of a clock that was set back; see <see cref="ClockCheck"/>. Times are local seconds since the year 1.</summary>
    public sealed class ClockData
    {
        /// <summary>The latest save that is known; 0 if the clock has never been behind it.</summary>
        public double Latest { get; set; }

        /// <summary>By how many seconds the clock is behind it.</summary>
        public double Behind { get; set; }

        /// <summary>What ran out between two starts.</summary>
        public List<RunOutTimer> RunOut { get; set; } = [];
    }

    /// <summary>An item that lasts for a time, and ran out while the player was away.</summary>
    public sealed class RunOutTimer
    {
        public int Item { get; set; }
        public double End { get; set; }

        /// <summary>The seconds that it had left when the player went.</summary>
        public double Left { get; set; }
    }
}
