namespace Harborbite.Save.TolmiraFile;

// What a wrong clock has put out of its time. Property names are the keys in the file.
public sealed partial class TmSaveData
{
    /// <summary>
    /// The runs that have given way to another of their event, each as it was left and the latest last; see <see cref="RunStorage"/>.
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
        public List<LocalActivityDataNode> LocalActivities { get; set; } = [];
        public List<DailyTasksAside> DailyTasks { get; set; } = [];
        public List<LoginWeekAside> LoginWeeks { get; set; } = [];
        public List<EarlyPrize> EarlyPrizes { get; set; } = [];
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
        public int WinningStreak { get; set; }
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

    /// <summary>
    /// What the clock was when the game began last, by which a wrong one is found; see <see cref="ClockCheck"/>. Times are seconds
    /// since the year 1, as in the rest of the save.
    /// </summary>
    public sealed class ClockData
    {
        /// <summary>How far the times of this record are ahead of UTC, in seconds. Versions without this have written local ones.</summary>
        public double? AheadOfUtc { get; set; }

        /// <summary>How far the clock on the player's wall was ahead of UTC when he was last here, in seconds.</summary>
        public double? WallAheadOfUtc { get; set; }

        /// <summary>By how much the clock was set on while the game ran last, in seconds.</summary>
        public double SetOn { get; set; }

        /// <summary>The latest save before that start.</summary>
        public double Before { get; set; }

        public double Begun { get; set; }

        /// <summary>Until when each thing lasted that had time left before that start.</summary>
        public Dictionary<string, double> Ends { get; set; } = [];

        /// <summary>The time that was left when the clock was set back, until it comes again; 0 for none.</summary>
        public double Latest { get; set; }
    }

    /// <summary>Tells whether a cloud copy has grown out of this record; see <see cref="CloudLine"/>.</summary>
    public sealed class CloudData
    {
        private const int MaxEarlier = 100;

        private bool isOfThisStart;

        /// <summary>The first stamp of the record's line, which are the copies that one start of the game has sent in a row.</summary>
        public string? Line { get; set; }

        /// <summary>Counts the copies of the line.</summary>
        public int Copies { get; set; }

        /// <summary>The lines out of which this one has grown, and how many copies of each it has in it.</summary>
        public Dictionary<string, int> Earlier { get; set; } = [];

        /// <summary>What the player had in the copy last exchanged with the cloud, in short.</summary>
        public string? Print { get; set; }

        /// <summary>Another copy is about to be sent.</summary>
        public void Add(string stamp)
        {
            if (!isOfThisStart)
            {
                if (Line is not null)
                    Earlier[Line] = Copies;
                if (Earlier.Count > MaxEarlier)
                    Earlier.Remove(Earlier.Keys.Min(StringComparer.Ordinal)!);
                Line = stamp;
                Copies = 0;
                isOfThisStart = true;
            }
            Copies++;
        }

        /// <summary>Whether all that was in the other's last copy is in this one.</summary>
        public bool HasGrownOutOf(CloudData other)
        {
            if (other.Line is not { } line)
                return false;
            int copiesInThis = line == Line ? Copies : Earlier.GetValueOrDefault(line, -1);
            return copiesInThis >= other.Copies;
        }
    }

    /// <summary>What a contest has paid before it was over, which its end pays no more.</summary>
    public sealed class EarlyPrize
    {
        public string Contest { get; set; } = "";
        public Dictionary<int, int> Items { get; set; } = [];
    }
}
