using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Online.Outside;

namespace Harborbite.GameAds;

/// <summary>
/// Shows every advertisement: silences the game meanwhile, counts the watch, and tells the screen that asked how it ended.
/// </summary>
public static class AdsManager
{
    /// <summary>From the request until the outcome has been told. A second request in that time is ignored.</summary>
    public static bool IsShowing => State.IsShowing;

    private static Showing State => Session.Get<Showing>();

    public static void Initialize()
    {
        if (State.Backend is not null || Session.Find<IAdNetwork>() is not { } network)
            return;
        var backend = new IronSourceAdsManager(network);
        State.Backend = backend;
        backend.RewardedAdCompleted += () => Finish(State.Completed, "Rewarded Ad Completed.");
        backend.RewardedAdSkipped += () => Finish(State.Skipped, "Rewarded Ad Skipped.");
        backend.InterstitialAdClosed += () => Finish(null, "Interstitial Ad Closed.");
    }

    public static bool IsRewardedAdReady(AdPlacement placement) => State.Backend?.IsRewardedAdReady(placement) == true;

    public static bool IsInterstitialAdReady(AdPlacement placement) => State.Backend?.IsInterstitialAdReady(placement) == true;

    /// <summary>Says what happens after the next video, in place of what was said before.</summary>
    public static void SetRewardAdsHandlers(Action? onRewardedAdCompleted, Action? onRewardedAdSkipped)
    {
        State.Completed = onRewardedAdCompleted;
        State.Skipped = onRewardedAdSkipped;
    }

    /// <summary>Shows a video, and calls the one or the other at its end. While another is shown, nothing happens.</summary>
    public static void ShowRewardedAd(AdPlacement placement, Action completed, Action? skipped = null)
    {
        if (IsShowing)
            return;
        SetRewardAdsHandlers(completed, skipped);
        ShowRewardedAd(placement);
    }

    /// <summary>The watch counts for the tasks now, however it ends.</summary>
    public static void ShowRewardedAd(AdPlacement placement)
    {
        if (TryBegin() is not { } backend)
            return;
        backend.ShowRewardedAd(placement);
        DataAnalysis.RecordAdShow(placement, AdType.REWARDED_VIDEO);
        TaskEvents.Report(EDailyTaskType.EDTT_WatchAds);
        TaskEvents.Report(EActivityTaskType.WatchAds);
    }

    public static void ShowInterstitialAd(AdPlacement placement)
    {
        if (TryBegin() is not { } backend)
            return;
        backend.ShowInterstitialAd(placement);
        TaskEvents.Report(EActivityTaskType.WatchAds);
        DataAnalysis.RecordAdShow(placement, AdType.INTERSTITIAL);
    }

    private static IAdsManager? TryBegin()
    {
        if (State.Backend is null || IsShowing)
            return null;
        State.IsShowing = true;
        VoiceManager.ChangeAllSoundState(false);
        return State.Backend;
    }

    private static void Finish(Action? handler, string outcome)
    {
        // A notice that comes twice must not pay twice.
        if (!IsShowing)
            return;
        State.IsShowing = false;
        VoiceManager.ChangeAllSoundState(true);
        Log.Info($"[AdsManager]: {outcome}");
        handler?.Invoke();
    }

    private sealed class Showing
    {
        public IAdsManager? Backend;
        public Action? Completed;
        public Action? Skipped;
        public bool IsShowing;
    }
}
