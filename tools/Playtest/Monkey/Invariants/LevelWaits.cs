using Harborbite.GameAds;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>A level's clock stands still while the player cannot play: behind a dialog or a video, and without the focus.</summary>
public sealed class LevelWaits : Watch
{
    /// <summary>The kitchen may finish what it is at.</summary>
    private const int MaxFrames = 30;

    private double playedBefore;
    private int unattended;

    private static string? FindHindrance()
    {
        if (!App.Current.IsFocused)
            return "without the focus";
        if (AdsManager.IsShowing)
            return "behind a video";
        return MultiPanelCtrl.Instance?.PanelShowListCount() > 0 ? $"behind {Aim.TopPanel?.Node.Name}" : null;
    }

    protected override void WatchOutcome()
    {
        double played = GameLogicManager.Current is null ? 0 : GameInstance.PlayTime;
        string? hindrance = played > playedBefore ? FindHindrance() : null;
        unattended = hindrance is not null ? unattended + 1 : 0;
        playedBefore = played;
        if (unattended >= MaxFrames)
            Breach = $"The level's clock runs {hindrance}.";
    }
}
