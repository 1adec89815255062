namespace Harborbite.Core.CommonDefine;

/// <summary>The pages that the game can show.</summary>
public enum EWebType { EWT_Facebook = 1, EWT_Twitter, EWT_Youtube, EWT_TermsOfSevice, EWT_PrivacyPolicy }

/// <summary>How far a level is played; its stars are one less than this.</summary>
public enum ELevelStatus { LS_Lock, LS_Usable, LS_Passed1, LS_Passed2, LS_Passed3, LS_Num = LS_Passed3 }

public enum EWorldStatus { WS_Lock, WS_Usable, WS_Active, WS_Num = WS_Active }

/// <summary>The cities by their numbers.</summary>
public enum EWorldType
{
    WT_La = 1, WT_London, WT_HongKong, WT_Venice, WT_Japan, WT_Paris, WT_Hawaii, WT_Munich, WT_Bangkok,
    WT_WorldNum = WT_Bangkok,
}

/// <summary>The city numbers of the festival maps.</summary>
public enum EActivityCityType { Christmas = 71, MaxCity = Christmas }

/// <summary>The restaurant numbers of the festival maps.</summary>
public enum EActivityRegionType { Christmas = 701, MaxRegion = Christmas }

/// <summary>Where a level's orders come from.</summary>
public enum EDemandGenMethod { DGM_Random = 1, DGM_Config, DGM_Fix, DGM_FixConfig }

public enum ProductSoundType { None, PutBread, HaveWater, FoodCrack }

public enum CommonRewardPanelBoxColor { Yellow, Blue, Purple, Pink, Green, DarkBlue, BigRed }

public enum PersonalPhotoType { FbSelf, UnLock, Lock }

/// <summary>What is wrong with a typed name.</summary>
public enum EInputError { EIE_Success, EIE_SizeErr, EIE_FobiddenErr, EIE_EmptyErr }

/// <summary>Where a leaderboard pins the player's own row.</summary>
public enum ESelfBoardType { ESBT_None, ESBT_Top, ESBT_Bottom }
