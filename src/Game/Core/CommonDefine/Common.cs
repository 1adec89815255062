namespace Harborbite.Core.CommonDefine;

/// <summary>The values that the whole game agrees on, and the small helpers that every screen uses. One file for each family.</summary>
public static partial class Common
{
    public const int PlayerMaxEnergy = 5;
    public const int PlayerUPMaxEnergy = 8;
    public const int PlayerEnergyRenewSeconds = 1800;

    /// <summary>The cap of every currency and counter.</summary>
    public const int PlayerMaxAssets = 999999999;

    /// <summary>Amounts from here on are shown in a short form.</summary>
    public const int UIGeneralShowAssets = 999999;

    public const int CanUnlockMaxShopID = 30;
    public const int GameSceneMaxLevel = 90;
    public const int PerLevelMaxStatus = 3;
    public const int MaxVaildDeviceLv = 3;
    public const int MaxValidIngredientLv = 3;
    public const int MaxSeqLoginDays = 7;

    /// <summary>Of a player's name, wherever it is typed.</summary>
    public const int MaxNameLenght = 25;

    public const int contUnlockAchievementCity = 1;
    public const int contUnlockAchievementLevel = 8;
    public const int contAdsUnlockLevel = 6;

    /// <summary>The group of forced tutorial steps that goes before the others.</summary>
    public const int PriorityGroup = 5;

    public const int FloorMaxNum = 2;
    public const int CurrentRoomCount = 15;
    public const int BeginYachtID = 2004;
    public const float ReplaceSkinHoldTime = 1;

    public const int DefNoticeGiftUnlockLevelUID = 10010071;
    public const int DefNoticeGiftCdTime = 259_200;
    public const int DefMaxRefreshCount = 5;
    public const int DefRenewTime = 600;
    public const int contCondiLegendaryGift = 1400;
    public const int contCondiExquisiteGift = 300;
    public const int contCondiSpecialGift = 60;
    public const float DailyTaskDifficultPercent = 0.4f;

    public const float DefComboDelayTime = 2;
    public const int SnackSeatCount = 4;
    public const int SnackDeviceTypeNum = 6;
    public const int SnackIngredientTypeNum = 16;
    public const int CustomerBornPosiCount = 2;
    public const float MinSeatOffset = 0.1f;
    public const int CustomerSortOrder = 0xFFFFFF;

    public const float ScreenDefWidth = 1024;
    public const float ScreenDefHeight = 768;
    public const float DefDialogSpeed = 1500;
    public const float OriginCameraSize = 5.5f;
    public const float NormalCameraSize = 7.68f;

    /// <summary>Stands for "no position".</summary>
    public static readonly Vector2 InvalidVector2 = new(-10000);

    private static readonly PerStart<bool> isTutorialCombo = new();

    /// <summary>The tutorial step that teaches the combo is running.</summary>
    public static ref bool IsTutorialCombo => ref isTutorialCombo.Value;
}
