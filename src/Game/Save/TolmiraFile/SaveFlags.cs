namespace Harborbite.Save.TolmiraFile;

/// <summary>The gifts that can be bought once, by their bit in the save.</summary>
public enum EBoughtGiftType
{
    EBGT_Beginner,
    EBGT_Notice,
    EBGT_SpecialOffer,
    EBGT_ImageMessage,
    EBGT_TotalCount = EBGT_ImageMessage,
}

/// <summary>Things that are done once and for all, by their bit in the save.</summary>
public enum SthSpecialDoneFlag
{
    SSDF_NoAds,

    /// <summary>The welcome offer has come up by itself.</summary>
    SSDF_WelcomeOfferShown,
}
