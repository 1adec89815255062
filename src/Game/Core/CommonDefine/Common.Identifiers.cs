namespace Harborbite.Core.CommonDefine;

// How identifiers are put together:
//   level       10000000 + restaurant * 10000 + main level * 10 + sub-level
//   device       2000000 + restaurant * 100 + number
//   ingredient   3000000 + restaurant * 100 + number
public static partial class Common
{
    public const int InvalidValue = -1;
    public const int InvaildDeviceID = -1;
    public const int InvaildLevel = -1;

    public const int ConstLevelIDOffset = 10000;
    public const int ConstLevelMask = 1000;
    public const int MainLevelMask = 10;
    public const int RestaurantMask = 10000;
    public const int CityMask = 100000;
    public const int ActivityLevelMask = 10;
    public const int contCityBase = 1000;
    public const int contAchievementSubSuffix = 10000000;
    public const int GameMallCategoryMask = 1000;
    public const int GameMallSortCategoryMask = 100;

    public const int contMachineBase = 2000000;
    public const int DeviceShopTypeMask = 1000;
    public const int DeviceTypeMask = 100;
    public const int DeviceLevelMask = 10;
    public const int DeviceSpriteLevelMask = 10;
    public const int contCakeMachineDeviceID = 2000102;

    public const int contIngreBase = 3000000;
    public const int IngredientLevelMask = 10;
    public const int IngredientTypeMask = 1000;
    public const int IngredientDeviceMask = 100000;
    public const int IngredientShopMask = 10000000;
    public const int IngredientGameIDOffset = 7;
    public const int IngredientGameIDTypeMask = 127;
    public const int IngredientLongXia = 3000301;
    public const int IngredientYuMi = 3000303;
    public const int sanwichId = 3000704;

    public const int ActivityCityMinValue = 70;
    public const int ActivityRegionMinValue = 700;

    /// <summary>The levels that begin with tutorial customers.</summary>
    public static readonly IReadOnlyList<int> TutorialLevel =
        [10010011, 10010041, 10010071, 10020261, 10070611, 10070621, 10130811, 10170911, 10080081, 10190311, 10190321];

    /// <summary>The levels that begin with dishes already on their plates.</summary>
    public static readonly IReadOnlyList<int> TutorialProductLevel = [10010041, 10080081];

    /// <summary>The tutorial steps that change the scene.</summary>
    public static readonly IReadOnlyList<int> JumpSceneTutorialIDs = [1013, 2004, 1029, 2033];

    /// <summary>The item that is the festival's currency, by event index.</summary>
    public static readonly IReadOnlyList<int> ActivityCurrencyArray = [101901];

    /// <summary>The rooms of each floor of the yacht.</summary>
    public static readonly IReadOnlyList<IReadOnlyList<int>> YachtFoolrList = [[.. Enumerable.Range(1, 10)], [.. Enumerable.Range(11, 10)]];

    public static bool CheckIsActivityWorld(int city) => city >= ActivityCityMinValue;

    public static bool CheckIsActivityRegion(int region) => region >= ActivityRegionMinValue;

    /// <param name="floor">Counted from 1.</param>
    public static IReadOnlyList<int>? GetFloorRoomListByFloorIndex(int floor) => YachtFoolrList.ElementAtOrDefault(floor - 1);

    /// <summary>The floor, counted from 1, that holds the room; -1 if none does.</summary>
    public static int GetFloorIndexByRoomId(int room) =>
        Enumerable.Range(1, YachtFoolrList.Count).FirstOrDefault(floor => YachtFoolrList[floor - 1].Contains(room), InvalidValue);

    /// <summary>Any number below 2 is the first floor.</summary>
    public static string GetYachtSceneName(int floor) => floor < 2 ? YachtSceneName : $"{YachtSceneName}{floor}";

    public static bool ContainsAll<T>(IEnumerable<T> all, IEnumerable<T> wanted) => wanted.All(all.Contains);
}
