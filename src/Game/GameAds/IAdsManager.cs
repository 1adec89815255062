using Harborbite.Analytics;

namespace Harborbite.GameAds;

/// <summary>What <see cref="AdsManager"/> needs of the backend that shows the ads. Its notices come on the game's thread.</summary>
public interface IAdsManager
{
    event Action? RewardedAdCompleted;

    event Action? RewardedAdSkipped;

    event Action? InterstitialAdClosed;

    bool IsRewardedAdReady(AdPlacement placement);

    void ShowRewardedAd(AdPlacement placement);

    bool IsInterstitialAdReady(AdPlacement placement);

    void ShowInterstitialAd(AdPlacement placement);
}
