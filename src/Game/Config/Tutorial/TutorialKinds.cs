namespace Harborbite.ConfigureTable;

/// <summary>The kinds of tutorial steps.</summary>
public enum TutorialType
{
    Force = 1,
    Optional = 2,
    Activate = 3,
}

/// <summary>The events that start a tutorial step.</summary>
public enum TriggerType
{
    EnterMainScene = 1,
    EnterGameScene = 2,
    FinishLastGuide = 3,
    FoodCooked = 4,
    EnterHomeScene = 5,
    FinishHomeTask = 6,
    LongPress = 7,
    SelectLevel2and3 = 8,
    EnterPanel = 9,
    UnlockHome = 10,
    UnlockBuilding = 11,
    TicketCount = 12,
    CityPassed = 13,
    FoodBurned = 14,
    UnlockYachtItem = 15,
    ShipChangeTier = 16,
    CustomeWaitLeft = 17,
    GameFail = 18,
    RewardTip = 19,
    SelectLevelPanle = 20,
    LevelUsable = 21,
    ReduceEnergyInMap = 22,
    FindKey = 23,
    FirstMaxCombo = 24,
    OrganicFoodActive = 25,
    FirstUnlockProp = 26,
    FirstComboAnim = 27,
    CanUnlockBuilding = 28,
    FirstTigerMachine = 29,
    PropUsingInLevel = 30,
    FirstBeginYacht = 31,
    FirstGetSuperHeart = 32,
    UnlockNewCity = 33,
    AddFirewood = 34,
    GoalTimeLevel = 35,
    UnableGoToNextCooking = 36,
    FirstExchangePanel = 37,
    HomeSceneCompleteHidePartyTask = 38,
    CheckLocalNameEmpty = 39,
    CantRefrigerate = 40,
    FoodOrdered = 41,
    Max = 42,
}

/// <summary>What kind of thing a step shows.</summary>
public enum TriggerAction
{
    None = 0,
    Dialog = 1,
    BubbleDialog = 2,
    CircleClick = 3,
    Bubble = 4,
    Animation = 5,
    JumpScene = 6,
    LongPressTipsForBubble = 7,
    Slider = 8,
}

/// <summary>The gestures of the pointing hand.</summary>
public enum HandType
{
    None = 0,
    Click = 1,
    DoubleClick = 2,
    LongTouch = 3,
    DownClick = 4,
    DownArrowClick = 5,
    DragSlider = 6,
}

/// <summary>Whence the hand comes. From above it points at that corner of its target, so that the rest stays in sight.</summary>
public enum HandSide
{
    LowerRight = 0,
    UpperRight = 1,
    UpperLeft = 2,
}

/// <summary>How a highlight is cut out.</summary>
public enum CircleType
{
    Cutout = 0,
    CutoutWithLine = 1,
}

/// <summary>How a step ends.</summary>
public enum FinishCondition
{
    ClickWin = 1,
    ClickBtn = 2,
    AutoCloseWin = 3,
    DragSliderToMax = 4,
}

/// <summary>Whether a finished step is recorded, and where a resumed chain goes on.</summary>
public enum RollBack
{
    NoSave = 0,
    Save = 1,
    Jump = 2,
}

/// <summary>The background behind a highlight: almost clear or dark.</summary>
public enum MaskType
{
    AlphaMask = 0,
    Mask = 1,
}
