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

    private static string? Hindrance =>
        !App.Current.IsFocused ? "without the focus"
        : AdsManager.IsShowing ? "behind a video"
        : MultiPanelCtrl.Instance?.PanelShowListCount() > 0 ? $"behind {Aim.TopPanel?.Node.Name}"
        : null;

    protected override void SeeOutcome()
    {
        double played = GameLogicManager.Current is null ? 0 : GameInstance.PlayTime;
        unattended = played > playedBefore && Hindrance is not null ? unattended + 1 : 0;
        playedBefore = played;
        if (unattended >= MaxFrames)
            Found = $"The level's clock runs {Hindrance}.";
    }
}
