using Harborbite.Analytics;
using Harborbite.City.Bubbles;
using Harborbite.City.Buildings;
using Harborbite.City.Decorations;
using Harborbite.City.Levels;
using Harborbite.City.Ship;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>The conductor of a city's map: it sets the scene up for the player's progress, and hands over to its entry.</summary>
public sealed class MainSceneManager : Component, IShowsFriends
{
    public const string MapCanvasTag = "MapCanvas";
    public const string FirstViewName = "FirstEnterMapCameraPos";
    public const float DefaultCameraSize = 5.5f;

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

    private List<CityBuilding> buildings = [];
    private Routine? entering;
    private AmbientSounds mSurfSounds = null!;
    private AmbientSounds mSeaGullSounds = null!;

    /// <summary>The manager of the loaded city; null in every other scene.</summary>
    public static MainSceneManager? instance => current.Value.Alive();

    /// <summary>Whether a city has a map, and levels to put on it. A map may be drawn before its levels are written.</summary>
    public static bool CanShow(int city) =>
        CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city) > 0 && Scenes.Exists(Common.GetCitySceneName(city));

    public Sprite? NextCityIcon { get; set; }

    /// <summary>Holds the named places of the camera.</summary>
    public Node? PosRoot { get; set; }

    public float RuzSize { get; set; } = 1.8f;

    public int CurrentCityID { get; private set; }

    public bool IsFirstEnterMap { get; private set; }

    /// <summary>What the level before this entry brought, until the player turns to another.</summary>
    public LevelOutcome? LastLevel { get; private set; }

    /// <summary>What the player has come for, until he turns to a level.</summary>
    public MapErrand? Errand { get; private set; }

    /// <summary>Whether upgrades cost diamonds too, as it was when the map was entered.</summary>
    public bool IsNeedDiamondUpgrade { get; private set; }

    [Child(Map)]
    public Node MainBgObj { get; private set; } = null!;

    /// <summary>Holds the effects that fly over the map.</summary>
    [Child(Map + "/OverGround")]
    public Node OverGround { get; private set; } = null!;

    /// <summary>The heroine, who stands at the newest restaurant.</summary>
    public Node? Ruz { get; private set; }

    [Child]
    public LevelPath Path { get; private set; } = null!;

    [Child]
    public ShipMoveManager Ship { get; private set; } = null!;

    public MapGuide Guide { get; private set; } = null!;

    public MapEntry Entry { get; private set; } = null!;

    public FriendPictures Friends { get; private set; } = null!;

    public AdBubbles Bubbles { get; private set; } = null!;

    internal bool IsEntryOver => entering is { IsDone: true };

    /// <summary>Neither the camera nor the ship, a building, the tutorial or a gift on its way holds the player's attention.</summary>
    internal bool IsQuiet => !Global.IsCityCameraMoving && !IsBusy
        && !TouchEventsManager.TouchEventsDict.Holds<BoosterGift>(TouchEventsType.Map);

    /// <summary>Nothing plays that the player has to watch, no panel is open, and none is about to.</summary>
    internal bool IsPlayerFree =>
        Global.IsPlayerFree && IsQuiet && !IsPlayerElsewhere && !TouchEventsManager.MoveableDict.Holds(TouchEventsType.Map);

    /// <summary>The player has turned to something: a panel, a level's button, a building, or another place.</summary>
    internal bool IsPlayerElsewhere => Guide.IsOpeningLevel || IsBuildingInCeremony || !MultiPanelCtrl.IsClear
        || TouchEventsManager.MoveableDict.Holds(TouchEventsType.OpenPanel) || MapGuide.IsGoingAboard || Global.IsJumpingScene;

    internal bool IsBuildingInCeremony => buildings.Exists(building => building.IsInCeremony);

    internal bool IsBusy => Ship.IsStart || BeginnerGuideManager.IsTutorialOpening || IsBuildingInCeremony;

    /// <summary>Buildings set themselves up from what the manager's creation has found.</summary>
    protected override int StepOrder => -10;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private bool IsShipAtOrPastFirstRestaurant => PlayerRuntimeData.ShipShopType() >= Levels.GetFirstRestaurant(CurrentCityID);

    protected override void Created()
    {
        current.Value = this;
        MapLocks.Input(this, locked: true);
        CurrentCityID = PlayerRuntimeData.GetLastActiveCity();
        TakeLastLevel();
        Errand = MapErrand.Take();
        KeyAndTicketRepair.CheckIfEnoughKeysAndTicket(CurrentCityID);
        IsFirstEnterMap = IsFirstEntry();
        if (IsFirstEnterMap)
            TaskEvents.Report(EDailyTaskType.EDTT_UnlockNewCity);
        else if (CurrentCityID != 1 && IsShipAtOrPastFirstRestaurant)
            PlayerRuntimeData.PassBeforeCityEnterTutorial(CurrentCityID);
        IsNeedDiamondUpgrade = Global.IsNeedDiamondUpgrade;

        Ruz = Assets.Load<Template>(HeroinePath)?.Instantiate(buildingsParent, active: false);
        Ruz?.Scale = new Vector2(RuzSize);
        PropManager.IsUsingProp_RuzSkin.Add(RefreshRuzPos);
        mSurfSounds = new AmbientSounds(MainBgObj.Find("Sounds"), "Surf", contIntervalPlaySurfSound);
        mSeaGullSounds = new AmbientSounds(MainBgObj.Find("Sounds"), "SeaGull", contIntervalPlaySeagullSound);
        Friends = new FriendPictures(CurrentCityID, Path.Buttons);
        Bubbles = new AdBubbles(MainBgObj.Parent!, CurrentCityID);
        Guide = new MapGuide(this);
        Entry = new MapEntry(this);
        Assets.TryLoad<Template>(AdsBubbleControllerPath)?.Instantiate(MainBgObj.Root);
    }

    protected override void Start()
    {
        MapLocks.Input(this, locked: false);
        PlayerRuntimeData.DebugActivityEnable = false;
        PlayerRuntimeData.DebugActivityType = 0;
        DataAnalysis.ClearFailTimes();
        buildings = buildingsParent.AllBelow<CityBuilding>();
        buildings.ForEach(building => building.InitBuildingTip());
        Path.RegisterLevelButtons(this);
        ReFreshFriendPicWithLevelBtn();
        OpenNextCityOrFirstLevels();
        if (CheckFirstRestauantUnlocked())
            Path.UpdateActivityLevel(0, playAnim: false);
        RefreshRuzPos();
        starShipBtn.Clicked.Set(OnClickStarShip);
        PlayerRuntimeData.PlayerBlueBtnLevel = Common.InvaildLevel;
        Guide.PrepareCamera();
        VoiceManager.PlayCityBg();
        UpgradeAdvice.RefreshHasAni();
        FeatureList.Tell(feature => feature.MapEntered(CurrentCityID));
        entering = Run(Entry.Play());
        Every(1, 1, CheckNewDay);
        NewsRound.ShowGiftsWhenFree(this, () => IsEntryOver && IsPlayerFree);
        Bubbles.InstantiateAdPop();
    }

    protected override void AfterUpdate()
    {
        mSurfSounds.PlayIfDue();
        mSeaGullSounds.PlayIfDue();
    }

    protected override void Destroyed() => PropManager.IsUsingProp_RuzSkin.Remove(RefreshRuzPos);

    /// <summary>What has brought the player here no longer matters.</summary>
    public void ForgetArrival()
    {
        LastLevel = null;
        Errand = null;
    }

    /// <summary>Opens the newest level, after all that the entry still has to show.</summary>
    public void QueueNewestLevel()
    {
        Errand = new MapErrand(MapGoal.NewestLevel);
        if (IsEntryOver)
            Guide.OpenNextLevel();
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

    public void RefreshRuzPos()
    {
        int newest = PlayerRuntimeData.PlayerCanSelectShopType();
        CityBuilding? restaurant = buildings.FindLast(building => building.IsRestaurant && building.ShopType <= newest);
        restaurant?.ChangeRuzPos(isPassAllLevel: true);
    }

    /// <summary>Places the friends anew, after a login or a change in their list.</summary>
    public void ReFreshFriendPicWithLevelBtn() =>
        Friends.CheckCreatFriendPic(Global.FBPFmanager.IsPFLogined(social: true) ? Global.FBPFmanager.GetPlayFabFriendStatistics() : []);

    public void HideAllFriendPicWithLevelBtn() => Friends.CheckCreatFriendPic([]);

    /// <summary>Tells the tutorial of a building that waits for its ribbon to be cut.</summary>
    public void CheckBuildingUnlockTutorial()
    {
        foreach (CityBuilding ready in buildings.Where(building => building.IsReadyToOpen))
            BeginnerGuideManager.CheckTutorial(TriggerType.CanUnlockBuilding, (int)ready.buildingType, ready.Node);
    }

    public void OnClickStarShip()
    {
        if (!Ship.IsStart || BeginnerGuideManager.IsTutorialOpening)
            Global.JumpSceneToHome(-1);
    }

    public void OnCloseUIClick() =>
        UIManager.GetExistencePanelByName<WinBase>(Common.PlayerInfoPanel)?.Node.Get<HiddenTopUI>()?.HideTopUi();

    private void CheckNewDay()
    {
        if (IsEntryOver && Entry.IsNewDay)
            entering = Run(Entry.PlayNewDay());
    }

    /// <summary>A won ticket stays off its counter until it has flown there.</summary>
    private void TakeLastLevel()
    {
        if (LevelOutcome.Waiting?.Tickets > 0)
            Wallet.UnderWay(Reward.Tickets)?.HoldWhile(() => this.IsAlive() && !Entry.AreWinningsShown);
        LastLevel = LevelOutcome.Take();
    }

    private bool IsFirstEntry()
    {
        if (CurrentCityID == 1 || IsShipAtOrPastFirstRestaurant)
            return false;
        bool isWelcomed = CDManager.Table<CityInfoTable>().GetCityTutorialIDs(CurrentCityID) is [var welcome, ..]
            && PlayerRuntimeData.GetTutorialStatusByID(welcome) == 1;
        return !isWelcomed;
    }

    private void OpenNextCityOrFirstLevels()
    {
        int keysMissing = PlayerRuntimeData.CurentCityMaxKey() - PlayerRuntimeData.PlayerKeys();
        if (keysMissing < 0)
            Log.Error(" current goldcard is error ");
        if (keysMissing == 0 && PlayerRuntimeData.CanSelectMaxShopType() != Common.CanUnlockMaxShopID)
            PlayerRuntimeData.MakeWorldInfoIfNull(CurrentCityID + 1);
        else if (PlayerRuntimeData.PlayerMaxLevel() < LevelInfoTable.LevelsPerBlock)
            PlayerRuntimeData.UnlockNewWatchMaxLevels();
    }
}
