namespace Harborbite.Core.CommonDefine;

/// <summary>A restaurant's number. Those after Paris have no name.</summary>
public enum EShopType
{
    EST_CupCake = 1, EST_BeefSteak, EST_SeaFood, EST_Snack, EST_FriedFish,
    EST_Breakfast, EST_AfternoonTea, EST_NightSnack, EST_DessertShop, EST_MordingTea,
    EST_ItalyRelish, EST_Pizza, EST_ItalyIce, EST_JpSushi, EST_JpNoodle, EST_JpWine, EST_JpSpring,
    EST_ParisFlavour, EST_ParisBreakfast, EST_FrenchUpscale, EST_ParisSeine,
}
