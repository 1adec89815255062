/*
 * Answers questions about the player's levels, upgrades, tutorials and gifts with constants that
 * ignore their arguments. It reads no record and changes nothing, so it can be asked before a save
 * is loaded.
 */
using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>What the tables ask of the player's state, answered as for a player without a save. This file goes when that state comes.</summary>
[NotYet]
public static partial class PlayerRuntimeData
{
    public static int PlayerSelectedWorld => 1;
    public static LevelInfo? LevelInfo => null;
    public static int LevelRegion => 0;
    /// <summary>
    /// The same -1 that ProfileSave answers for the language while no record is loaded.
    /// </summary>
    public static int PlayerLanguage => -1;

    public static int CanSelectWorld() => -1;
    public static int PlayerMaxLevel(int cityId) => 0;
    public static int GetCityLevelStatus(int level) => 0;
    public static int GetCityLevelStatus(int city, int level) => 0;
    public static int PlayerDeviceLevel(int shopID, int deviceGameID) => 1;
    public static int PlayerIngredientLevel(int shopID, int ingredientGameID) => 1;
    /// <summary>
    /// Null rather than an empty list, so a caller must test the result before going through it.
    /// </summary>
    public static List<int>? GetFinishedOptionTutorialIDs() => null;
    public static List<int>? GetFinishedActivateTutorialIDs() => null;
    public static bool CheckIfCanWatchActAds() => false;
    public static bool IsRechargedGift(EBoughtGiftType gType) => false;
    public static double GetNoticeGiftEndTime() => 0;
    public static double GetExGiftEndTime() => 0;
    public static double GetLeGiftEndTime() => 0;
}
