namespace Harborbite.Save.TolmiraFile;

// Live events, the season pass and the jackpot. Property names are the keys in the file.
public sealed partial class TmSaveData
{
    /// <summary>The player's part in a ranked server event.</summary>
    public sealed class TopActivityData
    {
        public int id { get; set; }
        public int status { get; set; }
        public int progress { get; set; }
        public int rank { get; set; }
        public int actype { get; set; }
        public List<FailureRecord>? activityData { get; set; } = [];
    }

    /// <summary>How often a level was started and not won.</summary>
    public sealed class FailureRecord
    {
        public int level { get; set; }
        public int count { get; set; }
    }

    /// <summary>The local activities.</summary>
    public sealed class LocalActivityData
    {
        public List<LocalActivityDataNode> LocalActs { get; set; } = [];

        /// <summary>The busy days have paid, and the player has not yet seen what.</summary>
        public bool IsPrizeUntold { get; set; }
    }

    /// <summary>One local activity.</summary>
    public sealed class LocalActivityDataNode
    {
        public int Id { get; set; }
        public string EndDate { get; set; } = "";
        public int progress { get; set; }
        public int reward { get; set; }
        public string? NextUsableDateTime { get; set; }
    }

    /// <summary>The progress on the festival map.</summary>
    public sealed class ActivityMapInfo
    {
        public int EventID { get; set; }
        public int MapID { get; set; }
        public string? StartTime { get; set; }
        public string? EndTime { get; set; }
        public List<int>? RewardsList { get; set; }

        /// <summary>The levels reached, in the order they appeared: 0 shown, 1 open to play, 2 passed.</summary>
        public OrderedDictionary<int, int>? Levels { get; set; }

        /// <summary>The levels that a loss has closed again, and whose gift boxes were reached before it.</summary>
        public List<int>? ReachedGifts { get; set; }
    }

    /// <summary>The festival tasks, as parallel lists.</summary>
    public sealed class ActivityTaskInfo
    {
        public int festivalID { get; set; }
        public string? startTime { get; set; }
        public string? endTime { get; set; }
        public bool finalRewardReceived { get; set; }
        public List<int> ids { get; set; } = [];
        public List<int> prog { get; set; } = [];
        public List<int> completeCount { get; set; } = [];
    }

    /// <summary>The jackpot wheel.</summary>
    public sealed class JackpotPlayerData
    {
        /// <summary>Whole seconds since the year 1, whatever the name says.</summary>
        public double EndTimeTicks { get; set; }

        public int LuckyWheelSate { get; set; }
        public int VezevRollTimes { get; set; }
        public int SequenWinTimes { get; set; }
    }

    /// <summary>One season of the season pass.</summary>
    public sealed class BattlePassPlayerData
    {
        public int eventType { get; set; }
        public string? endtime { get; set; }
        public string? startTime { get; set; }

        /// <summary>Whether the gold ticket was bought.</summary>
        public bool ticksState { get; set; }

        public int phaseNum { get; set; }
        public int score { get; set; }
        public List<int>? payRewardGetList { get; set; }
        public List<int>? freeRewardGetList { get; set; }
        public List<int>? passedLevelIDLIst { get; set; }
    }

    /// <summary>What one golden hat owes the player beside his place.</summary>
    public sealed class GoldenHatPlayerData
    {
        public int eventId { get; set; }

        /// <summary>The wins at the first try, which open its boxes.</summary>
        public int firstWinCount { get; set; }
    }

    /// <summary>The skin of each festival decoration of the yacht.</summary>
    public sealed class TMActivityYachtItemInfo
    {
        public Dictionary<int, int> activityYachtItemDic { get; set; } = [];
    }
}
