/*
 * Translates the network's separate "rewarded" and "closed" notices into one completed or skipped
 * event per video, posted through the App to reach the game's thread. Interstitials need loading
 * before they can be shown, so one is requested at construction and another after each closing.
 */
using Harborbite.Analytics;
using Harborbite.Online.Outside;

namespace Harborbite.GameAds;

/// <summary>Makes one outcome of the ad network's notices, which may come on any thread, and keeps an interstitial loaded.</summary>
public sealed class IronSourceAdsManager : IAdsManager
{
    private const string RewardedPlacement = "harborbite";
    private const string InterstitialPlacement = "harborbiteinter";

    private readonly IAdNetwork network;
    private readonly App app = App.Current;
    /// <summary>
    /// Set by the reward notice and read at closing, which clears it so that one video's reward
    /// cannot count for the next.
    /// </summary>
    private bool isRewardedVideoRewarded;

    public IronSourceAdsManager(IAdNetwork network)
    {
        this.network = network;
        network.RewardedVideoRewarded += () => isRewardedVideoRewarded = true;
        network.RewardedVideoClosed += OnVideoClosed;
        // The whole handler is posted, so both the reload and the event run where the App runs its
        // posted work.
        network.InterstitialClosed += () => app.Post(OnInterstitialClosed);
        LoadInterstitial();
    }

    public event Action? RewardedAdCompleted;

    public event Action? RewardedAdSkipped;

    public event Action? InterstitialAdClosed;

    public bool IsRewardedAdReady(AdPlacement placement) => network.IsRewardedVideoAvailable;

    public void ShowRewardedAd(AdPlacement placement) => network.ShowRewardedVideo(RewardedPlacement);

    public bool IsInterstitialAdReady(AdPlacement placement)
    {
        Log.Info($"[IronSourceAdsManager] IsInterstitialAdReady is {network.IsInterstitialReady}");
        return network.IsInterstitialReady;
    }

    public void ShowInterstitialAd(AdPlacement placement) => network.ShowInterstitial(InterstitialPlacement);

    private void OnVideoClosed()
    {
        // The outcome is chosen here, before posting, because the flag is cleared on the next
        // line; read inside the posted call, it would make each video look skipped.
        Action? outcome = isRewardedVideoRewarded ? RewardedAdCompleted : RewardedAdSkipped;
        isRewardedVideoRewarded = false;
        app.Post(() => outcome?.Invoke());
    }

    private void OnInterstitialClosed()
    {
        LoadInterstitial();
        InterstitialAdClosed?.Invoke();
    }

    private void LoadInterstitial() => network.LoadInterstitial(
        reply => Log.Info(reply.Succeeded ? "Interstitial ready!" : $"[IronSource] Load Failed with error: {reply.Error.Message}"));
}
