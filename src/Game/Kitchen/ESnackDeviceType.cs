namespace Harborbite.Kitchen;

/// <summary>A device of the first restaurants: its own number, plus ten for each restaurant before its own.</summary>
public enum ESnackDeviceType
{
    CupCake_CookedPlate = 2,

    SeaFood_RoastShrimpPan = 22, SeaFood_RoastFishMachine,

    SDT_MeatPan = 31, SDT_BreadPlate, SDT_SausagePan, SDT_HotdogPlate, SDT_DrinkMachine, SDT_IcecreamMachine,

    FriedFish_ChickenFryingPan = 41, FriedFish_ChickenPan, FriedFish_FishFryingPan, FriedFish_FishPan,
    FriedFish_CiderMachine, FriedFish_PuddingMachine,

    BreakFast_EggPan = 51, BreakFast_EggFryingPan, BreakFast_SausageFryingPan, BreakFast_ToastPan,
    BreakFast_ToastWhiteMachine, BreakFast_ToastBlackMachine, BreakFast_CoffeeMachine, BreakFast_FruitSaladMachine,

    NightSnack_NoodlePot = 71, NightSnack_NoodleBowl, NightSnack_EggpanMachie, NightSnack_EggpanFrame,
    NightSnack_MilkyTeaMachine, NightSnack_TaijiPot,

    DessertShop_CookMilkPot = 81, DessertShop_CookMilkPlate, DessertShop_BuddingPot, DessertShop_BuddingFruitPlate,
    DessertShop_WaterMelonMachine, DessertShop_BenJiCakePan, DessertShop_BenJiCakePlate,

    MorningTea_Oven = 91, MorningTea_ChangFenSteamer, MorningTea_ShaoMaiSteamer, MorningTea_WuLongTeaPot,
    MorningTea_RadishPan, MorningTea_RadishPlate,

    /// <summary>A slot that belongs to no device, and only holds food.</summary>
    Common_Store = 99999,
}
