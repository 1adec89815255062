/*
 * Holds the fixed names from which scene names and asset paths are put together, and turns city
 * numbers into names. Ordinary cities count from 1 and festival maps from the value of
 * EActivityCityType.Christmas, so the order of the lists is part of the numbering. A number
 * outside its list makes the scene lookups throw, whereas the asset word falls back to the first
 * city's.
 */
namespace Harborbite.Core.CommonDefine;

// The names of scenes, files, folders, tags and sorting layers.
public static partial class Common
{
    public const string GameScenePreName = "GameScene";
    public const string GameScene1Name = "GameScene1";
    public const string CityScenePreName = "City";
    public const string ActivityScenePreName = "ActivityMap";
    /// <summary>
    /// The first floor uses this name bare and higher floors append their number, so
    /// GetYachtSceneName(2) gives "Home2".
    /// </summary>
    public const string YachtSceneName = "Home";
    public const string GameWorldMapName = "WorldMap";
    public const string GameStartupScene = "StartUp";
    public const string GameLoadingScene = "Loading";

    public const string PlayerSaveFileName = "TmPlayerSave.save";
    public const string TemplateSaveFileName = "TmPlayerSave.template";
    public const string VersionFileName = "Version.ini";
    public const string AssetFilesName = "AssetInfos.ini";

    /// <summary>The platform folder of the bundles, and the name of their manifest.</summary>
    public const string SystemName = "Android";

    /// <summary>The name of the download channel.</summary>
    public const string PlatformName = "GooglePlay";

    /// <summary>
    /// The closing slash is needed, because callers append the picture's name directly.
    /// </summary>
    public const string PersonalPhotoPath = "Assets/Textures/UI/Profile/Photos/";
    /// <summary>
    /// Ends in the start of a file name, not in a folder: frame 3 becomes "Frame_3", and frame 0 is
    /// the one shown when a frame cannot be loaded.
    /// </summary>
    public const string PersonalFramePath = "Assets/Textures/UI/Profile/Frames/Frame_";
    public const string DynamicPhotoPath = "Assets/Prefabs/UI/Common/Avatar/";
    public const string DynamicItemPath = "Assets/Prefabs/UI/Common/DynamicItem/";
    public const string PropItemIconPath = "UI/Icons/Prop/";
    public const string ActivityYachtSkinsPath = "Assets/Home/Textures/HomeItems/ActivitySkins/";
    public const string ActivityYachtIconPath = "Assets/Home/Textures/HomeItems/ActivityIcons/";
    public const string ActivityYachtPrefabPath = "Assets/Home/Prefabs/ActivityYachtDecoItem/";
    public const string PrefabSuffix = ".prefab";
    public const string PngSuffix = ".png";
    public const string JpgSuffix = ".jpg";
    public const string AudioSuffix = ".mp3";
    public const string HTTPPrefix = "https://";

    /// <summary>
    /// This is a word, not a null reference, so a test for null does not catch it.
    /// YachtDecoInfoTable.GetSkinIconName answers with the same text.
    /// </summary>
    public const string InvalidString = "null";
    public const string FobiddenChars = "";
    public const char DefTableDiva = ';';
    public const char DefCSVItemDiva = ',';
    public const char DefOldVersionDiva = '.';

    public const string HomeItemTag = "HomeItem";
    public const string BGCameraTag = "BGCamera";
    public const string UICameraTag = "UICamera";
    public const string UICanvasTag = "UICanvas";

    public const string SortLayerBackground = "TmBackgroundLayer";
    public const string SortLayerCustomer = "TmCustomerLayer";
    public const string SortLayerForeground = "TmForegroundLayer";
    public const string SortLayerContainer = "TmContainerLayer";
    public const string SortLayerProduct = "TmProductLayer";
    public const string SortLayerUI = "TmUILayer";
    public const string SortLayerBeginnerGuide = "TmBeginnerGuideLayer";

    /// <summary>
    /// City n stands at index n − 1, so city 3 is "City3_HongKong". A new city belongs at the end,
    /// with its word at the same index in CityResFileName; without one it would get the assets of
    /// "LA".
    /// </summary>
    public static readonly IReadOnlyList<string> CityScenes =
    [
        "City1_LosAngeles", "City2_London", "City3_HongKong", "City4_Venice", "City5_Japan", "City6_Paris", "City7_Hawaii",
        "City8_Munich", "City9_Bangkok",
    ];

    public static readonly IReadOnlyList<string> ActivityCityScenes = ["ActivityMap1_Christmas"];

    /// <summary>The word for each city in the names of its assets.</summary>
    public static readonly IReadOnlyList<string> CityResFileName =
        ["LA", "London", "HK", "Venice", "Japan", "Paris", "Hawaii", "Munich", "Bangkok"];

    /// <summary>
    /// Valid from 1 to the number of scenes; 0 would read index −1 and throw.
    /// </summary>
    public static string GetCitySceneName(int city, bool lowerCase = false) => Cased(CityScenes[city - 1], lowerCase);

    /// <summary>
    /// The value of Christmas itself gives index 0, so further festival maps have to follow it in
    /// unbroken order.
    /// </summary>
    public static string GetActivityMapName(int city, bool lowerCase = false) =>
        Cased(ActivityCityScenes[city - (int)EActivityCityType.Christmas], lowerCase);

    /// <summary>A place that has no word of its own, such as the festival map, uses the first city's.</summary>
    public static string GetCityResFileName(int city) => CityResFileName.ElementAtOrDefault(city - 1) ?? CityResFileName[0];

    private static string Cased(string name, bool lowerCase) => lowerCase ? name.ToLowerInvariant() : name;
}
