namespace Harborbite.Online.Outside;

/// <summary>The service that plays advertisements. Every showing ends in its close notice, even one that could not begin.</summary>
public interface IAdNetwork
{
    /// <summary>The video was watched to its end. This comes before <see cref="RewardedVideoClosed"/>.</summary>
    event Action? RewardedVideoRewarded;

    event Action? RewardedVideoClosed;

    event Action? InterstitialClosed;

    bool IsRewardedVideoAvailable { get; }

    bool IsInterstitialReady { get; }

    void LoadInterstitial(Action<ServiceReply<Done>> done);

    void ShowRewardedVideo(string placementName);

    void ShowInterstitial(string placementName);
}
