namespace Harborbite.Save.TolmiraFile;

// Cities, restaurants, tasks, tutorials and achievements. Property names are the keys in the file.
public sealed partial class TmSaveData
{
    /// <summary>The cities reached; city N is entry N − 1.</summary>
    public sealed class TmWorld
    {
        public List<WorldInfo> Worlds { get; set; } = [];

        public int Count => Worlds.Count;

        public WorldInfo this[int index]
        {
            get => Worlds[index];
            set => Worlds[index] = value;
        }

        public void Add(WorldInfo world) => Worlds.Add(world);
    }

    /// <summary>The purse, the levels and the restaurants of one city.</summary>
    public sealed class WorldInfo
    {
        public int ID { get; set; }
        public int Golds { get; set; }
        public int Keys { get; set; }
        public int LeftTickets { get; set; }
        public List<ShopInfo> Shops { get; set; } = [];

        /// <summary>The status of each main level: 0 locked, 1 open, 2 to 4 passed with one to three stars.</summary>
        public List<int> Levels { get; set; } = [];

        public List<int> GivenPropLevel { get; set; } = [];
        public List<CityRefreshLevel> RefreshInf { get; set; } = [];
        public int LastEnterMaxLevel { get; set; }
        public int LastPassedMaxLevel { get; set; }

        /// <summary>The restaurant at which the ship lies.</summary>
        public int ShipShopId { get; set; }

        /// <summary>The ribbon of the city's first restaurant is cut, and its reward paid.</summary>
        public bool? FirstRestaurantOpened { get; set; }

        /// <summary>The reward for the city's last key is paid.</summary>
        public bool? RewardPaid { get; set; }
    }

    /// <summary>The upgrades of one restaurant.</summary>
    public sealed class ShopInfo
    {
        public int ID { get; set; }
        public List<DeviceInfo> Devices { get; set; } = [];
        public List<IngredientInfo> Ingredients { get; set; } = [];
    }

    /// <summary>Something in a kitchen that can be upgraded, by its number in the restaurant.</summary>
    public abstract class UpgradeInfo
    {
        public int ID { get; set; }
        public int Level { get; set; } = 1;
    }

    /// <summary>The upgrade level of a device.</summary>
    public sealed class DeviceInfo : UpgradeInfo;

    /// <summary>The upgrade level of an ingredient.</summary>
    public sealed class IngredientInfo : UpgradeInfo;

    /// <summary>A refresh of a level; nothing makes these, but the format keeps them.</summary>
    public sealed class CityRefreshLevel
    {
        public int Level { get; set; } = -1;
        public int Count { get; set; }
        public string? RefreshTime { get; set; } = "null";
        public int ActivityType { get; set; }
    }

    /// <summary>The active home tasks.</summary>
    public sealed class TaskInfo
    {
        public List<TaskInfoNode> TaskInfoNodes { get; set; } = [];
    }

    /// <summary>One active home task.</summary>
    public sealed class TaskInfoNode
    {
        public int ID { get; set; }
        public int Status { get; set; }
        public int LaucherCode { get; set; }
        public List<int> TargetProgress { get; set; } = [];
    }

    /// <summary>Today's daily tasks, as parallel lists.</summary>
    public sealed class DailyTaskInfo
    {
        public List<int> Ids { get; set; } = [];
        public List<int> Prog { get; set; } = [];
        public List<int> targetProg { get; set; } = [];
    }

    /// <summary>The forced tutorial chains.</summary>
    public sealed class BeginnerGuide
    {
        public List<BeginnerGuideNode> BGNodes { get; set; } = [];
    }

    /// <summary>The current step of one forced tutorial chain; status 1 is finished.</summary>
    public sealed class BeginnerGuideNode
    {
        public int ID { get; set; }
        public int GroupId { get; set; }
        public int Status { get; set; }
    }

    /// <summary>All achievements.</summary>
    public sealed class AchievementSaveData
    {
        public List<AchievementSaveDataNode> ASDNode { get; set; } = [];
    }

    /// <summary>One achievement; only a running one has conditions.</summary>
    public sealed class AchievementSaveDataNode
    {
        public int Id { get; set; }
        public int Status { get; set; }
        public List<SubCondition>? Condition { get; set; }
    }

    /// <summary>The progress of one condition of an achievement.</summary>
    public sealed class SubCondition
    {
        public int Count { get; set; }
        public int Status { get; set; }
    }

    /// <summary>The package claimed on each day of the login calendar, or 0.</summary>
    public sealed class DailyReward
    {
        public List<int> IDs { get; set; } = [];
    }

    /// <summary>The feature locks.</summary>
    public sealed class FuncOpenInfo
    {
        public List<OpenFuncData> funcOpenNodes { get; set; } = [];
    }

    /// <summary>The lock of one feature.</summary>
    public sealed class OpenFuncData
    {
        public int id { get; set; }
        public int unOpenState { get; set; }
    }

    /// <summary>One-time marks, each 0 or 1.</summary>
    public sealed class FirstInfo
    {
        public int firstFollowFB { get; set; }
        public int firstLike { get; set; }
        public int firstWatchAds { get; set; }
        public int firstTakeBoost { get; set; }
        public int firstAchievement { get; set; }
        public int firstMiniGameSlot { get; set; }
        public int firstMiniGameDoll { get; set; }
        public int firstMap { get; set; }
        public int firstHome { get; set; }
        public int firstEnterGame { get; set; }
        public int firstOpenSlotMachine { get; set; }
        public int firstActiveNew { get; set; }
    }

    /// <summary>The boosters and other items held.</summary>
    public sealed class PropInfo
    {
        public List<PropInfoNode> PropInfoNodes { get; set; } = [];
    }

    /// <summary>One kind of item held.</summary>
    public sealed class PropInfoNode
    {
        public int ID { get; set; }
        public int Count { get; set; }

        /// <summary>1 while the item is new to the player.</summary>
        public int First { get; set; }

        public double endTime { get; set; }
    }

    /// <summary>The home of early saves.</summary>
    public sealed class HomeInfo
    {
        public int LastActivieRoom { get; set; } = 1;
        public List<HomeItem> HomeItems { get; set; } = [];
    }

    /// <summary>A piece of furniture of early saves.</summary>
    public sealed class HomeItem
    {
        public int ID { get; set; }
        public int UsingSkin { get; set; } = -1;
        public List<int> Skins { get; set; } = [];
        public int Status { get; set; }
        public int Count { get; set; }
    }
}
