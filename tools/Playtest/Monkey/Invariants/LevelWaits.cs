using Harborbite.GameAds;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>A level's clock stands still while the player cannot play: behind a dialog or a video, and without the focus.</summary>
public sealed class LevelWaits : IInvariant
{
    /// <summary>The kitchen may finish what it is at.</summary>
    private const double LongestSeconds = 0.5;

    private App? watched;
    private double playedBefore;
    private double unattended;
    private string? breach;

    private static string? Hindrance =>
        !App.Current.IsFocused ? "without the focus"
        : AdsManager.IsShowing ? "behind a video"
        : MultiPanelCtrl.Instance?.PanelShowListCount() > 0 ? $"behind {Aim.TopPanel?.Node.Name}"
        : null;

    public string? Breach(GameDriver game)
    {
        if (watched != game.App)
        {
            watched = game.App;
            watched.EveryFrame(FramePhase.End, Watch);
        }
        return breach;
    }

    private void Watch()
    {
        double played = GameLogicManager.Current is null ? 0 : GameInstance.PlayTime;
        double passed = played - playedBefore;
        playedBefore = played;
        unattended = passed <= 0 || Hindrance is null ? 0 : unattended + passed;
        if (unattended >= LongestSeconds)
            breach = $"The level's clock runs {Hindrance}.";
    }
}
