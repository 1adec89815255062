namespace Harborbite.Core.CommonDefine;

/// <summary>A restaurant's number. Only those that the rules tell apart have a name.</summary>
public enum EShopType
{
    EST_CupCake = 1, EST_BeefSteak, EST_SeaFood, EST_Snack, EST_FriedFish,
    EST_Breakfast, EST_AfternoonTea, EST_NightSnack, EST_DessertShop, EST_MordingTea,
}
