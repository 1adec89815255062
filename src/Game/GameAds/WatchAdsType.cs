namespace Harborbite.GameAds;

/// <summary>An advertisement that the player asked for, or one more offered after it.</summary>
public enum WatchAdsType
{
    NormalWatch,
    WatchMore,
}
