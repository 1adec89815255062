using Harborbite.Analytics;
using Harborbite.City.Buildings;
using Harborbite.City.Decorations;
using Harborbite.City.Ship;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engagement;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Events;
using Harborbite.Friends;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Offers;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>The conductor of a city's map: it sets the scene up for the player's progress, and begins whatever is due on entry.</summary>
public sealed partial class MainSceneManager : Component
{
    public const string MapCanvasTag = "MapCanvas";
    public const string FirstViewName = "FirstEnterMapCameraPos";
    public const float UsualCameraSize = 5.5f;

    private const string StartLock = "MainStart";
    private const string Map = "../MapCanvas/MainCity/MainCityLongBg";
    private const string HeroinePath = "Assets/Animations/DragonBones/Map/Ruz/Ruz.prefab";
    private const string AdsBubbleControllerPath = "Assets/Prefabs/Map/Ads/AdsBubbleCtr.prefab";
    private const float contIntervalPlaySurfSound = 15;
    private const float contIntervalPlaySeagullSound = 20;

    private static readonly PerStart<MainSceneManager?> current = new();

    [Child(Map + "/Buildings")]
    private readonly Node buildingsParent = null!;

    [Child(Map + "/StarShipBtn")]
    private readonly Button starShipBtn = null!;

    [Child]
    private readonly ShipMoveManager ship = null!;

    private List<CityBuilding> buildings = [];
    private AmbientSounds mSurfSounds = null!;
    private AmbientSounds mSeaGullSounds = null!;

    /// <summary>The manager of the loaded city; null in every other scene.</summary>
    public static MainSceneManager? instance => current.Value.Alive();

    public Sprite? NextCityIcon { get; set; }

    /// <summary>Holds the named places of the camera.</summary>
    public Node? PosRoot { get; set; }

    public float RuzSize { get; set; } = 1.8f;

    public int CurrentCityID { get; private set; }

    public bool IsFirstEnterMap { get; private set; }

    /// <summary>Whether upgrades cost diamonds too, as it was when the map was entered.</summary>
    public bool IsNeedDiamondUpgrade { get; private set; }

    [Child(Map)]
    public Node MainBgObj { get; private set; } = null!;

    /// <summary>Holds the effects that fly over the map.</summary>
    [Child(Map + "/OverGround")]
    public Node OverGround { get; private set; } = null!;

    /// <summary>The heroine, who stands at the newest restaurant.</summary>
    public Node? Ruz { get; private set; }

    public FriendPictures Friends { get; private set; } = null!;

    public AdBubbles Bubbles { get; private set; } = null!;

    public MapNotices Notices { get; private set; } = null!;

    /// <summary>Buildings set themselves up from what the manager's creation has found.</summary>
    protected override int StepOrder => -10;

    private static CameraHandle Camera => CameraHandle.Instance!;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private bool IsShipAtOrPastFirstRestaurant => PlayerRuntimeData.ShipShopType() >= Levels.GetFirstRestaurant(CurrentCityID);

    protected override void Created()
    {
        current.Value = this;
        MapLocks.Input(StartLock, locked: true);
        CurrentCityID = PlayerRuntimeData.GetLastActiveCity();
        KeyAndTicketRepair.CheckIfEnoughKeysAndTicket(CurrentCityID);
        ActivityTaskManager.Instance.Load();
        ActivityTaskManager.Instance.Setup();
        IsFirstEnterMap = CheckFirstEntry();
        IsNeedDiamondUpgrade = Global.IsNeedDiamondUpgrade;
        Global.IsCityCameraMoving = Global.IsCityCameraScale = false;

        Ruz = Assets.Load<Template>(HeroinePath)?.Instantiate(buildingsParent, active: false);
        Ruz?.Scale = new Vector2(RuzSize);
        PropManager.IsUsingProp_RuzSkin.Add(RefreshRuzPos);
        mSurfSounds = new AmbientSounds(MainBgObj.Find("Sounds"), "Surf", contIntervalPlaySurfSound);
        mSeaGullSounds = new AmbientSounds(MainBgObj.Find("Sounds"), "SeaGull", contIntervalPlaySeagullSound);
        Friends = new FriendPictures(CurrentCityID, levelBtns);
        Bubbles = new AdBubbles(MainBgObj.Parent!, CurrentCityID);
        Notices = new MapNotices(this);
        PlaceMerchant();
        Assets.TryLoad<Template>(AdsBubbleControllerPath)?.Instantiate(MainBgObj.Root);
    }

    protected override void Start()
    {
        MapLocks.Input(StartLock, locked: false);
        (PlayerRuntimeData.DebugActivityEnable, PlayerRuntimeData.DebugActivityType) = (false, 0);
        DataAnalysis.ClearFailTimes();
        mActivityDialog = UIManager.OpenIfBuilt(Common.ActivityPanelNew) as ActivityPanelNew;
        buildings = buildingsParent.AllBelow<CityBuilding>();
        buildings.ForEach(building => building.InitBuildingTip());
        RegisterLevelButtons();
        OpenNextCityOrFirstLevels();
        if (CheckFirstRestauantUnlocked())
            UpdateActivityLevel(0, playAnim: false);
        RefreshRuzPos();
        PrepareShipButton();
        ReopenLevelPanelAfterPause();
        PlayerRuntimeData.PlayerBlueBtnLevel = Common.InvaildLevel;
        PrepareCamera();
        VoiceManager.StopAll();
        VoiceManager.PlayCityBg();
        RefreshHasAni();
        BeginEntry();
        Bubbles.InstantiateAdPop();
    }

    protected override void AfterUpdate()
    {
        mSurfSounds.PlayIfDue();
        mSeaGullSounds.PlayIfDue();
    }

    protected override void Destroyed()
    {
        PropManager.IsUsingProp_RuzSkin.Remove(RefreshRuzPos);
        GameModeBase.PrevLevelState = 0;
    }

    /// <summary>Whether the ribbon of the city's first restaurant is cut. The first city's never has one.</summary>
    public bool CheckFirstRestauantUnlocked()
    {
        if (CurrentCityID == 1 || PlayerRuntimeData.IsFirstRestaurantOpened(CurrentCityID)
            || PlayerRuntimeData.ShipShopType() > Levels.GetFirstRestaurant(CurrentCityID))
            return true;
        int step = CDManager.Table<TutorialInfoTable>()
            .GetIDFromTriggerParameter(TriggerType.UnlockBuilding, CityBuilding.TutorialParameter(CurrentCityID, 1));
        return PlayerRuntimeData.GetTutorialStatusByID(step) == 1;
    }

    public void StopAllGroundSound()
    {
        mSurfSounds.Silence();
        mSeaGullSounds.Silence();
    }

    public CityBuilding? GetCityBuilding(int buildingId) => buildings.Find(building => building.Id == buildingId);

    public CityBuilding? GetCityBuildingByShopId(int shopId) =>
        buildings.Find(building => building.IsRestaurant && building.ShopType == shopId);

    public CityBuilding? GetCityFirstRestauant() => buildings.FirstOrDefault();

    public int GetBuildingsCount() => buildings.Count;

    public void RefreshBuildTipText() => buildings.ForEach(building => building.RefreshTipText());

    public void RefreshRuzPos() =>
        buildings.LastOrDefault(building => building.IsRestaurant && building.ShopType <= PlayerRuntimeData.PlayerCanSelectShopType())
            ?.ChangeRuzPos(isPassAllLevel: true);

    /// <summary>Tells the tutorial of every landmark whose last key has just arrived.</summary>
    public void CheckBuildingUnlockTutorial()
    {
        int keys = PlayerRuntimeData.PlayerKeys();
        foreach (CityBuilding landmark in buildings.Where(building => !building.IsRestaurant && building.UnlockLevel == keys))
            BeginnerGuideManager.CheckTutorial(TriggerType.CanUnlockBuilding, (int)CityBuilding.BuildingType.BT_Building, landmark.Node);
    }

    public void OnClickStarShip()
    {
        if (!ship.IsStart || BeginnerGuideManager.IsTutorialOpening)
            Global.JumpSceneToHome(-1);
    }

    public void OnCloseUIClick() =>
        UIManager.GetExistencePanelByName<WinBase>(Common.PlayerInfoPanel)?.Node.Get<HiddenTopUI>()?.HideTopUi();

    public void PlayRewardAnimation() => GameModeBase.ClearRewards();

    /// <summary>Lets the upgrade panel greet the newest restaurant's items, but for those that it has from its first level on.</summary>
    private static void RefreshHasAni()
    {
        int restaurant = PlayerRuntimeData.PlayerCanSelectShopType();
        IngredientInfoTable ingredientTable = CDManager.Table<IngredientInfoTable>();
        MachineInfoTable deviceTable = CDManager.Table<MachineInfoTable>();
        ingredientTable.GetIngredientIDsByShop(restaurant, out List<int> ingredients);
        deviceTable.GetDeviceIDsByShop(restaurant, out List<int> devices);
        DeviceUpgradePanel.UnlockItemIDs.AddRange([.. ingredients.Where(id => ComesLater(ingredientTable.GetUsableLevel(id)))
            .Concat(devices.Where(id => ComesLater(deviceTable.GetDeviceMinUsaleLevel(id))))
            .Except(DeviceUpgradePanel.UnlockItemIDs)]);

        static bool ComesLater(int level) => level % LevelsPerBlock != 1;
    }

    private bool CheckFirstEntry()
    {
        if (CurrentCityID == 1)
            return false;
        if (IsShipAtOrPastFirstRestaurant)
        {
            PlayerRuntimeData.PassBeforeCityEnterTutorial(CurrentCityID);
            return false;
        }

        if (CDManager.Table<CityInfoTable>().GetCityTutorialIDs(CurrentCityID) is [var welcome, ..]
            && PlayerRuntimeData.GetTutorialStatusByID(welcome) == 1)
            return false;
        DailyTaskManager.Instance.CheckDailyTask(EDailyTaskType.EDTT_UnlockNewCity, 1);
        return true;
    }

    private void PlaceMerchant()
    {
        if (!BeCtrlMysteryShopManager.IsMysteryShopCome)
            return;
        if (MainBgObj.Find("../MysteryShopPos") is { } place)
            place.Add<MysteryShopManager>();
        else
            Log.Error($"City {CurrentCityID} has no MysteryShopPos.");
    }

    private void OpenNextCityOrFirstLevels()
    {
        int keysMissing = PlayerRuntimeData.CurentCityMaxKey() - PlayerRuntimeData.PlayerKeys();
        if (keysMissing < 0)
            Log.Error(" current goldcard is error ");
        if (keysMissing == 0 && PlayerRuntimeData.CanSelectMaxShopType() != Common.CanUnlockMaxShopID)
            PlayerRuntimeData.MakeWorldInfoIfNull(CurrentCityID + 1);
        else if (PlayerRuntimeData.PlayerMaxLevel() < LevelsPerBlock)
            PlayerRuntimeData.UnlockNewWatchMaxLevels();
    }

    private void PrepareShipButton()
    {
        starShipBtn.Clicked.Set(OnClickStarShip);
        starShipBtn.Interactable = Scenes.Exists(Common.YachtSceneName);
        starShipBtn.Node.Child("ShipBtnImg").Active = starShipBtn.Interactable;
    }

    private void PrepareCamera()
    {
        const float VeniceFirstView = 6;
        (float widest, float closest) = (EWorldType)CurrentCityID switch
        {
            EWorldType.WT_La => (11, 4.7f),
            <= EWorldType.WT_HongKong => (8, 4.7f),
            <= EWorldType.WT_Hawaii => (9, 3.4f),
            _ => (8, 4),
        };
        Camera.SetScreenSizeLimite(widest, closest);
        Camera.UpdateScreenSize(CurrentCityID != (int)EWorldType.WT_Venice ? UsualCameraSize : IsFirstEnterMap ? VeniceFirstView : closest);
        CheckMapMove(0);
    }
}
