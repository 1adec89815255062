using Harborbite.Core;
using Harborbite.UI.Widgets;

namespace Harborbite.Playtest.Driving;

// The first steps of every run that goes through the game's own start-up.
public sealed partial class GameDriver
{
    public const string PlayButton = "LocalLoginBtn/LocalLoginBtn";

    /// <summary>Plays until start-up is over and the title's play button is shown.</summary>
    public void WaitForTitle() => WaitUntil(() => !Global.IsJumpingScene && IsShown(PlayButton));

    /// <summary>Plays until no loading picture fades over the scene any more.</summary>
    public void WaitForClearSight() => WaitUntil(() => !IsShown(Dissolve.LeavingPicture));
}
