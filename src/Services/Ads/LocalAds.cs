/*
 * Opens an AdScreen or merely reports a closing, as the condition of the service line decides.
 * Both kinds of ad go through Show, whose callback raises the events, so a caller learns the
 * outcome from them and not from a return value. An interstitial has to be loaded before each
 * showing to count as ready; a rewarded video depends on the condition alone.
 */
using Harborbite.Online.Outside;

namespace Harborbite.Services.Ads;

/// <summary>Stands in for the ad network, with short clips of the game's own.</summary>
public sealed class LocalAds : IAdNetwork
{
    private readonly ServiceLine line = new(OutsideService.Ads);
    private bool isInterstitialLoaded;
    private int clipsShown;

    public event Action? RewardedVideoRewarded;

    public event Action? RewardedVideoClosed;

    public event Action? InterstitialClosed;

    public bool IsRewardedVideoAvailable => line.Condition is not (ServiceCondition.Offline or ServiceCondition.Failing);

    public bool IsInterstitialReady => isInterstitialLoaded && IsRewardedVideoAvailable;

    public void LoadInterstitial(Action<ServiceReply<Done>> done) => line.Answer(done, () =>
    {
        isInterstitialLoaded = true;
        return new Done();
    });

    public void ShowRewardedVideo(string placementName) => Show(isRewarded: true, wasWatched =>
    {
        // The reward is raised before the closing, so a listener to the closing can already know
        // of it; a skipped clip raises only the closing.
        if (wasWatched)
            RewardedVideoRewarded?.Invoke();
        RewardedVideoClosed?.Invoke();
    });

    public void ShowInterstitial(string placementName)
    {
        // One load serves one showing, even if the condition then lets no clip appear.
        isInterstitialLoaded = false;
        Show(isRewarded: false, _ => InterstitialClosed?.Invoke());
    }

    private void Show(bool isRewarded, Action<bool> closed)
    {
        switch (line.Condition)
        {
            case ServiceCondition.Normal or ServiceCondition.Slow:
                double delay = line.Condition == ServiceCondition.Slow ? ServiceLine.SlowSeconds : 0;
                AdScreen.Open(clipsShown, isRewarded, delay, closed);
                clipsShown++;
                break;
            case ServiceCondition.Nonsense:
                // It shows nothing, and says twice that it has closed.
                line.After(0, () => closed(false));
                line.After(0, () => closed(false));
                break;
            default:
                line.After(0, () => closed(false));
                break;
        }
    }
}
