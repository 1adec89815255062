namespace Harborbite.Kitchen.TmTouch;

/// <summary>A tap on a kitchen object.</summary>
/// <param name="Param">The object's number within its kind, from 1.</param>
/// <param name="srcType">What the object acts as when it gives something.</param>
/// <param name="targetType">What it acts as when it receives something.</param>
public readonly record struct TmTouchData(
    ETouchCType TType,
    ETouchObjectType TOType,
    int Param,
    ETouchItemType srcType = default,
    ETouchItemType targetType = default,
    int ingredientGourp = 0,
    int annexParam = 0);

/// <summary>A single tap, or the second of a quick pair.</summary>
public enum ETouchCType { ETCSingle, ETCDouble }

/// <summary>The part that a tapped object plays in the kitchen.</summary>
public enum ETouchItemType { ETIT_Device, ETIT_DeviceContainer, ETIT_Container, ETIT_Slot, ETIT_Ingredient, ETIT_AllContainer }

/// <summary>The kinds of kitchen object. The first twelve are shared by the restaurants.</summary>
public enum ETouchObjectType
{
    ETObjNone, ETObjIngredientPlate, ETObjMeatPan, ETObjSausagePan, ETObjBreadPlate, ETObjHotdogPlate, ETObjDrinkMachine,
    ETObjIcecreamMachine, ETObjDrinkSlot, ETObjIcecreamSlot, ETObjIcecreamIng, ETObjReciveMeatPan,

    ET_Cake_ProductPlate, ET_Cake_CookedCakePlate,

    ET_BeefSteak_BeefSteakPan, ET_BeefSteak_LambChopPan, ET_BeefSteak_BeefCooked, ET_BeefSteak_LambchopCooked,
    ET_BeefSteak_SaladMachine, ET_BeefSteak_SaladSlot,

    ET_SeaFood_CheeseCake, ET_SeaFood_CheeseCakeSlot, ET_SeaFood_GrilledFishMachine, ET_SeaFood_FishPlate,
    ET_SeaFood_GrilledShrimpMachine, ET_SeaFood_ShrimpPlate,

    ET_FriedFish_FishFryingPan, ET_FriedFish_FishPan, ET_FriedFish_ChickenFryingPan, ET_FriedFish_ChickenPan,
    ET_FriedFish_CiderMachine, ET_FriedFish_PuddingMachine, ET_FriedFish_PuddingSlot, ET_FriedFish_SauceSlot,

    ET_BreakFast_EggFryingPan, ET_BreakFast_EggPan, ET_BreakFast_SausageFryingPan, ET_BreakFast_ToastPan,
    ET_BreakFast_CoffeeMachine, ET_BreakFast_FruitSaladMachine, ET_BreakFast_FruitSaladSlot,

    ET_AfternoonTea_SconePan, ET_AfternoonTea_SandwichPan, ET_AfternoonTea_SconeMachine, ET_AfternoonTea_SandwichMachine,
    ET_AfternoonTea_ChampagneMachine, ET_AfternoonTea_BlackTeaMachine, ET_AfternoonTea_BlackTeaSlot,
    ET_AfternoonTea_MousseMachine, ET_AfternoonTea_MoussePan, ET_AfternoonTea_Tower,

    ET_NightSnack_NoodlePot, ET_NightSnack_NoodleBowl, ET_NightSnack_EggZaiMachine, ET_NightSnack_EggZaiShelf,
    ET_NightSnack_MilkyTea, ET_NightSnack_TaiJiPot, ET_NightSnack_TaiJiBowl,

    ET_DessertShop_CocoMilkPot, ET_DessertShop_CocoMilkBowl, ET_DessertShop_BuddingFruitMake, ET_DessertShop_BuddingBowls,
    ET_DessertShop_BanJiCakePan, ET_DessertShop_BanJiCakePlates,
}
