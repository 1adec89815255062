using System.Text.Json.Serialization;

namespace Harborbite.Save.TolmiraFile;

// The names and the order of these properties are the file format: never rename or move one, misspelt or not.
public sealed partial class TmSaveData
{
    /// <summary>The player's whole lasting state: what the save file and the cloud copy hold.</summary>
    public sealed class TableItem
    {
        public string? LocalName { get; set; }
        public int PersonalPhotoID { get; set; }
        public int AvatarFrame { get; set; }

        /// <summary>When the record was last saved, in seconds since 1970 on the device's local clock.</summary>
        public double Version { get; set; }

        /// <summary>The application version that last saved the record, which decides the corrections it needs.</summary>
        public string? HbAppVersion { get; set; }

        public int GameID { get; set; }
        public string? PreFacebookID { get; set; }
        public string? PrePlayFabID { get; set; }

        /// <summary>Only ever read, from old saves: the token is a secret and lives in protected storage.</summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWriting)]
        public string? AccessToken { get; set; }

        public string? LastLoginFacebook { get; set; }
        public string? PlayFabEntityID { get; set; }
        public string? PlayFabEntityType { get; set; }
        public string? PlayFabFileLoadURL { get; set; }
        public string? LastSaveTime { get; set; }

        /// <summary>Stamped right before an upload to the cloud.</summary>
        public string? SaveTimeStamp { get; set; }

        /// <summary>The stamp of the copy last exchanged with the cloud.</summary>
        public string? LocalSaveTimeStamp { get; set; }

        /// <summary>1 once the reward for the social login was given.</summary>
        public int FbIG { get; set; }

        public int Score { get; set; }

        /// <summary>0 while sound effects are on.</summary>
        public int SoundSet { get; set; }

        /// <summary>0 while music is on.</summary>
        public int MusicSet { get; set; }

        public int PlayerDiamons { get; set; }
        public int PlayerEnergy { get; set; }
        public int PlayerTickets { get; set; }
        public int YachtGolds { get; set; }
        public int CookingLevel { get; set; }
        public int SeqLoginDays { get; set; }
        public int HaveRateUs { get; set; }
        public string? FirstEnterDate { get; set; }
        public string? LastLoginRewardTime { get; set; }
        public string? LastDailyTaskTime { get; set; }

        /// <summary>When the running refill period of one heart began.</summary>
        public string? LastExitTime { get; set; }

        /// <summary>When the player last left the game.</summary>
        public string? LastExitGameTime { get; set; }

        public string? LastResettingTime { get; set; }
        public string? UseSuperHeartTime { get; set; }
        public int LastActiveCity { get; set; }
        public int EnableWorldMapCity { get; set; }

        /// <summary>Seconds of super heart bought since <see cref="UseSuperHeartTime"/>.</summary>
        public int SuperHeartTime { get; set; }

        public TopActivityData RunningTopData { get; set; } = new();
        public TopActivityData PreviousTopData { get; set; } = new();
        public int LanguageType { get; set; }
        public int LastSelecCity { get; set; }
        public List<bool> ShopFirstBuy { get; set; } = [];
        public int SlotPlayed { get; set; }
        public BeginnerGuide ForceTutorials { get; set; } = new();
        public List<int> OptionalTutorials { get; set; } = [];
        public List<int> ActivateTutorials { get; set; } = [];
        public List<int> GameFailReasons { get; set; } = [];
        public DailyTaskInfo DailyTasks { get; set; } = new();

        /// <summary>The home of early saves; loading turns it into <see cref="YachtInfo"/>.</summary>
        public HomeInfo? Home { get; set; }

        public TaskInfo ActivedTask { get; set; } = new();
        public List<int> CompletedTaskIDs { get; set; } = [];
        public TmWorld PlayerWorldInfos { get; set; } = new();
        public PropInfo PropInfos { get; set; } = new();
        public DailyReward DailyRewards { get; set; } = new();
        public AchievementSaveData AchieventData { get; set; } = new();
        public LocalActivityData LActData { get; set; } = new();
        public FirstInfo FI { get; set; } = new();
        public string? LastWatchAdv { get; set; }
        public Dictionary<string, string>? FriendGifts { get; set; }
        public Dictionary<string, string>? RequestFriend { get; set; }
        public Dictionary<string, int>? ItemUnlock { get; set; }
        public Ruz ruzInfo { get; set; } = new();

        /// <summary>One bit for each <see cref="EBoughtGiftType"/>.</summary>
        public int BoughtGift { get; set; }

        /// <summary>One bit for each <see cref="SthSpecialDoneFlag"/>.</summary>
        public int SpecailDoneFlag { get; set; }

        public DDNACtrlSalePackData DDNACtrlSalePackData { get; set; } = new();
        public double SpecialOfferEndTime { get; set; }
        public double ExquisiteEndTime { get; set; }
        public double LegendaryEndTime { get; set; }
        public long EnergyBuyPlayAdsTickes { get; set; }
        public long WinPanelAdsTickes { get; set; }
        public double DoubEnergyBuyPlayAdsTickes { get; set; }
        public double DoubWinPanelAdsTickes { get; set; }
        public double DoubCityMapFirstPopAdsTickes { get; set; }
        public double DoubCityMapSecondPopAdsTickes { get; set; }

        /// <summary>Two counters of four bits: "watch more" advertisements in the low one, normal ones in the high one.</summary>
        public int WatchMoreAdsCountFlag { get; set; }

        public string? WatchAdsActCdTime { get; set; }
        public AdsActivityInfo AdsActInfo { get; set; } = new();
        public AdsTaskInfo AdsTask { get; set; } = new();
        public List<int> WaitNoticeAchi { get; set; } = [];
        public string? FBIconUrl { get; set; }
        public int UnlockedMiniGame { get; set; }
        public int EnterHomeCount { get; set; }
        public Dictionary<string, int>? StoreDic { get; set; }
        public Dictionary<string, List<int>> DeviceIngredientIDs { get; set; } = [];

        /// <summary>The finished restaurant whose poster is still to come.</summary>
        public int? CongratulateRestaurant { get; set; }

        public double BasePoints { get; set; }
        public double BalancePoints { get; set; }
        public FuncOpenInfo FuncOpenInfo { get; set; } = new();

        /// <summary>The newest level button shown, as city × 100 + level.</summary>
        public int BtnShowLevels { get; set; }

        public YachtInfo YachtInfo { get; set; } = new();
        public int SlotMachineFreeTimes { get; set; }
        public List<int> NotificationsList { get; set; } = [];
        public LastCityExchange PlayerLastCityExchange { get; set; } = new();
        public List<int> ReceivedYachtGiftIDs { get; set; } = [];
        public JackpotPlayerData? JackpotPlayerData { get; set; }
        public BattlePassPlayerData? BattlePassPlayerData { get; set; }

        /// <summary>Only ever read, from old saves: the season before, which now lies in <see cref="Aside"/>.</summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWriting)]
        public BattlePassPlayerData? LastBattlePassPlayerData { get; set; }

        public PiggyBankData? PiggyBankData { get; set; }
        public ActivityMapInfo? ActivityMapInfo { get; set; }
        public ActivityTaskInfo ActivityTaskInfo { get; set; } = new();
        public string? LastActivityTaskTime { get; set; }
        public string? ActivityTaskOpenTime { get; set; }
        public int DailyWinningStreaking { get; set; }
        public TMActivityYachtItemInfo ActivityYachtItemInfo { get; set; } = new();
        public GrowthPackagePlayerData? GrowthPackagePlayerData { get; set; }
        public FruitRunActivityInfo? FruitRunInfo { get; set; }
        public int FruitRunPlayerScore { get; set; }
        public GoldenHatPlayerData? GoldenHatPlayerData { get; set; }
        public AdvertisingLocalData AdvertisingLocalData { get; set; } = new();

        /// <summary>The latest store purchases whose goods this record holds.</summary>
        public List<string>? GrantedTransactions { get; set; }

        /// <summary>The marks of the latest rewards that this record holds, by series.</summary>
        public Dictionary<string, List<string>>? PaidMarks { get; set; }

        /// <summary>The latest gifts sent to the player that this record holds.</summary>
        public List<string>? TakenGifts { get; set; }

        public OwedData Owed { get; set; } = new();
        public RunsAside Aside { get; set; } = new();
        public ClockData Clock { get; set; } = new();
        public CloudData Cloud { get; set; } = new();

        /// <summary>
        /// When the player last did something. A mere start only changes <see cref="LastSaveTime"/>. Null in a save of an earlier version.
        /// </summary>
        public string? LastPlayedTime { get; set; }

        /// <summary>The record of a player who has not begun. A text that leaves a member out does not get these values.</summary>
        public static TableItem NewSave() => new()
        {
            PreFacebookID = "0",
            PlayerEnergy = Common.PlayerMaxEnergy,
            CookingLevel = 1,
            EnableWorldMapCity = 1,
            LanguageType = -1,
            LastSelecCity = -1,
            SlotMachineFreeTimes = 3,
            JackpotPlayerData = new(),
            BattlePassPlayerData = new(),
            ActivityMapInfo = new(),
            GrowthPackagePlayerData = new(),
        };
    }
}
