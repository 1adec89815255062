using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Core.Utilities;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level.Customers;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Level.Control;

/// <summary>
/// The life of one level, from set-up to the last panel. It sets up, starts and steps the level by itself;
/// a restaurant derives from it and adds its kitchen.
/// </summary>
public partial class GameLogicManager : Component
{
    public const float DelayItemChange = 1;

    /// <summary>Seconds of play before the rules are checked, at the start and after a second chance.</summary>
    private const float WarmUpSeconds = 1;

    private static readonly PerStart<GameLogicManager?> current = new();

    private readonly ClosedSign closedSign = new();
    private float prevStartTime;

    public event Action<LevelInfo>? MissionStartedEvent;

    public event Action<LevelInfo>? MissionCompletedEvent;

    /// <summary>A missed goal has opened the offer to continue; a broken rule does not count.</summary>
    public event Action<LevelInfo>? MissionFailTriggeredEvent;

    public event Action<LevelInfo>? MissionFailedEvent;

    /// <summary>The controller of the level that is on screen.</summary>
    public static GameLogicManager? Current => current.Value.Alive();

    public EShopType InstanceShopType { get; set; }

    public TmProductManager ProductManager { get; set; } = null!;

    public CustomerManager CusManager { get; set; } = null!;

    /// <summary>Where the customers sit, from left to right.</summary>
    public Vector2[] Seats { get; set; } = [];

    public CustomerArrivals Arrivals { get; private set; } = null!;

    public Seating Seating => Arrivals.Seating;

    public LevelBoosters Boosters => field ??= new(this);

    public LevelController LevelController => GameModeBase.LevelController;

    public LevelInfo LevelInfo => GameModeBase.LevelInfo;

    public int LevelRegion => LevelInfo.region;

    /// <summary>The result that last ended play.</summary>
    public ECheckResult GameResult { get; private set; }

    protected Dictionary<int, int> ingredientSkinIDDic { get; private set; } = [];

    // Everything else in the scene reads the level's rules when it is created.
    protected override int StepOrder => -100;

    protected override void Created()
    {
        current.Value = this;
        Initialize();
        LevelScreens.OpenHud();
    }

    protected override void Start()
    {
        Log.Info("Game logic manager laucher.");
        Log.Info($"Current Shop type is{InstanceShopType}");
        GameResult = ECheckResult.ECR_Normal;
        GameInstance.SwitchStatus(EGameStatus.EGSPresent);
        Boosters.Listen();
        FeatureList.Tell(feature => feature.LevelBegan(LevelInfo));
        StartGame();
    }

    protected override void Update(float seconds)
    {
        if (GameInstance.GetGameStatus() is EGameStatus.EGSRunning or EGameStatus.EGSPaused)
            UpdatePaused();
        if (GameInstance.IsRunning)
            Play(seconds);
        Arrivals.GenerateCustomer(isForce: false);
    }

    protected override void Destroyed()
    {
        Global.HoldEventTime(false);
        PoolTools.GetInstance().ClearItem();
        PropManager.ClearAllUsePropDelegate();
    }

    /// <summary>Sets the level up and takes its heart. A restaurant calls this first, then sets up its kitchen.</summary>
    public virtual void Initialize()
    {
        PlayerLevelData.Initialize();
        GameInstance.Initialize();
        GameModeBase.Initialize(PlayerRuntimeData.SettleLevel());
        ChristmasActivitiesInitialize();
        ingredientSkinIDDic = CDManager.Table<IngredientInfoTable>().GetIngredientSkinIDDic(LevelRegion);
        PlayerLevelData.ListenTo(Combo);
        Arrivals = new CustomerArrivals(this);
        LevelAttempt.Enter();

        GameModeBase.MaxCustomer = LevelController.OrderNum;
        GameModeBase.MaxCustomerNum = LevelController.OrderNum;
        Log.Info($"Set GameModeBase.MaxCustomNum: {LevelController.OrderNum}");
        MissionCompletedEvent += DynamicDifficulty.Instance.OnMissionCompletedEvent;
        MissionFailedEvent += DynamicDifficulty.Instance.OnMissionFailedEvent;
        MissionFailTriggeredEvent += DynamicDifficulty.Instance.OnMissionFailTriggeredEvent;
        MissionStartedEvent += DynamicDifficulty.Instance.OnMissionStartedEvent;
        UIManager.ShowPanelIsInRestaurant();
        Node.GetOrAdd<MultiPanelCtrl>();
        Log.Info("Game mode initialize finish.");

        CusManager.CacheCustomers();
        DataAnalysis.RecordMissionStarted();
        MissionStartedEvent?.Invoke(LevelInfo);
    }

    public virtual void ChristmasActivitiesInitialize() => CusManager.AddActivityCustomer();

    /// <summary>Tells the tutorials that the level is there.</summary>
    public virtual void LoadCompeleted()
    {
        BeginnerGuideManager.CheckTutorialInTurn(TriggerType.EnterGameScene);
        if (GameModeBase.GoalTime > 0)
            BeginnerGuideManager.CheckTutorialInTurn(TriggerType.GoalTimeLevel, GameModeBase.GoalTime);
        if (PropManager.IsUseSuperHeart)
            BeginnerGuideManager.CheckTutorialInTurn(TriggerType.FirstGetSuperHeart, (int)EProp.EP_PropHeart15);
        LevelBoosters.OfferLessons();
    }

    public void StartGame()
    {
        LoadCompeleted();
        if (GameInstance.SwitchStatus(EGameStatus.EGSRunning))
            BeginPlay();
        VoiceManager.PlayGameSceneBg();
        SpecialProcessing();
    }

    /// <summary>A restaurant's own steps once play has begun.</summary>
    public virtual void SpecialProcessing()
    {
    }

    /// <summary>A restaurant answers the taps on its kitchen here.</summary>
    public virtual void OnTouchHandle(TmTouchData TouchData)
    {
    }

    /// <summary>Whether the kitchen takes taps now.</summary>
    public bool CanTouch() =>
        GameInstance.IsRunning && PlayerStatus.PlayerGS != EPlayerGameStatus.EPGS_Study && !BeginnerGuideManager.IsForceLock;

    /// <summary>Whether the player has come far enough in this city for a device or ingredient.</summary>
    public bool CanUseItem(int minUsableLevel) => PlayerRuntimeData.LastEnterMaxLevelByWorld(LevelInfo.cityId) >= minUsableLevel;

    public bool CheckDeviceIngredientItemCanUse(bool isDevice, int itemId)
    {
        if (isDevice)
        {
            int deviceId = MachineInfoTable.GetPlayerCurrentDeviceTableIDFormGameID(LevelRegion, itemId);
            return CanUseItem(CDManager.Table<MachineInfoTable>().GetDeviceMinUsaleLevel(deviceId));
        }

        int ingredientId = IngredientInfoTable.MakeIngredientTableID(LevelRegion, itemId);
        return CanUseItem(CDManager.Table<IngredientInfoTable>().GetUsableLevel(ingredientId));
    }

    /// <param name="Level">The upgrade level that the player has of it.</param>
    public bool CheckDeviceIngredientItemCanUse(bool isDevice, int itemId, out int Level)
    {
        Level = isDevice
            ? PlayerRuntimeData.PlayerDeviceLevel(LevelRegion, itemId)
            : PlayerRuntimeData.PlayerIngredientLevel(LevelRegion, itemId);
        return CheckDeviceIngredientItemCanUse(isDevice, itemId);
    }

    /// <summary>The last customer has come, and the sign says so.</summary>
    public bool IsClosed => closedSign.IsShown;

    /// <summary>Shows the closed sign once the last customer has come, and hides it otherwise. Answers whether it shows.</summary>
    public bool DisplayClosed() => closedSign.Refresh(isMirrored: CusManager.CustomUIChangeSide);

    private void BeginPlay()
    {
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Cooking, this);
        Arrivals.IsCanPresentCustomer = false;
        GameInstance.StartTime = Time.Now;
        GameInstance.PauseTime = 0;
        Log.Info("Game running!!!!");
        Run(Arrivals.CustomerSpawn());

        // A panel may have asked for a pause while there was no play to stop yet.
        if (IsPaused)
            TryPause(EGameStatus.EGSPaused);
    }

    private void Play(float seconds)
    {
        PlayerLevelData.IntervalTime += seconds;
        if (DisplayClosed())
            Arrivals.IsCanPresentCustomer = false;
        else if (GameInstance.AddExtraCustomer > 0 || GameInstance.AddExtraTime > 0)
            Arrivals.IsCanPresentCustomer = true;

        // The verdict waits for an open tutorial, whose next step may need the kitchen to go on.
        if (prevStartTime < WarmUpSeconds)
        {
            prevStartTime += seconds;
        }
        else if (!BeginnerGuideManager.IsTutorialOpening)
        {
            ECheckResult result = GameModeBase.Check();
            if (result != ECheckResult.ECR_Normal)
            {
                prevStartTime = 0;
                EndPlay(result);
                return;
            }
        }
        Boosters.Step(seconds);
    }

    private void EndPlay(ECheckResult result)
    {
        GameResult = result;
        Settlement(result);
    }
}
