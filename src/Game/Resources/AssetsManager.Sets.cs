/*
 * Builds lists of bundle names from scene names and the endings _res and _rt, and opens nothing
 * itself. City lists build on each other: a later city takes in the full list of the one before
 * it, down to city 1, whose full list adds the first ten yacht rooms. A list may name a bundle
 * twice, or one that the manifest lacks; LoadScene and IsExistABs pass over the latter.
 */
using System.Collections.Immutable;
using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Resources;

// The names of the bundles that each part of the game needs.
public static partial class AssetsManager
{
    public const int YachtResMaxCount = 20;
    public const int YachtRtCount = 15;
    public const int Yacht1ResCount = 10;
    /// <summary>
    /// The number of the last room, not a count for the second floor: GetHome2ABList covers rooms
    /// 11 to 20, and only 11 to 15 get a second part there.
    /// </summary>
    public const int Yacht2ResCount = 20;

    private const string Home = "home";
    private const int FestivalRestaurant = 701;
    private const int FestivalFloor = 4;
    private const int LastCityWithOneFloor = 6;

    private static readonly ImmutableArray<string> startGameNeedABNames =
    [
        ConfigureName, "common_panel", "font", "materials", "common", "commonmapnpc",
        "city1_losangeles", "city1_losangeles_rt", "city1_losangeles_res", "gamescene1", "gamescene1_res",
    ];

    /// <summary>
    /// BundleStore sets a downloaded manifest aside if it lacks one of these names that the
    /// package's manifest has, so a name added here also tightens that check.
    /// </summary>
    internal static IReadOnlyList<string> BundlesOfEveryStart => startGameNeedABNames;

    private static CityInfoTable Cities => CDManager.Table<CityInfoTable>();

    /// <summary>
    /// Lower case matters, as the manifest and the open bundles are looked up by exact name.
    /// </summary>
    public static List<string> GetGameSceneName(int gameSceneId) =>
        WithResources($"{Common.GameScenePreName}{gameSceneId}".ToLowerInvariant());

    public static List<string> GetCityMesResName(int cityId)
    {
        string city = Common.GetCitySceneName(cityId, lowerCase: true);
        return [.. WithResources(city), city + sceneRestaurantEndName];
    }

    public static List<string> GetFestivalActivityResName() =>
        [.. WithResources(Common.GetActivityMapName((int)EActivityCityType.Christmas, lowerCase: true)),
            .. GetGameSceneName(FestivalRestaurant)];

    /// <summary>What the player needs to go on from where the save stands.</summary>
    public static List<string> GetABNamesStartGame()
    {
        // Below 1, GetABNamesCity would log an error and return no city bundles.
        int city = Math.Max(1, PlayerRuntimeData.CanSelectWorld());
        int level = PlayerRuntimeData.PlayerCanSelectedMaxLevel(city, canMaxLevel: true);
        int restaurant = CDManager.Table<LevelInfoTable>().GetRestaurant(city, level, 1);
        // Union drops repeated names. The asset list at the end is a plain file that is fetched
        // along with the bundles.
        return [MainABName, .. startGameNeedABNames.Union(GetABNamesCity(city, restaurant)), Common.AssetFilesName];
    }

    /// <param name="minRes">True is enough to arrive and play the first restaurant; false is the whole city.</param>
    public static List<string> GetABNamesCity1(bool minRes)
    {
        List<string> worldMap = WithResources(Common.GameWorldMapName.ToLowerInvariant());
        List<string> required = [.. GetCityMesResName(1), .. GetFestivalActivityResName(), .. worldMap, .. GetGameSceneName(1)];
        return minRes ? required : [.. required, .. GetABNamesAllHome1Yatch(), .. Span(2, 4).SelectMany(GetGameSceneName)];
    }

    /// <summary>The city and every earlier one, in full.</summary>
    public static List<string> GetLastCityABNames(int cityID) => cityID == 1
        ? GetABNamesCity1(minRes: false)
        : [.. GetCityMesResName(cityID), .. RestaurantsOf(cityID).SelectMany(GetGameSceneName), .. GetLastCityABNames(cityID - 1)];

    /// <inheritdoc cref="GetABNamesCity1"/>
    public static List<string> GetABNamesCity(int cityId, bool minRes)
    {
        if (cityId < 1 || cityId > Common.CityScenes.Count)
        {
            Log.Error($"请检查 获取必备AB包名的传入参数cityID {cityId}");
            return [];
        }

        // Even the short list holds the earlier cities in full: for city 3, its own scene and
        // first restaurant, then all of cities 2 and 1.
        List<string> names = minRes ? GetABNamesToArrive(cityId) : GetLastCityABNames(cityId);
        return cityId > LastCityWithOneFloor ? [.. GetHome2ABList(), .. names] : names;
    }

    /// <summary>
    /// With a city out of range, only the restaurant's two names are left.
    /// </summary>
    public static List<string> GetABNamesCity(int cityId, int gameSceneId) =>
        [.. GetABNamesCity(cityId, minRes: true), .. GetGameSceneName(gameSceneId)];

    public static List<string> GetABNamesAllHome1Yatch() => Yacht(Yacht1ResCount, Yacht1ResCount);

    public static List<string> GetABNamesAllYatch() => Yacht(YachtResMaxCount, YachtRtCount);

    public static List<string> GetHome2ABList() =>
        [Home + 2,
            .. Span(Yacht1ResCount + 1, Yacht2ResCount).SelectMany(room => room <= YachtRtCount ? Room(room) : [RoomResources(room)])];

    public static List<string> GetABNamesYatchByFloor(int floor)
    {
        if (floor == FestivalFloor)
            return [Home + floor, "activityhome__res", "activityhome__rt"];
        // Floor 1 is plain "home" and floor 3 is "home3"; FloorOf reads the floor back from this
        // pattern, so the two must change together.
        string scene = floor > 1 ? Home + floor : Home;
        IEnumerable<int> rooms = Common.GetFloorRoomListByFloorIndex(floor) ?? [];
        // Both parts are named for each room, even above 15, since LoadScene skips what the
        // manifest does not list.
        return [scene, Home + sceneResEndName, .. rooms.SelectMany(Room)];
    }

    private static List<string> GetABNamesToArrive(int cityId)
    {
        if (cityId == 1)
            return GetABNamesCity1(minRes: true);
        int firstRestaurant = Cities.GetFirstRestauantID(cityId);
        return [.. GetCityMesResName(cityId), .. GetGameSceneName(firstRestaurant), .. GetLastCityABNames(cityId - 1)];
    }

    private static List<string> WithResources(string scene) => [scene, scene + sceneResEndName];

    private static List<string> Yacht(int rooms, int secondParts) =>
        [.. WithResources(Home), .. Span(1, rooms).Select(RoomResources), .. Span(1, secondParts).Select(RoomSecondPart)];

    private static string[] Room(int room) => [RoomResources(room), RoomSecondPart(room)];

    private static string RoomResources(int room) => $"{Home}{sceneResEndName}_{room}";

    private static string RoomSecondPart(int room) => $"{Home}{sceneRestaurantEndName}_{room}";

    private static IEnumerable<int> RestaurantsOf(int city) => Span(Cities.GetFirstRestauantID(city), Cities.GetLastRestauantID(city));

    /// <summary>
    /// Both ends count: Span(2, 4) gives 2, 3, 4. A last that is one below first gives nothing, and
    /// a lower one throws.
    /// </summary>
    private static IEnumerable<int> Span(int first, int last) => Enumerable.Range(first, last - first + 1);
}
