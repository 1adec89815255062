using System.Collections.Frozen;
using Harborbite.ConfigureTable;

namespace Harborbite.Tutorial;

/// <summary>The steps to which code is attached.</summary>
public static class GuideSteps
{
    public const int None = -1;

    public const int SecondCustomer = 1005;
    public const int ComboBegins = 1015;
    public const int ComboEnds = 1017;
    public const int FirstUpgrade = 1043;
    public const int LeavesUpgrades = 1046;

    public const int VoyageBegins = 1022;
    public const int VoyageTicket = 1024;

    /// <summary>Lights the rows of the yacht's skins, which stay lit into the next step.</summary>
    public const int VoyageSkins = 1026;
    public const int VoyageLeavesHome = 1027;
    public const int VoyageShipButton = 1029;
    public const int VoyageBackHome = 1031;
    public const int VoyageLastSaved = 1033;

    public const int WorldMapNewCity = 2006;
    public const int BurntDish = 2050;
    public const int ExchangeOffer = 2133;
    public const int GoldTopUp = 2134;
    public const int ShopEntry = 2165;
    public const int ShopPurchase = 2166;
    public const int ShopRow = 2167;
    public const int ShopEnd = 2168;
    public const int CurrencyHint = 2185;
    public const int CurrencyExchange = 2186;
    public const int CurrencyEnd = 2187;
    public const int HeartsGift = 2210;
    public const int SuperHeart = 2220;
    public const int LaterComboBegins = 2232;
    public const int LaterComboEnds = 2234;
    public const int GoalTime = 2247;
    public const int CookedInItsLevel = 2263;
    public const int HandsOverTarget = 2300;
    public const int TakesOverTarget = 2301;
    public const int SlowPatience = 2340;
    public const int TargetReported = 2389;

    public const int CurrencyActivity = 3053;

    /// <summary>Their dish is reported by its restaurant, not by a listener.</summary>
    public static readonly FrozenSet<int> CookedWithoutListener = [1065, 1068];

    /// <summary>They light what the player tapped in vain, beside what has to come first.</summary>
    public static readonly FrozenSet<int> SecondTargetReported = [2330, 2360, 2681];

    /// <summary>They make the guests impatient, so that a booster has something to mend.</summary>
    public static readonly FrozenSet<int> ImpatientGuests = [2070, 2115];

    /// <summary>The booster that a step gives, to be tried at once.</summary>
    public static readonly FrozenDictionary<int, int> Gifts =
        new Dictionary<int, int> { [2071] = 100103, [2117] = 100101, [2121] = 100104 }.ToFrozenDictionary();

    internal static TutorialInfoTable Table => CDManager.Table<TutorialInfoTable>();

    public static TutorialType KindOf(int id) => (TutorialType)(id / TutorialInfoTable.TutorialTypeMask);

    public static TriggerType TriggerOf(int id) => (TriggerType)Table.GetTriggerType(id);

    /// <summary>Whether the step asks for the player's name in place of saying something.</summary>
    public static bool AsksForName(TutorialInfo? step) =>
        step?.action is { type: (int)TriggerAction.Bubble, dialogue.assetPath: { } path } && path.Split('/')[^1] == "UI";

    public static bool AsksForName(int id) => AsksForName(Table.GetTutorialInfo(id));

    /// <summary>Whether the player ends the step on its target, not on the overlay.</summary>
    public static bool EndsOnTarget(int id) =>
        (FinishCondition)Table.GetFinishCondition(id) is FinishCondition.ClickBtn or FinishCondition.DragSliderToMax;
}
