/*
 * Gives names to item ids and item types that the configuration rows hold as plain numbers. Code
 * casts a member to int to look up or compare a row, so each value must equal the number in the
 * data. The shop also reads the last four digits: 100401 leaves 401, which falls among the diamond
 * packs.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The items that the game knows by name.</summary>
public enum EProp
{
    EP_PropSnack = 100101,
    EP_PropAddMoreTip = 100102,
    EP_PropCandy = 100103,
    EP_PropAutoServer = 100104,
    EP_PropOnlyDrink = 100105,
    EP_PropGreenFood = 100201,
    EP_PropSpeed = 100202,
    EP_PropNoBurn = 100203,
    EP_PropFreezeCombo = 100204,
    EP_PropMusicPlayer = 100206,
    EP_PropAddTime = 100301,
    EP_PropAddCustomer = 100302,
    EP_PropAddMoreChance = 100303,
    EP_PropAddCustomer2 = 100304,
    EP_PropAddTime2 = 100305,
    EP_PropDiamonds = 100401,
    EP_PropGolds = 100402,
    EP_PropHeart = 100403,
    EP_PropHeart15 = 100501,
    EP_PropHeart30 = 100502,
    EP_PropHeart60 = 100503,
    EP_PropHeart120 = 100504,
    EP_PropHeart180 = 100505,
    EP_PropDailyTask = 100601,
    EP_PropFestivalTaskScore = 100602,
    EP_SpecialNoAds = 100701,
    EP_PropYGolds = 100801,
}

/// <summary>The categories of items.</summary>
public enum EItemType
{
    /// <summary>
    /// The numbers have gaps, and rows may carry types without a name here, such as 19 and 20.
    /// </summary>
    IT_UsableGameScene = 1,
    IT_UsableBeforeInGameScene = 2,
    IT_UsableAtSettlment = 3,
    IT_Resource = 4,
    IT_SuperHeart = 5,
    IT_DiamondsBag = 6,
    IT_InfiniteSpeedUp = 9,
    IT_InfiniteNoBurn = 10,
    IT_InfiniteOrganicFood = 11,
    IT_InfiniteFreezeCombo = 12,
    IT_SeasonTicket = 17,
}
